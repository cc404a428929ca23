using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>A text broken into lines and measured. Nothing is painted for that.</summary>
sealed partial class TextLayout
{
    const float RaisedSize = .65f, PictureMargin = 1;

    /// <summary>From here on a line may break between any two characters.</summary>
    const int FirstIdeograph = 0x2E80;

    readonly TextStyle style;
    readonly List<Line> lines = [];
    readonly double perLine;

    /// <param name="hasTags">Off, every character stands for itself.</param>
    /// <param name="widest">Longer lines are broken.</param>
    /// <param name="sparesWords">It may take a further line where that spares it a torn word.</param>
    public TextLayout(string text, TextStyle style, bool hasTags, float widest, bool sparesWords = false)
    {
        this.style = style;
        perLine = sparesWords ? PerSpareLine : PerLine;
        var plain = new Pen(style.Face, style.Size, style.Paint, Underlined: style.Underlined);
        List<Cell> paragraph = [];
        foreach (var cell in (hasTags ? Markup.Read(text.Replace("\\n", "\n"), plain) : [new(plain, text)]).SelectMany(CellsOf))
        {
            if (cell.Character != '\n')
            {
                if (paragraph is [.., var before] && NeedRoom(before, cell)) paragraph.Add(CellOf(new Rune(' '), cell.Pen));
                paragraph.Add(cell);
                continue;
            }
            Break(paragraph, widest).ForEach(AddLine);
            paragraph = [];
        }
        Break(paragraph, widest).ForEach(AddLine);
        Size = new(lines.Max(line => line.Width), lines.Sum(line => line.Height));
    }

    /// <summary>One character or picture. A picture of the number font stands for its character.</summary>
    readonly record struct Cell(Pen Pen, int Character, Glyph Glyph, float Width, PictureSource? Picture = null, float PictureHeight = 0);

    sealed record Line(List<Cell> Cells, float Width, float Height);

    public Vector2 Size { get; }

    /// <summary>How many lines begin inside a word, after a number that counts, or with a phrase's last character.</summary>
    public int TornWords { get; private set; }

    /// <summary>Where the first line starts in a box of that width.</summary>
    public float Indent(float boxWidth) => (boxWidth - lines[0].Width) * style.Across.Share();

    /// <summary>How far the first line has come after so many characters.</summary>
    public float Advance(int characters) => lines[0].Cells.Take(characters).Sum(cell => cell.Width);

    /// <summary>The text as it stands in a box of that size; none when nothing of it shows.</summary>
    /// <param name="letters">Only so many of its first ones are there; the others keep their room.</param>
    public Artwork? ToArtwork(Vector2 box, string tint, int letters = int.MaxValue)
    {
        List<TextRun> runs = [];
        List<PlacedArt> parts = [];
        float top = (box.Y - Size.Y) * style.Down.Share();
        foreach (var line in lines)
        {
            var cells = letters < line.Cells.Count ? line.Cells[..letters] : line.Cells;
            Place(cells, new((box.X - line.Width) * style.Across.Share(), top + line.Height / 2), tint, runs, parts);
            letters -= cells.Count;
            top += line.Height;
        }
        bool tinted = style.Halo.IsTinted || runs.Exists(run => Ink.IsTinted(run.Pen.Paint));
        if (runs.Count > 0) parts.Insert(0, new(new TextArt([.. runs], style.Halo, tinted ? tint : Ink.UsualTint), SKMatrix.Identity));
        return GroupArt.Of(parts);
    }

    static void Place(List<Cell> cells, Vector2 at, string tint, List<TextRun> runs, List<PlacedArt> pictures)
    {
        for (int i = 0; i < cells.Count;)
        {
            var first = cells[i];
            if (first.Picture != null)
            {
                var picture = first.Picture.ToArtwork(new(first.Width - 2 * PictureMargin, first.PictureHeight), tint);
                pictures.Add(new(picture, SKMatrix.CreateTranslation(at.X + PictureMargin, at.Y - first.PictureHeight / 2)));
                at.X += first.Width;
                i++;
                continue;
            }
            var glyphs = new List<(Glyph, float)>();
            float left = at.X;
            for (; i < cells.Count && cells[i] is { Picture: null } cell && cell.Pen == first.Pen; i++, at.X += cell.Width)
                glyphs.Add((cell.Glyph, at.X));
            float size = SizeOf(first.Pen), middle = at.Y - (first.Pen.Size - size) / 2;
            runs.Add(new(first.Pen, [.. glyphs], new SKRect(left, middle - size / 2, at.X, middle + size / 2)));
        }
    }

    static float SizeOf(Pen pen) => pen.Raised ? pen.Size * RaisedSize : pen.Size;

    IEnumerable<Cell> CellsOf(Stretch stretch)
    {
        var pen = stretch.Pen;
        if (stretch.Picture != null)
        {
            int character = stretch.Picture.IsDigit ? stretch.Picture.Name[^1] : 0;
            yield return new(pen, character, default, stretch.PictureSize.X + 2 * PictureMargin, stretch.Picture, stretch.PictureSize.Y);
        }
        foreach (var rune in stretch.Text.EnumerateRunes())
        {
            if (rune.Value == '\n') yield return new(pen, '\n', default, 0);
            if (!Rune.IsControl(rune)) yield return CellOf(rune, pen);
        }
    }

    Cell CellOf(Rune rune, Pen pen)
    {
        var glyph = pen.Face.GlyphOf(rune.Value);
        return new(pen, rune.Value, glyph, glyph.Advance * SizeOf(pen) + style.Spacing);
    }

    /// <summary>An icon beside a Chinese word would touch it. A number, though made of pictures too, belongs to its word.</summary>
    static bool NeedRoom(Cell before, Cell after) =>
        (before.Picture is { IsDigit: false } && after.Character >= FirstIdeograph)
        || (after.Picture is { IsDigit: false } && before.Character >= FirstIdeograph);

    void AddLine(List<Cell> cells) => lines.Add(new(cells, cells.Sum(cell => cell.Width),
        cells.Aggregate(style.Size * style.Leading, (most, cell) =>
            Math.Max(most, Math.Max(cell.Pen.Size * style.Leading, cell.PictureHeight)))));
}
