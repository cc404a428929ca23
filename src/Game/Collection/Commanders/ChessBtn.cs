namespace Lampshore.Game;

/// <summary>A commander as a card, on a "Lib/TeamCommander".</summary>
public sealed class ChessBtn : GPanelBase
{
    const float FigureScale = 145;

    public ChessBtn(UiComponent component) => Init(component);

    /// <param name="index">Its place in the list, from 0.</param>
    /// <param name="greyUntilBought">Off, a single piece of it already brings its colours.</param>
    public void Refresh(int index, bool greyUntilBought = false)
    {
        var commander = Data.KnownCommander(index + 1);
        bool isGrey = greyUntilBought ? !Commanders.IsOwned(commander.id) : Save.GetChessPlayerSave(commander.id) == null;
        GetController("state").Page = isGrey ? "missing" : "owned";
        SetControllerState("quality", (int)commander.quality);
        Commanders.ShowFigure(gcom, commander.id, FigureScale).Speed = isGrey ? 0 : 1;
        Commanders.ShowSkill(gcom, commander);
        gcom.Text("chessNameText").Text = commander.name;
        gcom.Text("chessPlayerDesText").Text = commander.des;

        var talents = ChessPlayerTalentVo.AllOf(commander);
        var list = gcom.List("talentList");
        list.ItemCount = talents.Count;
        foreach (var (i, talent) in talents.Index())
        {
            talent.ShowBadge(list[i], commander.id);
            list[i].Title = talent.name;
        }
    }
}
