/*
 * Lets the player unlock one talent of a held card and raise it level by level. Refresh stores the
 * card, the talent and its index, and decides whether the next raise is free. confirmHandle raises
 * the talent through CardGrowth, and RefreshState then redraws page, price and effects from the
 * card, so Refresh must come before either.
 */
namespace Lampshore.Game;

/// <summary>Unlocks a hero's talent and raises it. Dormant: no screen opens it.</summary>
public sealed class TalentUnlockTipPanel() : ScreenPanel<TalentUnlockTipPanel>("Card", "TalentUnlockTipPanel")
{
    const int SummonLessonState = ChainState.ThreeOfAKind, SummonLessonStep = 15;

    HeroSave card;
    HeroTalent heroTalent;
    int index;

    /// <summary>The next level is the lesson's, and free.</summary>
    bool isguide;

    /// <summary>
    /// Read from the card at each use; an index past the end of the list gives 0, which counts as
    /// locked.
    /// </summary>
    int Level => card.talentLevels.ElementAtOrDefault(index);

    /// <param name="index">Which of the card's talents it is.</param>
    public void Refresh(HeroInfo heroInfo, HeroTalent heroTalent, int index)
    {
        card = Save.KnownCard(heroInfo.id);
        if (!card.IsHaveHero())
        {
            Log.Error("没卡怎么有天赋操作");
            return;
        }
        this.heroTalent = heroTalent;
        this.index = index;
        // Free if the open detail panel says so, or if the summon guide runs with its chain in the
        // lesson's state at step 15 or earlier.
        isguide = CardDetailPanel.Current is { isguideright: true }
            || SummonGuide.IsRunning && Lessons.Chain is { Value: SummonLessonState, Step: <= SummonLessonStep };
        Show(true);
        SetControllerState("c2", (int)heroInfo.quality);
        gcom.Loader("talentIcon").Source = "ui://Lib/" + heroTalent.icon;
        gcom.Text("talentNameText").Text = heroTalent.name;
        RefreshState();
        if (isguide) SummonGuide.Resume();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetFocusRow(Bind("confirmBtn", confirmHandle)).backBtn = Bind("close", Close);
    }

    public void confirmHandle()
    {
        if (Level >= CardGrowth.TopTalentLevel)
        {
            Ui.Notice("当前天赋已升至满级");
            return;
        }
        // Read before the raise, so that a first unlock can still be told from a later upgrade
        // when the sound and message are chosen.
        bool unlocks = Level == 0;
        // A refused raise leaves the screen and the free turn as they were.
        if (!CardGrowth.RaiseTalent(card, index, free: isguide)) return;
        // One success uses up the free turn, here and in the detail panel, before RefreshState
        // writes the price again.
        isguide = false;
        CardDetailPanel.Current?.isguideright = false;
        Audio.PlayPackageSound(unlocks ? "functionUnlock" : "equip_uplevel", "Lib");
        gcom.Graph("EffectGraph").Beam();
        RefreshState();
        Ui.Inform(unlocks ? "解锁成功" : "升级成功");
    }

    void RefreshState()
    {
        GetController("c1").Page = Level == 0 ? "locked" : Level < CardGrowth.TopTalentLevel ? "rising" : "full";
        var cost = GameManager.GetTalentUpCost(card.GetInfo().quality, Level);
        GetController("costType").IsOn = cost.type == MoneyVo.Diamond;
        gcom.Text("buyStateText").SetVar("price", isguide ? "本次免费" : $"{cost.count}");
        ShowLevel("curlv", Level, white: true);
        ShowLevel("nextlv", Level + 1, white: false);
    }

    void ShowLevel(string child, int level, bool white)
    {
        gcom.Text(child).SetVar("lv", level);
        gcom.Text(child).SetVar("effect", heroTalent.Describe(level, white));
    }
}
