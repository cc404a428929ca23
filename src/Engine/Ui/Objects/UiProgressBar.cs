using System.Numerics;

namespace Lampshore.Engine.Ui;

/// <summary>A bar that is filled by the share of <see cref="Value"/> in <see cref="Max"/>. Its own look is the trough.</summary>
public class UiProgressBar : UiComponent
{
    Patch? fill;
    (Look Look, Vector2 Size, string Tint) fillFor;
    Smoothed smoothShare;

    public float Value
    {
        get;
        set
        {
            field = value;
            WriteCaption();
        }
    }

    public float Max
    {
        get;
        set
        {
            field = value;
            WriteCaption();
        }
    } = 100;

    /// <summary>From 0 to 1.</summary>
    public float Share => Max > 0 && Value > 0 ? Math.Min(Value / Max, 1) : 0;

    /// <summary>The distance between the trough's edge and the filling.</summary>
    internal float Margin { get; set; } = 4;

    internal Look? FillLook { get; set; }

    /// <summary>What it writes into its child "title" by itself.</summary>
    internal BarCaption Caption
    {
        get;
        set
        {
            field = value;
            WriteCaption();
        }
    }

    private protected override bool IsStatic => false;

    /// <summary>Where the filling ends in the picture being drawn.</summary>
    private protected float DrawnEnd => Margin + (MeasuredSize.X - 2 * Margin) * smoothShare.At(Share);

    /// <summary>At an even pace and in real time, in place of one that is still running.</summary>
    public Tween TweenValue(float to, float duration) =>
        this.TweenOf("value", () => new(Value), value => Value = value.X, new(to), duration).Eased(Ease.Linear);

    private protected override void DrawMoving(DrawList list, in DrawState state, string tint)
    {
        var inner = MeasuredSize - new Vector2(2 * Margin);
        if (FillLook == null || Share == 0 || inner.X <= 0 || inner.Y <= 0) return;
        if (fillFor != (FillLook, inner, tint))
        {
            fill = new(LookArt.Of([FillLook], inner, null, tint));
            fillFor = (FillLook, inner, tint);
        }
        var filled = state.Within(Box with { Right = DrawnEnd });
        list.Add(fill!, filled.MovedBy(Margin, Margin));
    }

    void WriteCaption()
    {
        if (Caption == BarCaption.None) return;
        Title = Caption switch
        {
            BarCaption.Percent => $"{MathF.Floor(Share * 100)}%",
            BarCaption.Fraction => $"{MathF.Round(Value)}/{MathF.Round(Max)}",
            _ => $"{MathF.Round(Value)}",
        };
    }
}

enum BarCaption { None, Value, Percent, Fraction }
