namespace Lampshore.Game;

// Offered, but called by nothing at present.

public sealed partial class ButtonItem
{
    /// <summary>As a click, but only if there is another rune to choose.</summary>
    public void Replace()
    {
        var colour = ColourOf(index);
        if (RuneStock.Spare(colour, RuneGroupPanel.Existing.index).Count > 0) OnClick();
        else Ui.AddNoticePanel($"没有更多可装配的{colour.Description()}符文", showno: false, yesact: null);
    }
}

public sealed partial class HeroIcon
{
    public void RefreshPlayer(ChessPlayerInfo info)
    {
        gcom.Title = info.name;
        gcom.Icon = GameManager.GetHeadIcon($"{info.id}");
        SetControllerState("type", (int)info.quality);
        GetController("piece").IsOn = true;
    }

    public void ViewDetail()
    {
        if (cardInfoVo.heroInfo is { } hero) CardDetailPanel.GetInstance().Open(hero.id);
    }
}
