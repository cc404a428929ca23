using System.Numerics;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>A magic card on a "Lib/MagicCard", or on whatever has its children, and the light in which it comes and goes.</summary>
public sealed class MagicCardItem
{
    /// <summary>The light loses so much of its whiteness in a second. One that brings a card goes before it has lost all.</summary>
    const float FadeRate = 1.5f, AppearedAt = .2f;

    const float Zoom = 100;
    const string Glow = "txA3", Shrink = "txA2";

    /// <summary>The card around which the light has its natural size.</summary>
    static readonly Vector2 lightSize = new(244, 334);

    public readonly UiComponent button;
    public readonly MagicCard magicCard;
    public readonly TVBtnG? tvBtnG;

    /// <summary>It has appeared; somebody has taken it in a draft.</summary>
    public bool finishshow, selectfinish;

    readonly UiGraph eye, light;

    /// <param name="selectType">Chooses the amount that the text names, unless the card is a boss's.</param>
    public MagicCardItem(UiComponent button, MagicCard magicCard, MagicCardSelectType selectType, bool isBoss, Action? onClick = null,
        bool needtvbtng = true)
    {
        this.button = button;
        this.magicCard = magicCard;
        button.Title = magicCard.name;
        button.Child("icon").Icon = magicCard.GetIcon();
        button.Text("effect").SetVar("effect", magicCard.GetAttributeDes(isBoss, selectType));
        button.Controller("boss").IsOn = isBoss;
        button.Controller("quality").Index = (int)magicCard.quality - 1;
        button.Controller("useType").Index = (int)magicCard.useType - 1;
        button.ClearClicks();
        if (onClick != null) button.OnClick(onClick);
        if (needtvbtng) tvBtnG = UIManager.AddTvBtnG(button);

        eye = button.Graph("fx");
        light = button.Graph("light");
        light.Host(null);
        ShowFace(true);
    }

    /// <summary>On the UI root.</summary>
    public Vector2 Center => button.RootCenter;

    public void Appear(Action? complete = null)
    {
        DisposeFxEye();
        Audio.PlaySound("ui/SE_UI_CARD_FIELD");
        AlphaCard(AppearedAt, strength: phase => phase, () =>
        {
            finishshow = true;
            light.Host(null);
            ShowFace(true);
            complete?.Invoke();
        });
    }

    public void Disappear(Action? complete = null) => button.Transition("disappear").Play(() =>
    {
        button.Visible = false;
        complete?.Invoke();
    });

    /// <summary>The light of a card that goes, while the card stays.</summary>
    public void FakeDisappear(Action? complete) => AlphaCard(0, strength: phase => 1 - phase, complete);

    public void DisappearMidEvent(Action? midEvent) => button.Transition("disappear").OnLabel("event", midEvent).Play();

    /// <summary>It turns into a card of light, which shrinks to nothing.</summary>
    public void UseOver(Action? onComplete) => FakeDisappear(() =>
    {
        ShowFace(false);
        var shrinking = light.Figure?.Play(Shrink);
        button.GetOrAdd<MonoComponent>().RunDelayedReal(shrinking?.Animation.Length ?? 0, () =>
        {
            light.Host(null);
            onComplete?.Invoke();
        });
    });

    /// <summary>It is taken, and bursts.</summary>
    public void Choose(Action? onComplete) => FakeDisappear(() =>
    {
        ShowFace(false);
        light.Sparkle("2D_PickItem_02", Zoom);
        onComplete?.Invoke();
    });

    public void DisposeFxEye() => eye.Host(null);

    /// <summary>The light stays when the card has gone, so the two are hidden apart.</summary>
    void ShowFace(bool shown)
    {
        button.Controller("gone").IsOn = !shown;
        eye.Host(shown ? UIManager.InitFx($"eye{(int)magicCard.quality}", new(Zoom), ignoreTimeScale: true) : null);
    }

    /// <summary>Lights the card, in a white that turns to gold.</summary>
    /// <param name="strength">The light's opacity at each degree of whiteness.</param>
    void AlphaCard(float endtarget, Func<float, float> strength, Action? overact)
    {
        var figure = GameManager.InitUISkeleton("newcard", Glow, Zoom);
        figure.Clock = FigureClock.Real;
        figure.Owner.LocalScale = new(button.Size / lightSize * Zoom, Zoom);
        light.Host(figure.Owner);
        Tween.KillAll(light);
        Shine(1);
        light.TweenNumber(1, endtarget, (1 - endtarget) / FadeRate, Shine).Eased(Ease.Linear).OnComplete(overact);

        void Shine(float phase)
        {
            figure.Tint = new() { FillPhase = phase };
            light.Alpha = strength(phase);
        }
    }
}
