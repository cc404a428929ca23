/*
 * Fills a box with one color, under the draw state's matrix and with its coloring applied.
 */
using SkiaSharp;

namespace Lampshore.Engine.Ui;

sealed record PlainDrawable(SKRect Box, SKColor Color) : IDrawable
{
    public void Draw(Painter painter, in DrawState state, SKPaint paint)
    {
        painter.Canvas.Concat(state.Matrix);
        state.Coloring.Apply(paint, Color);
        painter.Canvas.DrawRect(Box, paint);
    }
}
