using System.Collections;
using Lampshore.Engine.Effects;

namespace Lampshore.Game;

// From "all are ready" to the first blow: the opponent comes onto the board, opening skills are cast, assassins jump.
public sealed partial class BattleField
{
    const string FightMusic = "bgm_pvp", BossMusic = "boss";

    /// <summary>The teams face each other for so long; longer when the player has a full hand of magic cards to see go by.</summary>
    const float FaceOffSeconds = 1.5f, LongFaceOffSeconds = 2, StoryFaceOffSeconds = .5f;

    const int ManyMagicCards = 3;

    /// <summary>Unlike <see cref="Wait.NextFrame"/> it does not end while a cast on another board stops the game.</summary>
    internal static readonly Wait nextGameFrame = Wait.Seconds(Time.FrameLength);

    static readonly Wait beat = Wait.Seconds(.5f), betweenRivals = Wait.Seconds(.125f);

    /// <summary>It is still copying its rival's team, which has to stay where it is until then.</summary>
    bool isRevealing;

    /// <summary>The rival's health as its commander on this board shows it.</summary>
    int shownRivalHp;

    static bool IsBossFight => Match.battletype switch
    {
        BattleType.BattleChallenge => Match.rounddetail.IsBoss,
        BattleType.BOSSCHALLENGE => Match.currentround.type == BCRoundType.BOSS,
        _ => false,
    };

    public IEnumerator StartFight()
    {
        CloseRanks();
        if (this == current) ShowOpening();
        yield return BringInOpponent();

        Dismiss(monsterGhostList);
        if (this == current)
        {
            Hud.StartPK();
            if (!usingSelfField) LookAtHost();
        }
        if (current == mine) Hud.HideStatusList(true);
        if (this == current) Hud.HideReadyList(true);

        if (usingSelfField) StartSequence(waitforHeroArrive(FaceOffSeconds));
        else yield return LeaveForHost();
    }

    public void Guide00StartFight()
    {
        clock.Start();
        progress = RoundProgress.FIGHTING1;
        AudioManager.GetInstance().ChangeBGM(FightMusic);
        StartSequence(waitforHeroArrive(StoryFaceOffSeconds));
    }

    /// <summary>The rival's commander bows, and copies of its heroes appear.</summary>
    public IEnumerator ShowRivalOneByOne()
    {
        isRevealing = true;
        var rival = Opponent;
        var commander = ChessPlayerIn(rival.player.chessplayer, TeamType.RIVAL, needStatusUi: true);
        yield return Wait.EndOfFrame;
        commander.ChangeTeam(TeamType.RIVAL);
        commander.status?.RefreshHp(shownRivalHp = rival.hp, rival.maxhp);
        yield return beat;
        commander.SetAniamtion("victory", true, false);
        commander.AddAniamtion("idle", commander.getAnimationLength("victory"));
        yield return beat;

        CopyTeamOf(rival);
        foreach (var hero in rivalherolist.ToArray())
        {
            Reveal(hero);
            yield return betweenRivals;
        }
        rival.player.RefreshHeroAttribute(rivalherolist, true);
        player.RefreshHeroAttribute(rivalherolist, false);
        rival.player.RefreshHeroAttribute(myherolist, false);
        isRevealing = false;
        RefreshRating(false, true, true);
        Hud.RefreshFieldStatus(this);
        yield return beat;
    }

    /// <summary>Prepares all units and lets them loose. It ends early when an opening skill has decided the fight.</summary>
    public IEnumerator waitforHeroArrive(float waitTime)
    {
        SortFrontFirst(myherolist, rivalherolist);
        AllUnits().ForEach(AddHealthBonuses);
        yield return Wait.Seconds(this == mine && player.equipBagList.Count >= ManyMagicCards ? LongFaceOffSeconds : waitTime);
        while (IsMutual && rival.isRevealing) yield return Wait.NextFrame;
        if (Match is { battletype: BattleType.BattleChallenge, heroHelpSystemConfig: { type: HeroHelpType.Start } help })
            yield return StartHeroHelpSystemPauseFight(help);

        foreach (var unit in AllUnits()) unit.StartBeforeFight();
        yield return WhileOpening(() => AllUnits().Exists(IsStillCasting));
        if (progress != RoundProgress.FIGHTING1) yield break;

        foreach (var unit in AllUnits()) unit.StartFight();
        SortFrontFirst(mySummonList, rivalSummonList);
        this.SortAllHero();
        CheckAllDead();
        if (progress != RoundProgress.FIGHTING1) yield break;

        if (current == mine) Hud.HideBattleTopInfo();
        if (Match.battletype != BattleType.GUIDE00) yield return OpenWithCommanders();
        if (progress != RoundProgress.FIGHTING1) yield break;

        List<Hero> heroes = [.. myherolist, .. rivalherolist];
        heroes.FindAll(hero => hero.heroinfo.vocation == VocationType.ASSASSIN).ForEach(Leap);
        yield return WhileOpening(() => heroes.Exists(IsStillLanding));
        if (progress != RoundProgress.FIGHTING1) yield break;

        foreach (var unit in AllUnits()) unit.StartMove();
        progress = RoundProgress.FIGHTING2;
    }

