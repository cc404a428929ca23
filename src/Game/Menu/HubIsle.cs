using System.Numerics;
using Lampshore.Engine.Figures;
using SkiaSharp;

namespace Lampshore.Game;

/// <summary>The building on a large button: dark while it is locked, and lively while it has the focus.</summary>
sealed class HubIsle : Component
{
    const float Zoom = 100, LockedShade = .3f, GuestScale = .55f;
    const int GuestStars = 3, FallbackGuest = 702;

    Controller focus, locked;
    UiGraph stand, sparkle;
    bool isLively;

    public Figure Building { get; private set; }
    public Figure? Guest { get; private set; }

    /// <param name="layer">Where its moving parts go: whatever lay over them would have to be drawn anew for every picture.</param>
    public void Build(string figure, UiComponent layer)
    {
        var button = (UiComponent)Owner;
        focus = button.Controller("tvchoose");
        locked = button.Controller("lock");
        Building = GameManager.InitUISkeleton(figure, "idle1", Zoom);
        stand = button.Graph("di");
        sparkle = button.Graph("fx");
        stand.Host(Building.Owner);
        stand.MoveInto(layer);
        sparkle.MoveInto(layer);
    }

    public void ShowLock(bool isLocked) =>
        Building.Tint = Building.Tint with { FillColor = SKColors.Black, FillPhase = isLocked ? LockedShade : 0 };

    /// <summary>Some hero of the two best qualities stands on the building, and moves with it.</summary>
    public void ReceiveGuest()
    {
        if (Guest != null) return;
        var heroes = GameManager.localdata.GetHeroInfoList(all: true, hero => hero.quality > Quality.Blue);
        Guest = GameManager.InitHero(heroes.Count > 0 ? heroes[Random.Shared.Next(heroes.Count)].id : FallbackGuest, GuestStars);
        Guest.FlipX = true;
        Guest.Owner.SetParent(Building.Owner);
        Guest.Owner.LocalScale = new Vector3(GuestScale);
        if (Building.RootBone.Children.FirstOrDefault()?.Children.FirstOrDefault() is { } stand) Guest.Owner.Add(new BoneFollower(stand));
    }

    // Watched, not told by the button: one that acts on getting the focus would not follow the mouse.
    protected override void Update()
    {
        stand.ScaleXY = ((UiObject)Owner).ScaleXY;
        sparkle.Visible = focus.IsOn;
        if (isLively == (focus.IsOn && !locked.IsOn)) return;
        isLively = !isLively;
        Building.Play(isLively ? "idle2" : "idle1", loop: true);
        Guest?.Play(isLively ? "victory" : "idle", loop: true);
    }
}
