using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>An actor on a screen: a figure in a component ("Lib/Role"), with a row of stars and places for effects.</summary>
public sealed partial class BaseRole(int index, UiComponent component)
{
    public static readonly Vector2 HidePosition = new(-1000, -1000);

    SceneObject? effect;

    /// <summary>The number that its owner gave it.</summary>
    public int index { get; } = index;

    public UiComponent gcom { get; } = component;

    /// <summary>None before <see cref="SetAnimation"/>.</summary>
    [AllowNull] public Figure skeletonAnimation { get; private set; }

    public bool FlipX
    {
        get => skeletonAnimation?.FlipX ?? false;
        set => skeletonAnimation?.FlipX = value;
    }

    public void SetAnimation(Figure figure) => gcom.Graph("Graph").Host((skeletonAnimation = figure).Owner, scale: 100);

    public void ChangeSkeletonAnimationFlipX() => FlipX = !FlipX;

    /// <summary>Page 1 shows the stars.</summary>
    public void SetTypeCtl(int type) => gcom.Controller("Type").Index = type;

    public void ChangeStar(int count)
    {
        gcom.List("star").ItemCount = count;
        if (skeletonAnimation != null) GameManager.ChangeHeroSkin(skeletonAnimation, count, changeSkin: false);
    }

    /// <param name="complete">Runs at the end of every pass.</param>
    public void ChangeAnimation(string name, bool loop, Action? complete = null)
    {
        if (skeletonAnimation?.Play(name, loop) is { } entry) entry.Completed += complete;
    }

    public void ChangeToJump()
    {
        if (skeletonAnimation is { AnimationName: not "jump" } && skeletonAnimation.HasAnimation("jump"))
            ChangeAnimation("jump", loop: true);
    }

    /// <summary>Stands it there, at rest.</summary>
    /// <param name="flipXState">Above 0 it looks left, below 0 right; 0 leaves it as it is.</param>
    public void SetPosition(Vector2 position, float flipXState = 0)
    {
        gcom.XY = position;
        if (flipXState != 0) FlipX = flipXState > 0;
        if (skeletonAnimation?.HasAnimation("idle") == true) skeletonAnimation.Play("idle", loop: true).MixTime = 0;
    }

    public void Hide() => gcom.XY = HidePosition;

    public void SetInitEffect() => ShowEffect("InitEffect", "loadingteamup", 150);

    public void SetUpStarEffect() => ShowEffect("UpStarEffect", "BeamUpCloudYellow", 57.8f);

    public void SetRecoverEffect() => ShowEffect("UpStarEffect", "skill/recover", 110, ofBattle: true);

    /// <summary>One at a time, whichever place the last one had.</summary>
    void ShowEffect(string place, string name, float scale, bool ofBattle = false)
    {
        if (gcom.Find<UiGraph>(place) is not { } graph) return;
        effect?.Destroy();
        graph.Host(effect = UIManager.InitFx(name, new(scale), ofBattle));
    }
}
