using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>The rules of owning commanders, and what all their screens show alike.</summary>
public static class Commanders
{
    public static bool IsOwned(int id) => Save.GetChessPlayerSave(id) is { state: not 0 };

    /// <summary>One that the player does not own is shown as it would come.</summary>
    public static int LevelOf(int id) => Save.GetChessPlayerSave(id)?.lv ?? 1;

    /// <summary>Makes it the one that goes into battle.</summary>
    public static void Use(int id)
    {
        Save.account.SetChessPlayerId(id);
        Save.UpdateChessPlayerId();
    }

    /// <summary>Stands the figure on the child "chessPlayerGraph".</summary>
    public static Figure ShowFigure(UiComponent view, int id, float scale)
    {
        var graph = view.Graph("chessPlayerGraph");
        GameManager.ReturnSkeleton(graph.Figure);
        var figure = GameManager.InitChessPlayer(id);
        graph.Host(figure.Owner, scale);
        return figure;
    }

    /// <summary>Fills the children that tell of the commander's skill.</summary>
    public static void ShowSkill(UiComponent view, ChessPlayerInfo commander)
    {
        var skill = Data.GetChessSkill(commander.skill);
        view.Loader("skillIconLoader").Source = "ui://Lib/" + (skill?.icon ?? "active222");
        view.Text("skillNameText").Text = skill?.name ?? "无";
        view.Text("skillEffectDesText").Text = skill?.des ?? "无";
    }
}
