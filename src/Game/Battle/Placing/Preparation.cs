namespace Lampshore.Game;

/// <summary>What the card offer, the board's cursor and the formations share, above all their ways back.</summary>
static class Preparation
{
    /// <summary>Tells a player who tries to move heroes all the same, by mouse or by arrows that lead nowhere yet.</summary>
    public static bool RefusesToMove()
    {
        bool refuses = BattleManager.GetInstance().IsTeamLocked;
        if (refuses) Ui.Notice("再过几关，就教你换位");
        return refuses;
    }

    /// <summary>Board and camera go back, unless the camera has moved on to another field or into the fight.</summary>
    /// <param name="cameraCame">It did not for a dragged hero, and stays where it is.</param>
    public static void LeaveCloseView(BattleField field, bool cameraCame = true)
    {
        if (field != BattleField.current || field.progress > RoundProgress.READY) return;
        if (cameraCame) field.QuitChooseCard();
        else field.CloseOwnHalf();
    }

    /// <summary>Unless a dialog has the keys, which keeps them.</summary>
    /// <param name="button">None for the one that had the focus last.</param>
    public static void FocusBar(TVBtnG? button)
    {
        if (BattlePanel.Current is not { } hud) return;
        if (UIControlG.NowShowControlUITV is not { } table || (table.fromUI ?? table) != hud.control) return;
        hud.FocusBar(button is { IsAvailable: true } ? button : null);
    }

    /// <summary>For a hero of three stars. An answer that comes after the preparation sells nobody.</summary>
    public static void ConfirmSale(Action sell)
    {
        bool startsOnNo = UIControlG.FocusCameByItself;
        var question = BattleTipPanel.GetInstance();
        question.Open(BattleTip.Confirm, Yes: () =>
        {
            if (BattlePanel.CanArrange) sell();
        });
        if (startsOnNo) question.StartOnNo();
    }
}
