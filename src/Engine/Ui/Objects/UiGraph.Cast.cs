using Lampshore.Engine.Effects;
using Lampshore.Engine.Figures;

namespace Lampshore.Engine.Ui;

/// <summary>The figure or effect that a layout stands in a graph.</summary>
sealed record Cast(string Figure = "", string Effect = "", string Skin = "",
    string Animation = "idle", float Zoom = Renderer.UnitsPerSceneUnit);

// What layouts stand in a graph. It moves in real time, like all of the UI.
public sealed partial class UiGraph
{
    /// <summary>The hosted figure, if that is what it hosts.</summary>
    public Figure? Figure => Hosted?.Get<Figure>();

    internal Cast Cast
    {
        get;
        set
        {
            if (value.Figure != "" && !Figure.IsDefined(value.Figure)) throw new FormatException($"there is no figure '{value.Figure}'");
            if (value.Effect != "" && !Effect.Exists(value.Effect)) throw new FormatException($"there is no effect '{value.Effect}'");
            var before = field;
            field = value;
            if (before.Figure != value.Figure || before.Effect != value.Effect) Host(Summon(value));
            if (value.Figure != "" || value.Effect != "") Dress(value);
        }
    } = new();

    static SceneObject? Summon(Cast cast)
    {
        if (cast.Figure != "")
        {
            var figure = Figure.Create(cast.Figure);
            figure.Clock = FigureClock.Real;
            return figure.Owner;
        }
        var effect = cast.Effect != "" ? Effect.Create(cast.Effect) : null;
        effect?.RealTime = true;
        return effect?.Owner;
    }

    void Dress(Cast cast)
    {
        Hosted?.LocalScale = new(cast.Zoom);
        if (Figure is not { } figure) return;
        if (figure.HasSkin(cast.Skin)) figure.SetSkin(cast.Skin);
        if (figure.AnimationName != cast.Animation && figure.HasAnimation(cast.Animation)) figure.Play(cast.Animation, loop: true);
    }
}
