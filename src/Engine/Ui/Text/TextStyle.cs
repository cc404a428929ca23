namespace Lampshore.Engine.Ui;

/// <summary>Where something stands in the room that it is given.</summary>
public enum Alignment { Start, Center, End }

/// <summary>How a text looks where no tag in it says otherwise.</summary>
sealed record TextStyle
{
    public static readonly TextStyle Plain = new();

    public FontFace Face { get; init; } = FontFace.Body;
    public float Size { get; init; } = 30;
    public string Paint { get; init; } = "ivory";
    public bool Underlined { get; init; }

    /// <summary>The height of a line, in font sizes.</summary>
    public float Leading { get; init; } = 1.28f;

    public float Spacing { get; init; }
    public Alignment Across { get; init; }
    public Alignment Down { get; init; } = Alignment.Center;
    public Halo Halo { get; init; } = new();
}

static class Alignments
{
    /// <summary>The share of the free room that comes before.</summary>
    public static float Share(this Alignment alignment) => (int)alignment / 2f;
}
