namespace Lampshore.Game;

/// <summary>Why the player is asked before the fight begins; or a plain question.</summary>
public enum BattleTip { HeroesOnBench = 2, RoomOnBoard, CoinsLeft, Confirm }

/// <summary>The guide's advice when the player is about to fight with less than is possible, and its yes-or-no questions.</summary>
public sealed class BattleTipPanel() : ScreenPanel<BattleTipPanel>("battle", "BattleTipsPanel")
{
    const int PlainFormation = 1, PlainPriority = 1;

    BattleTip index;
    Action? Yes, No, chosen;

    /// <param name="text">The question of <see cref="BattleTip.Confirm"/>; without one it is about selling a hero of three stars.</param>
    /// <param name="act">Runs when it has closed, whatever the answer, and before that answer's action.</param>
    public void Open(BattleTip index, string? text = null, Action? Yes = null, Action? No = null, Action? act = null)
    {
        this.index = index;
        this.Yes = Yes;
        this.No = No;
        closeAct = act;
        Show(true);
        if (string.IsNullOrEmpty(text)) return;
        gcom.Text("text1").Text = text;
        gcom.Button("yes").Title = "确认";
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetControllerState("c2", (int)index - 1);
        var fight = Answer("battle", () => BattlePanel.Existing.ToReady());
        var formUp = Answer("autoteam", FormUp);
        var byHand = Answer("team", () => Focus(BattlePanel.Existing.teambtng));
        UiObject[] buttons = index switch
        {
            BattleTip.HeroesOnBench => [byHand, formUp, fight],
            BattleTip.Confirm => [Answer("yes", () => Yes?.Invoke()), Answer("no", () => No?.Invoke())],
            _ => [Answer("call", () => BattleChooseCardPanel.GetInstance().Show(true)), fight],
        };
        control = ControlUITVG.On(gcom).Fill(buttons.Length, buttons, startX: Math.Max(Array.IndexOf(buttons, formUp), 0));
        control.backBtn = Bind("closeBtn", Close);
    }

    public void StartOnNo() => control.ChangeChooseBtn(gcom.Child("no").Get<TVBtnG>());

    protected override void Closed() => chosen?.Invoke();

    UiComponent Answer(string button, Action action) => Bind(button, () =>
    {
        if (IsDismissed) return;
        chosen = action;
        Close();
    });

    static void FormUp()
    {
        var field = BattleManager.Viewed;
        field.AutoSetOnSelf(PlainFormation, PlainPriority, inside: false);
        field.formationInfoVo = new(PlainFormation, PlainPriority);
        Ui.Inform($"布阵成功，当前阵型：{Data.formationlist.Known(PlainFormation).name}");
        Focus(BattlePanel.Existing.readybtng);
    }

    static void Focus(TVBtnG button) => BattlePanel.Existing.controlright.ChangeChooseBtn(button);
}
