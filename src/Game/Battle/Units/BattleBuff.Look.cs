using System.Numerics;
using Lampshore.Engine.Effects;
using static Lampshore.Game.BuffType;

namespace Lampshore.Game;

// The effect that stays on the unit while the buff lasts. It is made only when the unit's field is on the screen.
public sealed partial class BattleBuff
{
    static readonly Dictionary<BuffType, Look> looks = new()
    {
        [STUN] = new("buff04", bone => bone.GetStunPosition()),
        [FROZEN] = new("buff05", bone => bone.GetCenterPosition(), unit => unit.fxscalestun),
        [SILENCE] = new("silence", bone => bone.GetHeadPosition()),
        [INVINCIBILITY] = new("god", bone => bone.GetRootPosition()),
        [CANNOTDIE] = new("cannotdie", bone => bone.GetPosByType(2), unit => unit.fxscalestun),
        [SHIELD] = Shield("shield01"),
        [SHIELDPER] = Shield("shield01"),
        [IMMUNENORMALATTACK] = Shield("shield02"),
        [IMMUNENORMALATTACKCOUNT] = Shield("shield02"),
        [IMMUNESKILL] = Shield("shield03"),
        [ADDFLAMESHIELD] = Shield("shieldflame"),
    };

    /// <summary>Until its effect has been made.</summary>
    Look? unshown;

    Effect? effect;

    /// <summary>Takes its effect away for good. The buff itself goes on.</summary>
    public void ClearBuffFx()
    {
        if (effect.Exists()) effect.Finish();
        effect = null;
        unshown = null;
    }

    static Look Shield(string name) => new(name, bone => bone.GetCenterPosition(), unit => unit.fxscaleshield);

    /// <param name="fx">The effect that a burn's row names.</param>
    internal static Look? LookOf(BuffType type, string? fx)
    {
        int place = fx switch { "curse" => 2, "ROLV_Slash" => 3, _ => 1 };
        return type == LOSEHPBYTIME
            ? new(fx is null or "" or "0" ? "fire01" : fx, bone => bone.GetPosByType(place), unit => unit.fxscalestun)
            : looks.GetValueOrDefault(type);
    }

    void ChooseLook()
    {
        unshown = LookOf(bufftype, fx);
        ShowAt(bearer.skeleton.SortingOrder + 1);
    }

    void ShowAt(int order)
    {
        effect?.SortingOrder = order;
        if (unshown is not { } look || !bearer.field.IsCurrentOrMirror()) return;

        unshown = null;
        effect = look.Make(bearer.heroBone, bearer.heroinfo, order);
        effect?.Owner.Add(new Follower(bearer, look, turns: bufftype == SILENCE));
    }

    /// <param name="Scale">Of the effect on that unit; zero leaves it as it is.</param>
    internal sealed record Look(string Name, Func<HeroBone, Vector3> Anchor, Func<HeroInfo, Vector2>? Scale = null)
    {
        public Effect? Make(HeroBone points, HeroInfo unit, int order)
        {
            var made = BattleManager.InitFx("skill/" + Name, Anchor(points), order);
            if (Scale?.Invoke(unit) is { } scale && scale != Vector2.Zero) made?.Owner.LocalScale *= new Vector3(scale, 1);
            return made;
        }
    }

    /// <summary>Keeps the effect on its point of the unit, and removes it when the unit is gone.</summary>
    sealed class Follower(Hero unit, Look look, bool turns) : Component
    {
        readonly int life = unit.Life;

        protected override void Update()
        {
            if (!unit.Exists() || unit.Life != life)
            {
                Owner.Destroy();
                return;
            }
            Owner.Position = look.Anchor(unit.heroBone);
            if (turns) Owner.LocalScale = new(unit.IsFaceToRight() ? -1 : 1, 1, 1);
        }
    }
}
