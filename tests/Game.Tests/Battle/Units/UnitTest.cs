/*
 * Gives battle tests units whose damage can be worked out in the head, and a screen that records
 * numbers and words instead of drawing them. The constructor makes that screen the current one, so
 * what units report during a test lands in Labels. Duel builds the usual start, and Skill, Lay and
 * Kill act on it, while Lost and AssertHit read the result from the health.
 */
using System.Numerics;

namespace Lampshore.Tests.Battle;

/// <summary>A board with units of round numbers, and a screen that notes what rises from them.</summary>
public abstract class UnitTest : BoardTest
{
    protected const int Health = 1000, Attack = 100;

    protected UnitTest() => BattleScreen.Current = Labels;

    protected LabelScreen Labels { get; } = new();

    protected override bool RefreshesTeam => false;

    /// <summary>Two plain units face to face, in a fight in which neither acts by itself.</summary>
    protected (Hero Attacker, Hero Victim) Duel(bool shown = true, BattleType type = BattleType.BattleTest)
    {
        OpenBoard(shown, type);
        var pair = (Plain(Own()), Plain(Rival()));
        StandStill();
        // Comes last, so that words raised while setting up do not count in the test.
        Labels.Clear();
        return pair;
    }

    /// <summary>Gives it round numbers and no defence.</summary>
    protected static Hero Plain(Hero unit, int health = Health)
    {
        // Maximum and base are set along with the current health, because Lost measures against
        // the maximum.
        var numbers = unit.attribute;
        numbers.hp = health;
        numbers.maxhp = health;
        numbers.baseHp = health;
        numbers.att = Attack;
        numbers.def = 0;
        unit.attacklength = 1;
        unit.skilllength = 1;
        return unit;
    }

    /// <summary>
    /// The percentage is of the attack, so with an Attack of 100 it equals the points of damage:
    /// 300 takes 300.
    /// </summary>
    protected static SkillInfo Skill(
        int percent, DamageType kind = DamageType.DAMAGE, string weapon = "0", params BuffInfo[] buffs) => new()
        {
            damagetype = kind, damagevalue = [percent], targettype = TargetType.ALLENEMY, targetvalue = [1], usetype = UseType.ACTIVE,
            weapon = [weapon], hitfx = "0", bufflist = [.. buffs],
        };

    protected static int Lost(Hero unit) => (int)MathF.Round(unit.attribute.maxhp - unit.attribute.hp);

    /// <summary>A hit does up to 5 more than its due, by chance.</summary>
    protected static void AssertHit(int due, Hero victim) => Assert.InRange(Lost(victim), due, due + 5);

    /// <summary>
    /// The cast cuts off fractions, and the extra point makes up for it: 99.6 health gives a loss
    /// of 100.
    /// </summary>
    protected static void Kill(Hero victim, Hero? killer = null) => victim.LoseHp((int)victim.attribute.hp + 1, percent: false, killer);

    protected void Lay(BuffType kind, Hero on, int value = 0, float seconds = 30, Hero? by = null, params float[] extra) =>
        Field.AddBuf(by, kind, value, seconds, "0", [.. extra], on);

    protected sealed class LabelScreen : BattleScreen
    {
        public readonly List<int> Numbers = [];
        public readonly List<string> Words = [];

        public void Clear()
        {
            Numbers.Clear();
            Words.Clear();
        }

        public override void InitDamage(int amount, Hero unit, DamageType type, bool hasCrit, bool rebound, bool percenthit) =>
            Numbers.Add(amount);

        public override void InitAttribteChange(string text, bool up, Vector3 position, BattleField field, bool isskill) => Words.Add(text);
    }
}
