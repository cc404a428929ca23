using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

// Which images it is made of. Children that nobody can reach (no name, no pages, no transitions) are decoration: neighbours among them
// are melted into one image, together with their parent's own looks. All others are drawn by themselves, so that a text that changes
// costs only its own image.
public abstract partial class UiObject
{
    /// <summary>Neighbours are melted unless their common image would be so much larger than the two apart.</summary>
    const float MostWaste = 1.25f;

    /// <summary>From this many pixels on, a shared ground or a plain colour is worth more by itself than melted.</summary>
    const float LargeArea = Screen.Width * Screen.Height / 4f;

    List<PlanEntry> plan = [];
    Patch? back;
    string? plannedTint;
    bool isMelted;

    /// <summary>A child that draws itself, or an image of decoration.</summary>
    readonly record struct PlanEntry(UiObject? Child, Patch? Patch = null, PlacedArt Placed = default);

    internal IReadOnlyList<Look> Looks { get; set => Repaint(ref field, value); } = [];

    /// <summary>The layers written inside its element; they lie on its other looks.</summary>
    internal Look? OwnLook { get; set; }

    internal string? Shape { get; set => Repaint(ref field, value); }

    /// <summary>When above 0 its looks are painted once, with corners this large, and stretched in nine parts to every size.</summary>
    internal float NineCorner { get; set => Repaint(ref field, value); }

    /// <summary>Shared motions move this one of a component's children.</summary>
    internal bool IsBody { get; set; }

    /// <summary>Does it look the same for as long as nobody changes it?</summary>
    private protected virtual bool IsStatic => true;

    /// <summary>Can nobody reach what it holds without knowing its name?</summary>
    private protected virtual bool HidesMembers => true;

    /// <summary>It shows where the focus is, which must be seen on what is greyed, too.</summary>
    bool IsCursor => Wears("cursor");

    private protected Vector2 NineSize => Vector2.Min(size, new(2 * NineCorner + 2));

    /// <summary>Beyond a screen's edge nothing of its ground needs painting.</summary>
    SKRect? Edge => size.X >= Screen.Width && size.Y >= Screen.Height ? Box : null;

    /// <summary>It and all that it holds as one artwork, as it is now.</summary>
    internal Artwork? Flatten(string tint = Ink.UsualTint)
    {
        EnsureLayout();
        tint = TintUnder(tint);
        List<PlacedArt> parts = OwnArt(tint, size) is { } own ? [new(own, SKMatrix.Identity)] : [];
        foreach (var member in DrawOrder)
        {
            member.isMelted = true;
            if (member.Melt(tint) is { } part) parts.Add(part);
        }
        return GroupArt.Of(parts, Edge);
    }

    /// <summary>Has it a look of that name, or of a kind of it, such as "shade.deep"?</summary>
    bool Wears(string look) => Looks.Any(worn => worn.Name?.Split('.')[0] == look);

    private protected void InvalidateArt()
    {
        plannedTint = null;
        InvalidateMelted();
    }

    /// <summary>What it shows beyond its looks: its text, its picture.</summary>
    private protected virtual Artwork? Content(string tint) => null;

    void InvalidateMelted()
    {
        if (isMelted) UiParent?.InvalidateArt();
    }

    string TintUnder(string outer) => Tint is null or Ink.TintWord ? outer : Tint;

    bool CanMelt(bool isOutOfReach) =>
        (isOutOfReach || Name == "" && Origin != null) && IsStatic && !IsBody && !Authored.HasPages && !NeedsSheet && !Clips
        && FillAmount == 1 && NineCorner == 0 && Shade == SKColors.White
        && Array.TrueForAll(Members, member => member.CanMelt(isOutOfReach || HidesMembers));

    PlacedArt? Melt(string tint) => Visible && Alpha > 0 && Flatten(tint) is { } art ? new(art, Matrix, Alpha, Grayed) : null;

    Artwork? OwnArt(string tint, Vector2 looksSize)
    {
        IReadOnlyList<Look> all = OwnLook == null ? Looks : [.. Looks, OwnLook];
        var looks = all.Count > 0 && looksSize.X > 0 && looksSize.Y > 0 ? LookArt.Of(all, looksSize, Shape, tint) : null;
        var content = Content(tint);
        return looks == null || content == null
            ? looks ?? content
            : GroupArt.Of([new(looks, SKMatrix.Identity), new(content, SKMatrix.Identity)]);
    }

    void MakePlan(string tint)
    {
        var before = plan;
        plan = [];
        plannedTint = tint;
        var run = new List<PlacedArt>();
        var own = OwnArt(tint, NineCorner > 0 ? NineSize : size);
        if (own == null || Members.Length > 0 && IsStatic && !Clips && NineCorner == 0)
        {
            back = null;
            if (own != null) Add(new(own, SKMatrix.Identity), standsAlone: false);
        }
        else
        {
            (back ??= new(own)).Art = own;
        }

        foreach (var member in DrawOrder)
        {
            member.isMelted = this is not UiComponent { Scrolls: true } && member.CanMelt(isOutOfReach: false);
            if (member.isMelted)
            {
                if (member.Melt(tint) is { } part) Add(part, standsAlone: member is UiComponent { Address: not null });
                continue;
            }
            EndRun();
            plan.Add(new(member));
        }
        EndRun();

        void Add(PlacedArt part, bool standsAlone)
        {
            standsAlone = (standsAlone || part.Art.PlainColor != null) && part.Bounds.Area() >= LargeArea;
            if (standsAlone || !Suits(run, part)) EndRun();
            run.Add(part);
            if (standsAlone) EndRun();
        }

        void EndRun()
        {
            if (run.Count == 0) return;
            var placed = run is [var only] && Edge?.Contains(only.Bounds) != false ? only : new(GroupArt.Of(run, Edge)!, SKMatrix.Identity);
            var patch = before.Find(entry => placed.Art.Equals(entry.Patch?.Art) && entry.Placed.Matrix == placed.Matrix).Patch;
            plan.Add(new(null, patch ?? new(placed.Art), placed));
            run.Clear();
        }
    }

    bool Suits(List<PlacedArt> run, PlacedArt next)
    {
        if (run.Count == 0) return true;
        SKRect all = run.Select(part => part.Bounds).Aggregate(SKRect.Union), more = next.Bounds;
        if (Edge is { } edge)
        {
            all = SKRect.Intersect(all, edge);
            more = SKRect.Intersect(more, edge);
        }
        return all.With(more).Area() <= (all.Area() + more.Area()) * MostWaste;
    }
}
