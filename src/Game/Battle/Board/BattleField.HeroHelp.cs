using System.Collections;

namespace Lampshore.Game;

// In some adventure rounds a hero comes to the player's help, with a few words before and after.
public sealed partial class BattleField
{
    const string HelpReason = "hero help";
    const int HelperHp = 1_000_000, HelperSp = 1000;
    const float HelperEntranceSeconds = .15f, HelperRushSeconds = .3f;

    /// <summary>Help before the fight, which waits for it.</summary>
    public IEnumerator StartHeroHelpSystemPauseFight(HeroHelpSystemConfig heroHelpSystemConfig)
    {
        pauseFight = true;
        var (before, after) = AnnounceHelper(heroHelpSystemConfig);
        yield return Until(done => Hud.StartTalk(before, done));
        HeroHelpSystemInitHero(heroHelpSystemConfig);
        yield return Wait.Seconds(HelperEntranceSeconds);
        yield return Until(done => Hud.StartTalk(after, done));
        pauseFight = false;
    }

    /// <summary>Help in the middle of the fight. The game stands still while anybody speaks.</summary>
    public void StartHeroHelpSystemTimeScale(HeroHelpSystemConfig heroHelpSystemConfig, Action? onComplete = null)
    {
        if (!pauseFight) StartSequence(RushInHelper(heroHelpSystemConfig, onComplete));
    }

    /// <summary>Puts the helper, whom nothing can fell, near the middle of the board. None when no cell is free.</summary>
    public Hero? HeroHelpSystemInitHero(HeroHelpSystemConfig config)
    {
        if (GetMiddleGrid() is not { } cell) return null;
        var helper = InitHero(config.heroId, config.heroStar, config.heroLevel, config.AwakeLvList, config.personalEquipLv,
            Player.Worn(config.personalEquipLv), cell, TeamType.SELF, refreshOthers: false, helpHero: true);
        if (helper == null) return null;
        ShowArrival(helper);
        if (config.heroFullMp) helper.AddSp(HelperSp, needfx: false);
        player.RefreshHeroAttribute(helper, true);
        helper.attribute.hp = helper.attribute.maxhp = helper.attribute.baseHp = HelperHp;
        SetSpecialHero(helper);
        return helper;
    }

    /// <summary>Starts something that calls back, and waits for that.</summary>
    static Wait Until(Action<Action> start)
    {
        bool done = false;
        start(() => done = true);
        return Wait.Until(() => done);
    }

    /// <summary>On a stage that has been cleared before, the helper comes without a word and is not offered afterwards.</summary>
    static (List<BaseDialogInfo> Before, List<BaseDialogInfo> After) AnnounceHelper(HeroHelpSystemConfig config)
    {
        if (Save.GetNewLevelSave(Save.levelplayerinfo.BigLevel)?.star > 0) return ([], []);
        GameManager.Existing.heroHelpSystemTrigger = new(config.heroId, config.jumpType);
        return (Data.GetHeroHelpSystemDialogByConfigId(config.id, false),
            Data.GetHeroHelpSystemDialogByConfigId(config.id, true));
    }

    static IEnumerator TalkInPause(List<BaseDialogInfo> lines)
    {
        TimeScale.Pause(HelpReason);
        yield return Until(done => Hud.StartTalk(lines, done));
        TimeScale.Resume(HelpReason);
    }

    IEnumerator RushInHelper(HeroHelpSystemConfig config, Action? onComplete)
    {
        pauseFight = true;
        var (before, after) = AnnounceHelper(config);
        GetAllRivalHeroes(true).ForEach(enemy => enemy.canMove = false);
        yield return TalkInPause(before);
        var helper = HeroHelpSystemInitHero(config);
        yield return Wait.Seconds(HelperRushSeconds);
        yield return TalkInPause(after);

        pauseFight = false;
        onComplete?.Invoke();
        GetAllRivalHeroes(true).ForEach(enemy => enemy.canMove = true);
        helper?.StartFight();
        helper?.StartMove();
        // No death since the one that called the helper has looked at who is left.
        CheckAllDead();
    }
}
