namespace Lampshore.Game;

/// <summary>What the card offer, the board's cursor and the formations share: the room they make, and the ways back.</summary>
static class Preparation
{
    /// <summary>The step of the first lessons from which the player moves, withdraws and sells heroes.</summary>
    const int StepOfArranging = 11;

    public static bool KnowsArranging => Lessons.Chain.Value >= StepOfArranging;

    /// <summary>The adventure's lessons have not yet explained bench and board, so the player is kept off them.</summary>
    public static bool IsTeamLocked => Type == BattleType.BattleChallenge && !KnowsArranging;

    /// <summary>The team on the screen is the player's to change.</summary>
    public static bool MayArrange => BattleField.current is { progress: RoundProgress.PREPARE, hp: > 0 } shown
        && Type != BattleType.GUIDE00 && (shown.isSelf() || Type == BattleType.BattleTest);

    /// <summary>The tower and practice are fought with a given team.</summary>
    public static bool HasBench => Type is not (BattleType.BOSSCHALLENGE or BattleType.BattleTeamTrain);

    static BattleType Type => BattleManager.GetInstance().battletype;
    static BattlePanel Hud => BattlePanel.Current;

    public static void HideSurroundings()
    {
        Hud.HideStatusList(true);
        Hud.HideBattleTopInfo(true);
    }

    public static void ShowSurroundings()
    {
        Hud.HideStatusList(false);
        Hud.ShowBattleTopInfo(true);
    }

    /// <summary>The camera goes back, unless it has moved on to another field or into the fight.</summary>
    public static void LeaveCloseView(BattleField field)
    {
        if (field == BattleField.current && field.progress <= RoundProgress.READY) field.QuitChooseCard();
    }

    public static void FocusBar(TVBtnG button)
    {
        Hud.controlreadyhero.showChooseBtn(false);
        if (button.IsAvailable) Hud.controlright.ChangeChooseBtn(button);
        if (UIControlG.NowShowControlUITV is { } table && (table.fromUI ?? table) == Hud.control) Hud.controlright.Focus();
    }

    /// <param name="slot">From 1.</param>
    public static void FocusBench(int slot) => BattleScreen.Current.FocusBenchSlot(slot);

    /// <summary>For a hero of three stars. An answer that comes after the preparation sells nobody.</summary>
    public static void ConfirmSale(Action sell) => BattleTipPanel.GetInstance().Open(BattleTip.Confirm, Yes: () =>
    {
        if (MayArrange) sell();
    });
}
