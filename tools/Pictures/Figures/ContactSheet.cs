using SkiaSharp;

namespace Lampshore.Pictures;

/// <summary>A grid of labelled cells, filled one after the other and saved as one picture.</summary>
sealed class ContactSheet : IDisposable
{
    public static readonly SKColor Paper = new(0xe8, 0xe0, 0xd0), Board = new(0x23, 0x4a, 0x38), Night = new(0x1c, 0x22, 0x3e);

    const int LabelHeight = 18, UsualWidth = 1920;

    readonly SKBitmap picture;
    readonly SKCanvas canvas;
    readonly SKSizeI cell;
    readonly int columns;
    readonly SKFont font = new(SKTypeface.Default, 13);
    readonly SKPaint pen = new() { IsAntialias = true };
    int filled;

    /// <param name="together">So many cells that belong together are never split between two rows.</param>
    public ContactSheet(int count, SKSize cellSize, SKColor ground, int together = 1)
    {
        cell = new((int)cellSize.Width + 1, (int)cellSize.Height + 1);
        columns = Math.Min(Math.Max(UsualWidth / (cell.Width * together), 1) * together, count);
        picture = new(columns * cell.Width, (count + columns - 1) / columns * (cell.Height + LabelHeight));
        canvas = new(picture);
        canvas.Clear(ground);
        pen.Color = ground == Paper ? Night : Paper;
    }

    /// <summary>Draws the next cell: <paramref name="draw"/> gets the canvas and the cell's box.</summary>
    public void Add(string label, Action<SKCanvas, SKRect> draw)
    {
        var box = SKRect.Create(filled % columns * cell.Width, filled / columns * (cell.Height + LabelHeight), cell.Width, cell.Height);
        filled++;
        int saved = canvas.Save();
        draw(canvas, box);
        canvas.RestoreToCount(saved);
        canvas.DrawText(label, box.MidX, box.Bottom + font.Size, SKTextAlign.Center, font, pen);
    }

    public void Save(string file) => picture.SavePng(file);

    public void Dispose()
    {
        foreach (var part in (IDisposable[])[canvas, picture, font, pen]) part.Dispose();
    }
}
