using System.Collections;
using SkiaSharp;

namespace Lampshore.Game;

/// <summary>The colours of a figure: glints, grey, the preview's and the copy's paleness, a bomb's red and the flash of a hit.</summary>
sealed class FigureTint(Hero unit)
{
    /// <summary>With <see cref="CopyLight"/>, the look of all that is only a likeness.</summary>
    public const float CopyJitter = .02f;

    /// <summary>A preview's opacity, the most that it pulses to, and its change in a second.</summary>
    const float PreviewAlpha = 128 / 255f, BrightestPreview = 170 / 255f, PreviewPulse = 150 / 255f;

    const float FlashStrength = .6f, FlashSeconds = .12f;

    public static readonly SKColorF CopyLight = new SKColor(0, 119, 255, 48), White = SKColors.White;

    /// <summary>Multiplies the figure; it reddens as a martyr nears its end.</summary>
    SKColorF color = White;

    SKColorF glintColor = White;
    float glint, flash;
    float? previewAlpha;
    bool isGray;
    Sequence? glinting, pulsing;

    public bool IsGray
    {
        get => isGray;
        set
        {
            isGray = value;
            Apply();
        }
    }

    public bool IsGlinting => glinting is { IsRunning: true };

    /// <summary>Pale, as a preview.</summary>
    public void SetPreview(bool pale, bool pulses)
    {
        pulsing?.Stop();
        previewAlpha = pale ? PreviewAlpha : null;
        if (pale && pulses) pulsing = unit.StartSequence(Pulse(PreviewAlpha, PreviewAlpha, BrightestPreview, PreviewPulse, now =>
        {
            previewAlpha = now;
            Apply();
        }));
        Apply();
    }

    /// <param name="paleness">0 for red, 1 for the figure's own colours.</param>
    public void Redden(float paleness)
    {
        color = new(1, paleness, paleness);
        Apply();
    }

    public void Flash()
    {
        flash = FlashStrength;
        Apply();
    }

    public void FadeFlash()
    {
        if (flash <= 0) return;
        flash = Math.Max(flash - FlashStrength / FlashSeconds * Time.RealDelta, 0);
        Apply();
    }

    public void StartGlint(SKColorF color, float least, float most, float speed)
    {
        glintColor = color;
        glinting = unit.StartSequence(Pulse(0, least, most, 2 * speed, now =>
        {
            glint = now;
            Apply();
        }));
    }

    public void StopGlint()
    {
        glinting?.Stop();
        glinting = null;
        glint = 0;
        Apply();
    }

    public void Reset()
    {
        isGray = false;
        previewAlpha = null;
        flash = 0;
        StopGlint();
    }

    /// <summary>Rises and falls for ever.</summary>
    public static IEnumerator Pulse(float value, float least, float most, float perSecond, Action<float> set)
    {
        for (bool rising = true; ; rising = rising ? value < most : value <= least)
        {
            value = Math.Clamp(value + (rising ? perSecond : -perSecond) * Time.StepLength, 0, 1);
            set(value);
            yield return Wait.FixedStep;
        }
    }

    public void Apply()
    {
        bool ghostly = unit.isMirror && !isGray && previewAlpha == null;
        unit.skeleton.Jitter = unit.isMirror ? CopyJitter : 0;
        unit.skeleton.Tint = new()
        {
            Ghost = ghostly,
            Color = ghostly ? CopyLight : color.WithAlpha(previewAlpha ?? 1),
            GrayPhase = isGray ? 1 : 0,
            FillColor = flash > glint ? White : glintColor,
            FillPhase = Math.Max(flash, glint),
        };
    }
}
