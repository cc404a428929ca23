/*
 * Keeps what it is told in fields and lets Follow, run once a frame, decide what reaches the
 * screen. Follow borrows a pooled component through Take while the unit can be seen and hands it
 * back through Release as soon as it cannot. Looks that seldom change pass through Change, which
 * sets isStale so that ShowLooks writes them in the next visible frame; bars and position are
 * written in each visible frame. A seated unit hangs in its bench cell, any other in the panel's
 * collection.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Lampshore.Game;

/// <summary>
/// A unit's bars on the battle screen. Most units of a match are on fields that nobody looks at, so it keeps what it is told, and holds
/// a component only while it can be seen.
/// </summary>
public sealed class HeroStatusUI(Hero unit, BattlePanel panel) : StatusBar(unit)
{
    const string Address = "ui://c535x404vz515fwlz";
    const float Full = 100, TrailRate = 1.5f, SpendSeconds = .5f, PlateDrop = 14, BarLift = 8;

    static readonly Vector2 placeInCell = new(10, 20), feetInCell = new(46, 160);

    // They belong to the component.
    [AllowNull] UiProgressBar progressbar, spProgressBar;
    [AllowNull] UiObject trail, cdGraph, lvObject;
    /// <summary>
    /// The first three are percentages, so a share of .6 is kept as 60. The cooldown pair is in
    /// seconds: the whole length, and what is left of it.
    /// </summary>
    float hp = Full, bottomhp = Full, sp, cooldown, cooldownLeft;
    int star, gray;
    bool showsName = true, showsSp = true, isStale;
    Tween? spending;

    /// <summary>None while its unit is out of sight.</summary>
    public UiComponent? gcom { get; private set; }

    /// <summary>The cell of the bench that shows its unit.</summary>
    public ReadyHeroGrid? Seat
    {
        get;
        set
        {
            // The component's parent is chosen in Take, so a change of seat gives the old one up
            // and lets the next Follow take one under the right parent.
            field = value;
            Release();
        }
    }

    public bool IsDisposed { get; private set; }

    public override TeamType Side { get; set => Change(ref field, value); }

    public override bool InFight { get; set => Change(ref field, value); }

    public override void ShowName(bool show) => Change(ref showsName, show);

    public override void ShowSp(bool show) => Change(ref showsSp, show);

    public override void SetGray(int state) => Change(ref gray, state);

    public override void RefreshStar(int star) => Change(ref this.star, star);

    public override void RefreshHp(float share)
    {
        hp = share * Full;
        // A gain lifts the trail at once, so it never lies below the bar. A loss leaves it where
        // it was: from 100 to 60, hp is 60 and the trail starts its way down from 100.
        bottomhp = Math.Max(bottomhp, hp);
    }

    public override void SynBottomHp() => bottomhp = hp;

    public override void RefreshSp(float share, bool animated)
    {
        // A tween that still runs would go on writing its own values over the new one.
        spending?.Kill();
        if (animated && gcom != null) spending = Tween.To(sp, share * Full, SpendSeconds, value => sp = value).InRealTime();
        else sp = share * Full;
    }

    public override void ShowSkillCdEffect(float duration) => cooldown = cooldownLeft = duration;

    public override void Dispose()
    {
        base.Dispose();
        IsDisposed = true;
        spending?.Kill();
        Release();
    }

    /// <summary>Once a frame, after the units and the camera have moved.</summary>
    internal void Follow()
    {
        // The gap shrinks by the same factor per second at any frame rate: 40 points become about
        // 9 after one second. This and the cooldown run before the test for visibility, so a unit
        // that comes into view shows its present state.
        bottomhp = hp + (bottomhp - hp) * MathF.Exp(-TrailRate * Time.Delta);
        cooldownLeft = Math.Max(cooldownLeft - Time.Delta, 0);
        // The board is only asked about when there is no seat; a seated unit is shown wherever the
        // camera looks.
        if (!IsShown || !HasBars || Seat == null && !IsOnShownBoard())
        {
            Release();
            return;
        }
        if (gcom == null) Take();
        // Must precede ShowBars, which reads the visibility of the sp bar that is set here.
        if (isStale) ShowLooks(gcom);
        ShowBars();
        Place(gcom);
    }

    bool IsOnShownBoard() =>
        Unit.field.IsCurrentOrMirror() && !Unit.field.readyherolist.Contains(Unit) && BattlePanel.IsInView(Unit.Position);

    void Change<T>(ref T value, T to)
    {
        value = to;
        isStale = true;
    }

    [MemberNotNull(nameof(gcom))]
    void Take()
    {
        // A seated unit's component becomes a child of the cell, so its place is later given in
        // the cell's own coordinates.
        gcom = (Seat?.gcom ?? panel.heroStatusCollection).AddChild(panel.Pool.Take(Address));
        progressbar = gcom.Progress("hp");
        spProgressBar = gcom.Progress("sp");
        trail = gcom.Child("bar2");
        cdGraph = gcom.Child("cd");
        lvObject = gcom.Child("n50");
        // A component from the pool may still carry the looks of another unit, so all of them are
        // written anew.
        isStale = true;
    }

    void Release()
    {
        // Follow comes here in every hidden frame, mostly with nothing held. Clearing the field is
        // what makes the next visible frame take a component again.
        if (gcom.Exists()) panel.Pool.Return(gcom);
        gcom = null;
    }

    void ShowLooks(UiComponent gcom)
    {
        isStale = false;
        gcom.Title = Unit.heroinfo.name;
        gcom.Text("lv").Text = gcom.Text("level").Text = $"{Unit.lv}";
        gcom.Controller("c1").IsOn = InFight;
        gcom.Controller("c2").IsOn = Side == TeamType.RIVAL;
        // The enum's numbers begin one above the controller's pages, here and for the vocation.
        gcom.Controller("c3").Index = (int)Unit.heroinfo.quality - 1;
        gcom.Controller("gray").IsOn = gray != 0;
        gcom.Controller("star").Index = star;
        gcom.Controller("ready").IsOn = Seat != null;
        gcom.Controller("vocation").Index = (int)Unit.heroinfo.vocation - 1;
        gcom.Child("n42").Visible = showsName && Seat != null;
        spProgressBar.Visible = showsSp && Unit.currentskill?.usetype == UseType.ACTIVE;
    }

    void ShowBars()
    {
        progressbar.Value = hp;
        trail.FillAmount = MathF.Round(bottomhp) / Full;
        spProgressBar.Value = sp;
        spProgressBar.Grayed = spending is { IsRunning: true };
        cdGraph.Visible = cooldownLeft > 0 && spProgressBar.Visible;
        // Grows from 0 to 1: with 2 of 8 seconds left it is .75. The length cannot be zero here,
        // because something of it is still left.
        if (cdGraph.Visible) cdGraph.ScaleXY = new(1 - cooldownLeft / cooldown, 1);
    }

    void Place(UiComponent gcom)
    {
        if (Seat != null)
        {
            gcom.XY = placeInCell;
            lvObject.Center = feetInCell;
            return;
        }
        gcom.Center = panel.heroStatusCollection.FromWorld(Unit.heroBone.GetHpPosition()) - new Vector2(0, BarLift);
        // Measured in the component's own coordinates, so the component has to be in its new place
        // first.
        lvObject.Center = gcom.FromWorld(Unit.skeleton.Owner.Position) + new Vector2(0, PlateDrop);
    }
}
