using System.Numerics;
using Lampshore.Engine.Effects;
using SkiaSharp;

namespace Lampshore.Game;

/// <summary>
/// All that stands around a battle: backdrop, plate, the two signs, lamps and weather. A match has one, and moves its object to
/// the origin of the field that is shown. In a mirrored view it stays as it is, so the own colour is always on the left.
/// </summary>
public sealed class Scenery : Component
{
    /// <summary>Backdrops: for every fight without a ground of its own, for the tower, for ranked matches and the story's duel.</summary>
    public const string Dusk = "dusk", Tower = "tower", Festival = "festival";

    /// <summary>The adventure's regions: each has a backdrop and an ambience of that name.</summary>
    public static readonly IReadOnlyList<string> Regions = ["meadow", "moss", "market", "mine", "harbour"];

    /// <summary>Sorting orders, all below those of units and of the effects under their feet.</summary>
    public const int GroundOrder = -30, LightOrder = -20, CellOrder = -10;

    const float DimmingSeconds = .2f;

    static readonly SKColor night = new(112, 116, 158);

    /// <summary>The middle of the own sign's face, in the backdrop's pixels.</summary>
    static readonly Vector2 signPlace = new(492, 192);

    readonly List<Effect> lights = [], fightLights = [], signs = [];
    Backdrop? backdrop;
    Plate? plate;
    SceneObject front;
    float dimness, plateDimness;

    /// <summary>A loading screen should stay up until then: the ground is still black.</summary>
    public bool IsAwaited => backdrop is { IsAwaited: true };

    /// <summary>At the middle of each sign's face, where the number of heroes goes.</summary>
    public SceneObject OwnSign { get; private set; }
    public SceneObject RivalSign { get; private set; }

    /// <summary>The card offer is open: night falls on all but the plate.</summary>
    public bool Dimmed { get; set; }

    /// <summary>A skill has paused the fight: night falls on the plate too.</summary>
    public bool Dark { get; set; }

    /// <summary>The weather that belongs to the fight is on.</summary>
    public bool Fighting
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var light in fightLights)
            {
                if (value) light.Restart();
                else light.StopEmission();
                light.Enabled = true;
            }
        }
    }

    /// <summary>The signs have room for a number; otherwise they show crossed swords.</summary>
    public bool SignsShowCount
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            RaiseSigns();
        }
    }

    /// <summary>The backdrop of an adventure region, counted from 1.</summary>
    public static string OfRegion(int region) => Regions.ElementAtOrDefault(region - 1) ?? Dusk;

    /// <summary>Makes the object "common_scene" at the first field. Without its backdrop the ground stays black.</summary>
    public static Scenery Create(string backdrop, SceneObject? parent = null)
    {
        var scenery = new SceneObject("common_scene", parent) { Position = BoardLayout.FieldOrigin(1) }.Add<Scenery>();
        scenery.Build(backdrop);
        return scenery;
    }

    protected override void LateUpdate()
    {
        front.LocalScale = new(Camera.Main.Mirrored ? -1 : 1, 1, 1);
        if (backdrop == null) return;

        backdrop.Light = Dim(ref dimness, Dimmed || Dark);
        backdrop.FloorLight = Dim(ref plateDimness, Dark);
        foreach (var light in lights) light.Color = backdrop.Light;
        foreach (var sign in signs) sign.Color = backdrop.FloorLight;
    }

    static SKColor Dim(ref float share, bool on)
    {
        share = Math.Clamp(share + (on ? Time.RealDelta : -Time.RealDelta) / DimmingSeconds, 0, 1);
        return share == 0 ? SKColors.White : Engine.Art.Tone.Mix(SKColors.White, night, share);
    }

    void Build(string name)
    {
        front = new SceneObject("bg", Owner);
        OwnSign = new SceneObject("flags", front) { LocalPosition = Backdrop.PlaceOf(signPlace) };
        RivalSign = new SceneObject("flagr", front) { LocalPosition = Backdrop.PlaceOf(signPlace with { X = Screen.Width - signPlace.X }) };

        backdrop = Backdrop.Create(name, Owner);
        if (backdrop == null) return;
        backdrop.SortingOrder = GroundOrder;
        backdrop.Art.ReadAll("plate", line => plate = new(backdrop.Art, line));
        backdrop.Art.ReadAll("light", line => AddLight(line, onlyInFight: false));
        backdrop.Art.ReadAll("fight", line => AddLight(line, onlyInFight: true));
        if (plate != null) backdrop.SetFloor(Plate.Plane, Plate.Bounds, Plate.Solid, plate.Paint);
        RaiseSigns();
    }

    /// <summary>"light EFFECT x,y [SCALE]".</summary>
    void AddLight(DataLine line, bool onlyInFight)
    {
        var place = Backdrop.PlaceOf(line.Point(line.Word(1)));
        float scale = line.Number(line.Word(2, "1"));
        if (InPixels(line.Word(0), front, scale) is not { } light) return;
        light.Owner.LocalPosition = place;
        light.Enabled = !onlyInFight;
        lights.Add(light);
        if (onlyInFight) fightLights.Add(light);
    }

    void RaiseSigns()
    {
        if (plate == null) return;
        signs.ForEach(sign => sign.Owner.Destroy());
        signs.Clear();
        foreach (var (place, color) in new[] { (OwnSign, Plate.Own), (RivalSign, Plate.Rival) })
        {
            if (InPixels(SignsShowCount ? "scene/flag" : "scene/flag2", place, 1, color) is not { } sign) continue;
            sign.RealTime = true;
            signs.Add(sign);
        }
    }

    /// <summary>An effect that was written for the screen, at the size of the backdrop's pixels.</summary>
    static Effect? InPixels(string address, SceneObject parent, float scale, SKColor? tint = null)
    {
        if (Effect.Create(address, parent, tint) is not { } effect) return null;
        effect.Owner.LocalScale *= scale / Backdrop.Home.PixelsPerUnit(Vector3.Zero);
        effect.SortingOrder = LightOrder;
        effect.DestroysItself = false;
        return effect;
    }
}
