/*
 * Shows a single hero or monster with its status bar and puts the looks of buffs on it; the
 * component test fades it out. OnCreated takes the id from the object's name and builds the
 * figure. If that fails, skeleton stays unset and testFxManager leaves the unit out, so its
 * buttons never reach it. CheckBuffType clears the last look before it sets the next, and
 * LateUpdate keeps effect and bar in place.
 */
using System.Collections;
using System.Text.RegularExpressions;
using Lampshore.Engine.Effects;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>
/// One unit of the effects scene. Its object's name says which: "x(hero102)" or "x(monster1001)". The points and the looks are the
/// battle's own, so that what fits here fits there.
/// </summary>
/// <param name="bars">Where its status bar goes.</param>
public sealed class testFxPosition(UiComponent bars, int order) : Component
{
    const float FaintestGlint = .3f, BrightestGlint = .6f, GlintSpeed = .5f;

    /// <summary>
    /// Has to be set before the component is added to its object, since OnCreated reads it. The
    /// flag, not the word in the name, decides between hero and monster.
    /// </summary>
    public bool hero = true;

    UiComponent? status;
    BattleBuff.Look? look;
    Sequence? glint;

    // These are missing where the name is no unit's. The manager leaves that one out.
    public HeroInfo heroinfo { get; private set; }
    public Figure skeleton { get; private set; }
    public HeroBone Points { get; private set; }
    public Effect? buffObj { get; private set; }

    /// <summary>
    /// A figure without this animation goes on with the one it has.
    /// </summary>
    public void PlayIfKnown(string animation)
    {
        if (skeleton.HasAnimation(animation)) skeleton.Play(animation, loop: true);
    }

    public void CheckBuffType(BuffType type)
    {
        // Looks do not add up: without the reset the last effect would stay in the scene, and the
        // zero speed of FROZEN would hold for the next buff.
        ResetLook();
        if (type is BuffType.STUN or BuffType.FROZEN) PlayIfKnown("stun");
        // Comes after the start of "stun", so a frozen figure is held in that pose.
        if (type == BuffType.FROZEN) skeleton.Speed = 0;
        if (type == BuffType.IMMUNECONTROL) glint = StartSequence(HeroGlintEffect(FaintestGlint, BrightestGlint, GlintSpeed));
        // A type without a look gives null; then no effect is made, and Follow has none to move.
        // At order + 1 the effect lies over its own unit but under the next row.
        look = BattleBuff.LookOf(type, fx: null);
        buffObj = look?.Make(Points, heroinfo, order + 1);
    }

    protected override void OnCreated()
    {
        // Nine digits at most keep int.Parse within range, as 999999999 is below the int maximum
        // of 2147483647. "unit(monster1001)" gives 1001.
        var named = Regex.Match(Owner.Name, @"\((?:hero|monster)(\d{1,9})\)$");
        if (!named.Success || Hero.DefinitionOf(int.Parse(named.Groups[1].Value), hero) is not { } definition)
        {
            Log.Warning($"'{Owner.Name}' names no unit");
            return;
        }
        heroinfo = definition;
        skeleton = hero ? GameManager.InitHero(heroinfo.id) : GameManager.InitMonster(heroinfo.id);
        skeleton.Owner.SetParent(Owner);
        // Place and scale are relative to the parent, so they are set after SetParent.
        skeleton.Owner.LocalPosition = default;
        skeleton.Owner.LocalScale = new(heroinfo.scale * BoardLayout.UnitScale);
        skeleton.SortingOrder = order;
        Points = new(heroinfo, skeleton);
        if (Points.rootBone == skeleton.RootBone) Log.Warning(heroinfo.name + "没有bone骨骼");
        else Log.Info($"{heroinfo.name}||{Points.rootBone.Name}");

        status = bars.AddChild(UiPackages.Create("battle", "Status"));
        status.Controller("c1").Page = "fight";
        status.Child("n50").Visible = false;
        status.Child("n42").Visible = false;
        // Places the bar now, not only at the first LateUpdate.
        Follow();
    }

    protected override void LateUpdate() => Follow();

    protected override void OnDestroyed()
    {
        // The bar hangs under the panel's bars and not under this unit's object, so it has to be
        // destroyed separately.
        buffObj?.Owner.Destroy();
        status?.Destroy();
    }

    /// <summary>
    /// The checks also cover a unit whose setup has failed: it has neither look nor bar, so Points
    /// is not touched.
    /// </summary>
    void Follow()
    {
        if (look != null && buffObj.Exists()) buffObj.Owner.Position = look.Anchor(Points);
        if (status.Exists()) status.Center = bars.FromWorld(Points.GetHpPosition());
    }

    void ResetLook()
    {
        buffObj?.Owner.Destroy();
        glint?.Stop();
        // A fader left in place would go on lowering the alpha after the tint below is reset.
        Owner.Get<@test>()?.Destroy();
        skeleton.Speed = 1;
        skeleton.Tint = Tint.None;
        PlayIfKnown("idle");
    }

    /// <summary>
    /// Changes just the fill through "with", so the alpha that a running fade has reached is kept.
    /// </summary>
    IEnumerator HeroGlintEffect(float downV, float upV, float speed) => FigureTint.Pulse(0, downV, upV, 2 * speed, phase =>
        skeleton.Tint = skeleton.Tint with { FillColor = Hero.Unstoppable, FillPhase = phase });
}

/// <summary>Fades out the unit on whose object it is.</summary>
public sealed class @test : Component
{
    const float FadePerSecond = .5f;

    protected override void FixedUpdate()
    {
        // Needs a testFxPosition with a finished figure on the same object.
        var skeleton = Owner.Get<testFxPosition>()!.skeleton;
        // At .5 a second, a fully opaque unit is gone after two seconds; Max then holds the alpha
        // at 0.
        float alpha = Math.Max(skeleton.Tint.Color.Alpha - FadePerSecond * Time.StepLength, 0);
        skeleton.Tint = skeleton.Tint with { Color = new(1, 1, 1, alpha) };
    }
}
