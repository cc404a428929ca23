using System.Collections;
using Lampshore.Engine.Figures;
using SkiaSharp;

namespace Lampshore.Game;

// The colours of the figure: glints, grey, the preview's and the copy's paleness, a bomb's red and the flash of a hit.
public partial class Hero
{
    /// <summary>With <see cref="CopyLight"/>, the look of all that is only a likeness.</summary>
    internal const float CopyJitter = .02f;

    /// <summary>A preview's opacity, the most that it pulses to, and its change in a second.</summary>
    const float PreviewAlpha = 128 / 255f, BrightestPreview = 170 / 255f, PreviewPulse = 150 / 255f;

    const float FlashStrength = .6f, FlashSeconds = .12f;

    static readonly SKColorF White = SKColors.White;

    internal static readonly SKColorF CopyLight = new SKColor(0, 119, 255, 48), Unstoppable = new(1, .92f, .016f);

    /// <summary>Multiplies the figure; it reddens as a martyr nears its end.</summary>
    SKColorF currentSkeletonColor = White;

    SKColorF glintColor = White;
    float glint, flash;
    float? previewAlpha;
    bool isGray;
    Sequence? heroGlintEffectSequence, alphaGlintSequence;

    /// <summary>A unit that cannot be stunned glints yellow.</summary>
    public void RefreshMatColor()
    {
        if (!attribute.immuneControl) StopHeroGlintEffect();
        else if (heroGlintEffectSequence is not { IsRunning: true }) StartGlint(Unstoppable, .05f, .3f, speed: .25f);
        ApplyTint();
    }

    /// <summary>The glint of the unit that the player is pointing at.</summary>
    public void StartHeroGlintEffect()
    {
        if (heroGlintEffectSequence is { IsRunning: true }) return;
        ToGray(0);
        StartGlint(White, 0, .6f, speed: 1);
    }

    public void StopHeroGlintEffect()
    {
        heroGlintEffectSequence?.Stop();
        heroGlintEffectSequence = null;
        glint = 0;
        ApplyTint();
    }

    /// <summary>Grey and still; one that is cheering finishes that first.</summary>
    /// <param name="state">0 ends it. The status bar tells 1, of the own half, from 2, of enemies and of a skill's pause.</param>
    public void ToGray(int state)
    {
        isGray = state != 0;
        status?.SetGray(state);
        if (!isGray) Thaw();
        else if (currentanim == Victory) skeleton.Current.Completed += FreezeSoonIfGray;
        else if (HasHp) skeleton.Speed = 0;
        ApplyTint();
    }

    /// <summary>Pale and still, as a preview.</summary>
    /// <param name="playanim">It pulses.</param>
    public void ToAlpha(bool b, bool playanim = false)
    {
        alphaGlintSequence?.Stop();
        previewAlpha = b ? PreviewAlpha : null;
        if (b) skeleton.Speed = 0;
        else Thaw();
        if (b && playanim) alphaGlintSequence = StartSequence(AlphaGlint());
        ApplyTint();
    }

    IEnumerator AlphaGlint() => Pulse(PreviewAlpha, PreviewAlpha, BrightestPreview, PreviewPulse, now =>
    {
        previewAlpha = now;
        ApplyTint();
    });

    void WillBoomEffect()
    {
        if (IsMartyr) Redden(paleness: Math.Min(2 * attribute.GetHpPercent(), 1));
    }

    void Redden(float paleness)
    {
        currentSkeletonColor = new(1, paleness, paleness);
        ApplyTint();
    }

    void Flash()
    {
        flash = FlashStrength;
        ApplyTint();
    }

    void FadeFlash()
    {
        if (flash <= 0) return;
        flash = Math.Max(flash - FlashStrength / FlashSeconds * Time.RealDelta, 0);
        ApplyTint();
    }

    void Thaw()
    {
        skeleton.Speed = 1;
        RefreshMatColor();
    }

    void FreezeSoonIfGray() => Later(Wait.Seconds(TrackEntry.DefaultMixTime), () =>
    {
        if (isGray && HasHp) skeleton.Speed = 0;
    });

    void ResetLooks()
    {
        isGray = false;
        previewAlpha = null;
        flash = 0;
        StopHeroGlintEffect();
    }

    void StartGlint(SKColorF color, float least, float most, float speed)
    {
        glintColor = color;
        heroGlintEffectSequence = StartSequence(Pulse(0, least, most, 2 * speed, now =>
        {
            glint = now;
            ApplyTint();
        }));
    }

    internal static IEnumerator Pulse(float value, float least, float most, float perSecond, Action<float> set)
    {
        for (bool rising = true; ; rising = rising ? value < most : value <= least)
        {
            value = Math.Clamp(value + (rising ? perSecond : -perSecond) * Time.StepLength, 0, 1);
            set(value);
            yield return Wait.FixedStep;
        }
    }

    void ApplyTint()
    {
        bool ghostly = isMirror && !isGray && previewAlpha == null;
        skeleton.Jitter = isMirror ? CopyJitter : 0;
        skeleton.Tint = new()
        {
            Ghost = ghostly,
            Color = ghostly ? CopyLight : currentSkeletonColor.WithAlpha(previewAlpha ?? 1),
            GrayPhase = isGray ? 1 : 0,
            FillColor = flash > glint ? White : glintColor,
            FillPhase = Math.Max(flash, glint),
        };
    }
}