    /// <summary>Who stands nearer to the enemy acts first, then who stands higher.</summary>
    static void SortFrontFirst(List<Hero> own, List<Hero> rivals)
    {
        own.SortStably(HeroOrders.HeroActOrderCompare);
        rivals.SortStably(HeroOrders.HeroActOrderCompare);
    }

    /// <summary>Once for each unit and fight. Wounds from the tower keep their share.</summary>
    static void AddHealthBonuses(Hero unit)
    {
        float share = unit.attribute.hp / unit.attribute.maxhp;
        unit.attribute.hp = unit.attribute.maxhp;
        unit.attribute.RefreshFinalHP();
        if (share < 1) unit.SetHpPercent(share);
    }

    /// <summary>Buffs do not wear off before the fight, so nobody waits for a cast that a stun or ice has stopped.</summary>
    static bool IsStillCasting(Hero unit) => unit.IsUsingSkill() && !IsRigid(unit);

    static bool IsRigid(Hero unit) => unit.skeleton.Speed == 0;

    static void Leap(Hero assassin)
    {
        if (assassin.HasCantMoveBuff()) assassin.isFirstJumpTarget = false;
        else if (!assassin.HasDead(true, false)) assassin.Jump();
    }

    bool IsStillLanding(Hero hero) =>
        !hero.HasDead(true, false) && (!hero.ArriveGrid() || IsPlayedOut && hero.AnimationIsTransitioning() && !IsRigid(hero));

    IEnumerator WhileOpening(Func<bool> holds)
    {
        while (progress == RoundProgress.FIGHTING1 && holds()) yield return Wait.FixedStep;
    }

    /// <summary>The preparation is over: merges are completed, the cells go, the clock is armed.</summary>
    void CloseRanks()
    {
        EndAllEnergy();
        selfHighestRating = RatingOf(myherolist);
        foreach (var cell in UpHeroGrids) cell.Refresh(GridType.NORMAL, close: true);
        clock.Start();
        progress = RoundProgress.FIGHTING1;
        boardView.Fighting = true;
        Hud.RefreshFieldStatus(this);
    }

    void ShowOpening()
    {
        Hud.ChangeFieldBtns(this);
        Hud.AddMagicCardIconEffect(this);
        AudioManager.GetInstance().ChangeBGM(IsBossFight ? BossMusic : FightMusic);
        Hud.Eye.MoveTo(this, FieldView.Fight);
    }

    IEnumerator BringInOpponent()
    {
        if (monsterround != null) BringInMonsters();
        else if (rival == null) Log.Info("rival 为 null");
        else
        {
            rivalCurrentRating = 0;
            rivalHighestRating = 0;
            Hud.RefreshRoundNote(this);
            yield return ShowRivalOneByOne();
        }

        FillRatingBars();
        if (this == current)
        {
            Hud.RefreshRoundNote(this);
            Hud.RefreshTopHeroNumber(rivalherolist.Count);
        }
        // The other fields open in this same frame.
        if (monsterround != null) yield return Wait.EndOfFrame;
    }

    void BringInMonsters()
    {
        rival = null;
        foreach (var (card, cell) in ComingUnits()) Enter(card, cell, TeamType.RIVAL);
        player.RefreshHeroAttribute(rivalherolist, false);
        rivalHighestRating = RatingOf(rivalherolist);
        RefreshRating(false, true, false);
        Hud.RefreshFieldStatus(this);
    }

    /// <summary>A copy remembers its hero's own cell, to which it returns when the result is handed back.</summary>
    void CopyTeamOf(BattleField rival)
    {
        List<Hero> team = [.. rival.myherolist];
        team.SortStably(HeroOrders.RivalReveal);
        foreach (var hero in team)
        {
            if (Enter(new(hero), GetFlipGrid(hero.initgrid), TeamType.RIVAL, refreshOthers: false) is not { } copy) continue;
            copy.initgrid = hero.initgrid;
            copy.Hide(true);
        }
        if (IsCurrent() && Camera.Main.Mirrored) Mirror(true);
    }

    void Reveal(Hero hero)
    {
        hero.Hide(false);
        if (ShowArrival(hero) != null) AudioManager.GetInstance().PlaySound("battle/ShowUp");
        IncreaseRating(false, true, hero.rating);
    }

    /// <summary>The light under a hero who has just come onto the board.</summary>
    internal Effect? ShowArrival(Hero hero) =>
        ShowEffect($"heroteamup0{(int)hero.heroinfo.quality}", hero.Owner.Position, hero.skeleton.SortingOrder - 1);

    /// <summary>A mirrored field's units fight on the host's board, so its own stays empty.</summary>
    IEnumerator LeaveForHost()
    {
        while (Match.GetRivalWillFightWithMe(this).Exists(field => field.isRevealing)) yield return Wait.NextFrame;
        if (!usingSelfField) Dismiss(myherolist, mySummonList, rivalherolist, rivalSummonList);
    }
}
