/*
 * Builds what an effect is looked at on: a whole board field with its scenery under the main
 * camera, or a single figure at board scale. Field checks the view's name before it touches the
 * scene, then places the camera and derives the look of scenery and board from the view. AnchorOf
 * uses the same board scale as Unit, so its heights fit the figures made there.
 */
using System.Numerics;
using Lampshore.Engine.Effects;
using Lampshore.Engine.Figures;
using Lampshore.Game;

namespace Lampshore.Pictures;

/// <summary>Sets up what effects are looked at on.</summary>
static class Stage
{
    static readonly Dictionary<string, (float X, float Y, float FieldOfView)> cameras = new()
    {
        ["fight"] = (0, .1f, 50),
        ["prepare"] = (-.8f, .15f, 55),
        ["cards"] = (.74f, 0, 48),
        ["close"] = (-2.8f, 1.5f, 40),
    };

    /// <summary>The first field with its scenery, and the camera on it.</summary>
    public static (Scenery Scenery, BoardView Board) Field(string backdrop, string view)
    {
        if (!cameras.TryGetValue(view, out var camera)) throw new UsageException($"There is no view '{view}'");
        var field = new SceneObject("1") { Position = BoardLayout.FieldOrigin(1) };
        // The offset is added to wherever the camera already stands, so this counts on a camera
        // that no earlier call has moved.
        Camera.Main.Owner.Position += field.Position + new Vector3(camera.X, camera.Y, 0);
        Camera.Main.FieldOfView = camera.FieldOfView;

        var scenery = Scenery.Create(backdrop);
        var board = BoardView.Create(field);
        scenery.Fighting = board.Fighting = view is "fight" or "close";
        scenery.SignsShowCount = !scenery.Fighting;
        scenery.Dimmed = view == "cards";
        return (scenery, board);
    }

    public static Figure Unit(string name, SceneObject? parent = null)
    {
        var figure = Figure.Create(name, parent);
        // Replaces the figure's own scale instead of multiplying it.
        figure.Owner.LocalScale = new(Effect.BoardScale);
        return figure;
    }

    /// <summary>From the feet of a unit of the usual size.</summary>
    public static Vector3 AnchorOf(EffectPlace place) =>
        Vector3.UnitY * Effect.BoardScale * place switch { EffectPlace.Middle => .85f, EffectPlace.Head => 1.9f, _ => 0 };
}
