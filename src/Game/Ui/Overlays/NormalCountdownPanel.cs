namespace Lampshore.Game;

/// <summary>Counts down to a moment above whatever screens are open, ticks in its last seconds and tells its owner of each.</summary>
public sealed partial class NormalCountdownPanel()
    : ScreenPanel<NormalCountdownPanel>("Lib", "NormalCountdownPanel", stacking: Stacking.Overlay)
{
    /// <summary>The pages of "type": which screen lies below. In battle it only shows the time.</summary>
    public const int OverMatch = 0, OverTeam = 1, OverCommanders = 2, OverDeck = 3, OverRunes = 4, InBattle = 5;

    const int LastSeconds = 11;

    DateTime startBattleTime;
    Action<TimeSpan>? checkAction;
    int countDownTime;

    /// <summary>Under the lessons of the screens that it lies over, it shows no change and calls nobody.</summary>
    static bool IsFrozen => RuneGuide.IsRunning || Guide04.IsRunning || TeamChooseGuide3.IsRunning;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: false, canbeHiden: false);
        mono.OnUpdate = Count;
    }

    public void Open(float time, int type, Action<TimeSpan>? checkAction) =>
        Open(TimeUtil.GetNowTime().AddSeconds(time), type, checkAction);

    /// <param name="checkAction">
    /// Gets the time left at each of the last ticks, and in the last second every frame, until it closes this.
    /// </param>
    public void Open(DateTime startBattleTime, int type, Action<TimeSpan>? checkAction)
    {
        this.startBattleTime = startBattleTime;
        this.checkAction = checkAction;
        countDownTime = LastSeconds;
        Show(true);
        ChangeType(type);
        GetController("state").Page = "shown";
        ShowTime(startBattleTime - TimeUtil.GetNowTime());
    }

    public void ChangeStartBattleTime(DateTime startBattleTime, bool hideTime)
    {
        if (startBattleTime == DateTime.MinValue) return;
        this.startBattleTime = startBattleTime;
        if (hideTime) Hide();
    }

    /// <summary>Each screen that opens over the countdown has a page that puts it where there is room.</summary>
    public void ChangeType(int type)
    {
        if (type < 0) return;
        SetControllerState("type", type);
        gcom.BringToFront();
    }

    public void Hide() => GetController("state").Page = "hidden";

    protected override void Closed() => Dispose();

    void Count()
    {
        if (IsFrozen) return;
        var left = startBattleTime - TimeUtil.GetNowTime();
        ShowTime(left);
        if (GetControllerIndex("type") >= InBattle || left.TotalSeconds >= LastSeconds || left.Seconds >= countDownTime) return;

        if (left.TotalSeconds >= 1)
        {
            AudioManager.GetInstance().PlaySound("ui/SE_GEM");
            countDownTime = left.Seconds;
        }
        Guard.Run(checkAction, left);
    }

    void ShowTime(TimeSpan left) => gcom.Text("time").Text =
        $"[color=#{(left.TotalSeconds > LastSeconds ? "FFFF00" : "FF0000")}]"
        + $"{Math.Max((int)left.TotalMinutes, 0):D2}:{Math.Max(left.Seconds, 1):D2}[/color]";
}
