namespace Lampshore.Engine.Figures;

/// <summary>Which time moves a figure.</summary>
public enum FigureClock
{
    /// <summary>It stands still in a pause and hurries with the match.</summary>
    Game,

    Real,

    /// <summary>Game time, but real time while the game is paused: for those who speak in a pause.</summary>
    RealInPause,
}

/// <summary>
/// An animated skeleton: a hero, a chest, a button's ornament (docs/figures.md). Time passing only moves its clocks and fires its
/// events, whether or not anybody looks; a pose is made when it is drawn or a bone is asked for, and nothing that rules can read
/// depends on drawing. Its feet are at its object's origin, and it faces right.
/// </summary>
public sealed partial class Figure : Renderer
{
    Outfit outfit = Skeleton.Empty.Outfit(Skeleton.Empty.Skins[0]);

    public Skeleton Skeleton => outfit.Skeleton;

    public string Skin => outfit.Skin.Name;

    /// <summary>Faces left.</summary>
    public bool FlipX { get; set; }

    /// <summary>
    /// A new object of that name with the figure on it, in its first skin and its rest pose. A figure that is missing or damaged is
    /// logged and stays empty.
    /// </summary>
    /// <param name="name">"hero/101", "monster/1001", "commander/1", "chest", "npc/npc01", "ui/NAME".</param>
    public static Figure Create(string name, SceneObject? parent = null)
    {
        var figure = new SceneObject(name, parent).Add<Figure>();
        figure.SetSkeleton(name);
        return figure;
    }

    public static bool IsDefined(string name) => FigureLibrary.Shared.Has(name);

    /// <summary>
    /// Becomes another figure in its first skin. What it played and the handlers of <see cref="Event"/> go with the old one.
    /// </summary>
    public void SetSkeleton(string name)
    {
        var skeleton = FigureLibrary.Shared.LoadOrEmpty(name);
        Event = null;
        ClearTracks();
        outfit = OutfitOf(skeleton, skeleton.Skins[0]) ?? Skeleton.Empty.Outfit(Skeleton.Empty.Skins[0]);
    }

    public bool HasSkin(string name) => Skeleton.HasSkin(name);

    /// <summary>A skin that it lacks is logged once and changes nothing.</summary>
    public void SetSkin(string name)
    {
        if (HasSkin(name)) outfit = OutfitOf(Skeleton, name) ?? outfit;
        else ReportMissing("skin", name);
    }

    /// <summary>A second figure at the same point of the same animations, with this one's looks and local place but no handlers.</summary>
    public Figure Copy(SceneObject? parent = null)
    {
        var thing = new SceneObject(Owner.Name, parent)
        {
            LocalPosition = Owner.LocalPosition, LocalRotation = Owner.LocalRotation, LocalScale = Owner.LocalScale,
        };
        var copy = thing.Add(new Figure
        {
            outfit = outfit, FlipX = FlipX, Speed = Speed, Clock = Clock, SortingOrder = SortingOrder, Layer = Layer,
            Tint = Tint, Jitter = Jitter, HasShadow = HasShadow,
        });
        for (int i = 0; i < tracks.Length; i++) copy.tracks[i].CopyFrom(tracks[i]);
        return copy;
    }

    static Outfit? OutfitOf(Skeleton skeleton, string skin)
    {
        try
        {
            return skeleton.Outfit(skin);
        }
        catch (ContentException fault)
        {
            Log.Once(LogLevel.Error, $"Figure '{skeleton.Name}' cannot wear skin '{skin}'. {fault.Message}");
            return null;
        }
    }

    /// <summary>Of an empty figure, all has been said when it was made.</summary>
    void ReportMissing(string kind, string name)
    {
        if (Skeleton != Skeleton.Empty) Log.Once(Log.MissingContent, $"{Skeleton.Place}: figure '{Skeleton.Name}' has no {kind} '{name}'");
    }
}
