using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>A figure, an effect or another scene object that stands in the UI.</summary>
sealed record HostedDrawable(SceneObject Stand) : IDrawable
{
    public bool IsAlive =>
        Stand.Exists() && Stand is { ActiveInHierarchy: true, Children: [{ ActiveInHierarchy: true, Visible: true }, ..] };

    public void Draw(Painter painter, in DrawState state, SKPaint paint)
    {
        painter.Canvas.Concat(state.Matrix);
        painter.Alpha = state.Coloring.Alpha;
        painter.Grayed = state.Coloring.Gray;
        SceneDrawing.DrawHosted(Stand, painter);
        painter.Alpha = 1;
        painter.Grayed = false;
    }
}
