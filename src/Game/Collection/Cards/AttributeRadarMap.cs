using SkiaSharp;

namespace Lampshore.Game;

/// <summary>A hero's profile on a "Card/Radar", and a second one that can grow out of it.</summary>
public sealed class AttributeRadarMap(UiComponent component)
{
    /// <summary>The rotation at which the first axis points up.</summary>
    public const float Upright = -90;

    const float GrowSeconds = .5f;

    static readonly SKColor
        FirstCenterColor = new(135, 215, 255, 200), FirstLineColor = new(125, 245, 255, 0), FirstFillColor = new(30, 130, 255, 100),
        SecondCenterColor = new(102, 255, 0, 80), SecondLineColor = new(0, 250, 30, 180), SecondFillColor = new(102, 255, 0, 250);

    readonly UiGraph firstRadarMapGraph = component.Graph("FirstRadialGraph"), secondRadarMapGraph = component.Graph("SecondRadialGraph");

    float[] firstValues = [];
    float[]? secondValues;
    float rotation;

    /// <summary>Draws the first profile only.</summary>
    public void SetAttribute(float[] firstValues, float[]? secondValues = null, float rotation = Upright)
    {
        this.firstValues = firstValues;
        this.secondValues = secondValues;
        this.rotation = rotation;
        firstRadarMapGraph.DrawPolygon(firstValues, rotation, FirstFillColor, FirstCenterColor, FirstLineColor, lineWidth: 2);
    }

    /// <param name="duration">Above 0 it grows, always in the same time.</param>
    public void ShowSecondRadarMap(float duration = GrowSeconds)
    {
        if (secondValues is not [_, ..] goal) return;
        Tween.KillAll(secondRadarMapGraph);
        Draw(duration > 0 ? 0 : 1);
        if (duration > 0) secondRadarMapGraph.TweenNumber(0, 1, GrowSeconds, Draw).Eased(Ease.Linear);

        void Draw(float time)
        {
            float share = time * time * (3 - 2 * time);
            var reaches = firstValues.Zip(goal, (from, to) => float.Lerp(from, to, share));
            secondRadarMapGraph.DrawPolygon(reaches, rotation, SecondFillColor, SecondCenterColor, SecondLineColor, lineWidth: 3);
        }
    }
}
