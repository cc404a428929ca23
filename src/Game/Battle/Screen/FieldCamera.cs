using System.Numerics;

namespace Lampshore.Game;

/// <summary>Where the camera stands over a field: while its participant prepares, or chooses cards, and in a fight.</summary>
public enum FieldView { Preparation, Centre, Offer, Fight }

/// <summary>The camera on its ways over the fields.</summary>
public sealed class FieldCamera
{
    /// <summary>How long it takes to go back from a close view.</summary>
    public const float ZoomSeconds = 2.5f;

    const float Depth = -6.8f, OfferShift = .74f;
    const float WideView = 55, OfferView = 48, CloseView = 40;
    const float MoveSeconds = 1, OfferZoomSeconds = 2, FollowRate = 10;

    Tween? move, zoom;

    static SceneObject Eye => Camera.Main.Owner;

    public void Place(BattleField field, FieldView view)
    {
        move?.Kill();
        Eye.Position = PlaceOver(field, view);
    }

    public void MoveTo(BattleField field, FieldView view)
    {
        move?.Kill();
        move = Eye.TweenPosition(PlaceOver(field, view), MoveSeconds);
    }

    /// <summary>Puts it into the view's column at once; its height and its ways stay.</summary>
    public void Align(BattleField field, FieldView view) => Eye.Position = Eye.Position with { X = PlaceOver(field, view).X };

    /// <summary>From the preparation's view to that of the card offer.</summary>
    public void ComeClose(BattleField field)
    {
        Switch(field, FieldView.Preparation, FieldView.Offer);
        Zoom(OfferView, OfferZoomSeconds);
    }

    public void GoBack(BattleField field)
    {
        Switch(field, FieldView.Offer, FieldView.Preparation);
        Zoom(WideView, ZoomSeconds);
    }

    /// <summary>Comes close to one hero, whom it is then to <see cref="Follow"/> in every frame.</summary>
    public void SingleOut() => Zoom(CloseView, ZoomSeconds).InRealTime();

    public void Follow(Hero hero) =>
        Eye.Position = Vector3.Lerp(Eye.Position, hero.Owner.Position with { Z = Depth }, Time.RealDelta * FollowRate);

    public void LeaveHero(BattleField field)
    {
        Zoom(WideView, ZoomSeconds);
        MoveTo(field, FieldView.Centre);
    }

    public void Stop()
    {
        move?.Kill();
        zoom?.Kill(complete: true);
    }

    static Vector3 PlaceOver(BattleField field, FieldView view)
    {
        var (shift, height) = view switch
        {
            FieldView.Preparation => (-BattleField.fieldReadyToBattle, BattleField.normalY),
            FieldView.Centre => (0, BattleField.normalY),
            FieldView.Offer => (OfferShift, BattleField.chooseCardY),
            _ => (0, BattleField.battleY),
        };
        return new(BattleField.fieldBetween * (field.posid - 1) + shift, height, Depth);
    }

    void Switch(BattleField field, FieldView from, FieldView to)
    {
        zoom?.Kill(complete: true);
        move?.Kill(complete: true);
        Align(field, from);
        MoveTo(field, to);
    }

    Tween Zoom(float to, float seconds)
    {
        zoom?.Kill();
        return zoom = Camera.Main.TweenFieldOfView(to, seconds);
    }
}
