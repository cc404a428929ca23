using Lampshore.Engine.Figures;
using SkiaSharp;

namespace Lampshore.Game;

// How the figure shows what is going on with the unit: it glints, turns grey or pale and stands still, or reddens.
public partial class Hero
{
    internal static readonly SKColorF Unstoppable = new(1, .92f, .016f);

    readonly FigureTint tint;

    public Hero() => tint = new(this);

    /// <summary>A unit that cannot be stunned glints yellow.</summary>
    public void RefreshMatColor()
    {
        if (!attribute.immuneControl) tint.StopGlint();
        else if (!tint.IsGlinting) tint.StartGlint(Unstoppable, .05f, .3f, speed: .25f);
        tint.Apply();
    }

    /// <summary>The glint of the unit that the player is pointing at.</summary>
    public void StartHeroGlintEffect()
    {
        if (tint.IsGlinting) return;
        ToGray(0);
        tint.StartGlint(FigureTint.White, 0, .6f, speed: 1);
    }

    public void StopHeroGlintEffect() => tint.StopGlint();

    /// <summary>Grey and still; one that is cheering finishes that first.</summary>
    /// <param name="state">0 ends it. The status bar tells 1, of the own half, from 2, of enemies and of a skill's pause.</param>
    public void ToGray(int state)
    {
        tint.IsGray = state != 0;
        status.SetGray(state);
        if (!tint.IsGray) Thaw();
        else if (skeleton.Current is { } cheer && currentanim == Victory) cheer.Completed += FreezeSoonIfGray;
        else if (HasHp) skeleton.Speed = 0;
    }

    /// <summary>Pale and still, as a preview.</summary>
    /// <param name="playanim">It pulses.</param>
    public void ToAlpha(bool b, bool playanim = false)
    {
        tint.SetPreview(b, pulses: playanim);
        if (b) skeleton.Speed = 0;
        else Thaw();
    }

    void WillBoomEffect()
    {
        if (IsMartyr) tint.Redden(paleness: Math.Min(2 * attribute.GetHpPercent(), 1));
    }

    void Thaw()
    {
        skeleton.Speed = 1;
        RefreshMatColor();
    }

    void FreezeSoonIfGray() => Later(Wait.Seconds(TrackEntry.DefaultMixTime), () =>
    {
        if (tint.IsGray && HasHp) skeleton.Speed = 0;
    });
}
