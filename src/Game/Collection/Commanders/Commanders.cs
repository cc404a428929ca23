using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>The rules of owning commanders, and what all their screens show alike.</summary>
public static class Commanders
{
    public static bool IsOwned(int id) => Save.GetChessPlayerSave(id) is { state: not 0 };

    /// <summary>One that the player does not own is shown as it would come.</summary>
    public static int LevelOf(int id) => Save.GetChessPlayerSave(id)?.lv ?? 1;

    public static bool IsAtTopLevel(int id) => LevelOf(id) >= ChessPlayerInfo.MaxLevel;

    public static int PiecesOf(int id) => Save.GetChessPlayerSave(id)?.piececount ?? 0;

    /// <summary>What the next level takes; 0 at the top.</summary>
    public static int PiecesNeeded(int id) => IsAtTopLevel(id) ? 0 : Data.KnownCommander(id).levelUpCount[LevelOf(id) - 1];

    public static bool CanLevelUp(int id) => IsOwned(id) && !IsAtTopLevel(id) && PiecesOf(id) >= PiecesNeeded(id);

    public static void LevelUp(int id) => Save.Atomically(() =>
    {
        Save.AddChessPlayerPiece(id, -PiecesNeeded(id));
        Save.UpdateChessPlayerLv(id, 1);
    });

    /// <summary>Some pieces, each of any commander that can still use them; none when there is no such commander.</summary>
    public static List<Reward> DrawPieces(int minCount, int maxCount)
    {
        var candidates = Data.GetChessPlayerIdList(filter: 0).FindAll(id => !Data.CheckChessPlayerCanLvFull(id));
        if (candidates.Count == 0) return [];
        var drawn = Enumerable.Range(0, Rng.Range(minCount, maxCount + 1)).Select(_ => Rng.Pick(candidates)).Order();
        return [.. drawn.CountBy(id => id).Select(pieces => new Reward(RewardType.ChessPlayerPiece, pieces.Key, pieces.Value))];
    }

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

    /// <summary>The same on a "Chessplayer/CommanderSkill", with the skill's values at a level and, below the top, at the next.</summary>
    public static void ShowSkillAt(UiComponent view, ChessPlayerInfo commander, int level, bool showLevel, string nextTitle)
    {
        ShowSkill(view, commander);
        var skill = Data.GetChessSkill(commander.skill);
        view.Text("curSkillEffectValueText").Text = skill?.GetChangeValueDescribe(level, showLevel) ?? "";
        view.Text("nextSkillEffectValueText").Text = nextTitle + skill?.GetChangeValueDescribe(level + 1, needShowLevel: false);
        view.Text("nextSkillEffectValueText").Visible = skill != null && level < ChessPlayerInfo.MaxLevel;
    }
}
