using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>Celebrates a new account level. The save has granted all that it shows; only the offers are made here.</summary>
public sealed class LvUpPanel() : ScreenPanel<LvUpPanel>("main", "LvUpPanel", UiOrder.LevelUp)
{
    const float SecondsBeforeOk = 1, EmblemScale = 100, ArrivalSpeed = .5f;

    /// <summary>Runs once, when it has closed.</summary>
    public Action? onComplete;

    /// <summary>A level has been gained that the popup has not shown yet.</summary>
    public static bool IsDue => Save.account.uncelebratedLevel != 0;

    /// <summary>Shows the popup if a new level has not had it yet; <paramref name="then"/> runs after it, or at once.</summary>
    public static void ShowIfDue(Action? then)
    {
        var popup = GetInstance();
        if (IsDue) popup.Open(Save.account.uncelebratedLevel, popup.onComplete + then);
        else if (popup.IsShow()) popup.onComplete += then;
        else Guard.Run(then);
    }

    /// <param name="lv">The level before.</param>
    public void Open(int lv, Action? act)
    {
        onComplete = act;
        if (IsDue) lv = Math.Min(lv, Save.account.uncelebratedLevel);
        Save.Atomically(() =>
        {
            if (IsDue || !gcom.Exists()) LevelUpOffers.Make(lv);
            Save.MarkLevelCelebrated();
        });

        Show(true);
        UIControlG.InterruptLesson(this);
        GameManager.StopReceivingTouchPanel(false);
        Audio.PlaySound("ui/Level_Up");
        ShowGains(lv);
        PlayEmblem(gcom.Graph("lvUpGraph"), mono);
        ChallengeCleanDetailPanel.Current?.RefreshData();
        MaterialGainWayPanel.Current?.RefreshSticket();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Anywhere;
        var ok = Bind("SureBtn", Close);
        SetFocusRow(ok).backBtn = ok;

        // In real time: a level may be gained while a battle stands still.
        Lock(true);
        mono.RunDelayedReal(SecondsBeforeOk, () =>
        {
            ok.Visible = true;
            Lock(false);
            if (control.IsLive) control.showChooseBtn(true);
        });
    }

    protected override void Closed()
    {
        UIControlG.ResumeLesson(this);
        Ui.RefreshAccount();
        Guard.Run(onComplete);
    }

    static List<Reward> RewardsSince(int lv)
    {
        var rows = Data.GetLevelExpsSince(lv);
        List<Reward> rewards =
        [
            .. Reward.Merged(rows.SelectMany(row => row.rewardlist))
                .OrderBy(reward => reward.GetQuality()).ThenByDescending(reward => reward.IsCurrency()).ThenBy(reward => reward.id),
        ];

        var runes = MainMenu.Entries.Runes;
        int slots = rows.Sum(row => row.unlockRuneSlotCount);
        if (slots > 0 && runes.IsUnlocked && LockedButtonController.IsPresented(runes.Lock.id))
            rewards.Insert(0, new(RewardType.RuneSlot, 0, slots));
        return rewards;
    }

    void ShowGains(int lv)
    {
        int powerBefore = Data.CurrentMaxPower(lv);
        int powerNow = Data.CurrentMaxPower();
        GetController("c1").Page = powerBefore < powerNow ? "power" : "plain";
        gcom.Text("n43.n2").Text = $"{lv}";
        gcom.Text("n43.n7").Text = $"{Save.account.accountlv}";
        gcom.Text("n43.currentPowerBeforeText").Text = $"{powerBefore}";
        gcom.Text("n43.currentPowerAfterText").Text = $"{powerNow}";
        RewardItem.Fill(gcom.List("n43.reward"), RewardsSince(lv), RewardForm.Named);
    }

    internal static void PlayEmblem(UiGraph graph, MonoComponent mono)
    {
        var emblem = GameManager.InitUISkeleton("lvUp", animationName: null, EmblemScale, skin: "1");
        emblem.Clock = FigureClock.Real;
        emblem.Speed = ArrivalSpeed;
        emblem.Play("lvup");
        emblem.Queue("idle", loop: true);
        graph.Host(emblem.Owner);
        mono.RunDelayedReal(emblem.Duration("lvup") / ArrivalSpeed, () => emblem.Speed = 1);
    }
}
