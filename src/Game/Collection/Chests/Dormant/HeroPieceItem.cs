namespace Lampshore.Game;

/// <summary>A hero's copies as an entry of a list, on a "CallHero/HeroPieceItem". No screen has such a list at present.</summary>
public sealed class HeroPieceItem : GPanelBase
{
    public Action? onchoose, onclick;

    HeroPieceSave piecesave;

    public HeroPieceItem(UiComponent component)
    {
        Init(component);
        UIManager.AddTvBtnG(gcom).tvonchoose = onChoose;
        gcom.SetClick(() => Guard.Run(onclick));
    }

    public void Refresh(HeroPieceSave piecesave)
    {
        this.piecesave = piecesave;
        var hero = piecesave.GetInfo();
        gcom.Title = hero.name + "碎片";
        gcom.Icon = "ui://Lib/" + hero.icon;
        gcom.Text("count").Text = $"x{piecesave.count}";
        SetControllerState("quality", (int)hero.quality);
        GetController("new").IsOn = piecesave.isNew;
    }

    /// <summary>Copies count as seen only where the focus makes the list's owner show them.</summary>
    void onChoose()
    {
        if (onchoose == null) return;
        piecesave.isNew = false;
        GetController("new").IsOn = false;
        onchoose();
    }
}
