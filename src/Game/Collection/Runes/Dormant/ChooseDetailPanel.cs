namespace Lampshore.Game;

/// <summary>Asks whether to take the chosen runes to <see cref="ComposePanel"/>. Nothing opens it.</summary>
public sealed class ChooseDetailPanel() : ScreenPanel<ChooseDetailPanel>("Rune", "ChooseDetialPanel")
{
    List<RuneItem> chosen = [];

    /// <param name="chosen">It is emptied when the dialog closes.</param>
    public void Open(List<RuneItem> chosen)
    {
        this.chosen = chosen;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var cancel = Bind("CancelBtn", Cancel);
        SetFocusRow(Bind("SureBtn", Confirm), cancel).backBtn = cancel;
    }

    protected override void Closed() => chosen.Clear();

    void Confirm()
    {
        Close();
        RunePanel.Current?.CloseAtOnce();
        ComposePanel.GetInstance().Show(true);
    }

    void Cancel()
    {
        Close();
        RunePanel.Current?.Refush();
    }
}
