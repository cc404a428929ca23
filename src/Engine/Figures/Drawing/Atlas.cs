using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>
/// Paints sets of areas side by side into one picture. All are added first, then <see cref="Paint"/> gives them their places.
/// </summary>
/// <param name="scale">Pixels per unit; lowered when the picture would get too large for a graphics card.</param>
sealed class Atlas(float scale)
{
    /// <summary>Clear pixels around each cell, so that its edge is smooth at every angle and no neighbour bleeds in.</summary>
    const int Margin = 2;
    const int LongestSide = 4096;

    /// <summary>What is blurred over more pixels than this looks the same when it is painted smaller and stretched.</summary>
    const float FinestBlur = 2.5f;

    readonly List<Cell> cells = [];

    /// <summary>A set of areas in the picture.</summary>
    public sealed class Cell
    {
        readonly List<(IReadOnlyList<Area> Areas, SKMatrix Matrix)> coats = [];
        SKRect covered;
        SKRectI pixels;
        float scale;

        /// <summary>What it covers in units, the margin included.</summary>
        public SKRect Box => new(pixels.Left / scale, pixels.Top / scale, pixels.Right / scale, pixels.Bottom / scale);

        public SKSizeI Size => pixels.Size;
        public SKPointI Corner { get; set; }

        /// <summary>Where a point of its areas lies in the picture.</summary>
        public SKPoint Source(float x, float y) => new(Corner.X + x * scale - pixels.Left, Corner.Y + y * scale - pixels.Top);

        /// <summary>Would one box around its areas and these be smaller than the two boxes apart?</summary>
        public bool GainsBy(IReadOnlyList<Area> areas, SKMatrix matrix)
        {
            SKRect other = matrix.MapRect(Area.BoundsOf(areas)), both = SKRect.Union(covered, other);
            return both.Width * both.Height <= covered.Width * covered.Height + other.Width * other.Height;
        }

        /// <summary>Puts areas in front of those it has.</summary>
        public void Add(IReadOnlyList<Area> areas, SKMatrix matrix)
        {
            var box = matrix.MapRect(Area.BoundsOf(areas));
            covered = coats.Count == 0 ? box : SKRect.Union(covered, box);
            coats.Add((areas, matrix));
        }

        public void Measure(float pixelsPerUnit)
        {
            float leastBlur = coats.Min(coat => coat.Matrix.MapRadius(coat.Areas.Select(area => area.Blur).DefaultIfEmpty().Min()));
            scale = Math.Min(pixelsPerUnit, FinestBlur / leastBlur);
            pixels = SKRectI.Inflate(SKRectI.Ceiling(SKMatrix.CreateScale(scale, scale).MapRect(covered), outwards: true), Margin, Margin);
        }

        public void Draw(SKCanvas canvas)
        {
            canvas.Save();
            canvas.ClipRect(SKRectI.Create(Corner, Size));
            foreach (var (areas, matrix) in coats)
            {
                canvas.SetMatrix(SKMatrix.CreateScaleTranslation(scale, scale, Source(0, 0).X, Source(0, 0).Y).PreConcat(matrix));
                foreach (var area in areas) area.Draw(canvas);
            }
            canvas.Restore();
        }
    }

    public Cell Add(IReadOnlyList<Area> areas, SKMatrix matrix)
    {
        cells.Add(new());
        cells[^1].Add(areas, matrix);
        return cells[^1];
    }

    public SKBitmap Paint()
    {
        const float Shrink = 0.7f;
        var size = Arrange();
        for (; Math.Max(size.Width, size.Height) > LongestSide; size = Arrange()) scale *= Shrink;
        var picture = new SKBitmap(size.Width, size.Height);
        using (var canvas = new SKCanvas(picture))
        {
            canvas.Clear();
            foreach (var cell in cells) cell.Draw(canvas);
        }
        picture.SetImmutable();
        return picture;
    }

    /// <summary>In rows, the highest cells first, into a picture that is about square.</summary>
    SKSizeI Arrange()
    {
        foreach (var cell in cells) cell.Measure(scale);
        int square = (int)Math.Sqrt(cells.Sum(cell => (double)cell.Size.Width * cell.Size.Height));
        int width = cells.Select(cell => cell.Size.Width).Append(square).Append(Margin).Max();
        int x = 0, top = 0, bottom = Margin;
        foreach (var cell in cells.OrderByDescending(cell => cell.Size.Height))
        {
            if (x + cell.Size.Width > width)
            {
                x = 0;
                top = bottom;
            }
            cell.Corner = new(x, top);
            x += cell.Size.Width;
            bottom = Math.Max(bottom, top + cell.Size.Height);
        }
        return new(width, bottom);
    }
}
