using System.Numerics;

namespace Lampshore.Game;

// What units show and ask.
public partial class BattleScreen
{
    /// <summary>While it holds, units that match an offered card do not hop: cards are being bought, or a lesson runs.</summary>
    public virtual bool HoldsSameHeroMarks => false;

    public virtual StatusBar AddHeroStatusUi(Hero unit) => new(unit);

    /// <summary>A number that rises from a unit.</summary>
    public virtual void InitDamage(
        int amount, Hero unit, DamageType type, bool hasCrit = false, bool rebound = false, bool percenthit = false)
    { }

    /// <summary>A word that rises from a point of the board.</summary>
    /// <param name="up">In the colours of a gain, or of the own side.</param>
    /// <param name="isskill">In the colours of a skill's name.</param>
    public virtual void InitAttribteChange(string text, bool up, Vector3 position, BattleField field, bool isskill = false) { }

    /// <summary>A line of news that crosses the screen in a ranked match, with a hero's head and stars when one is given.</summary>
    public virtual void ShowBulletTip(string message, HeroInfo? hero = null, int star = -1) { }

    /// <summary>The lesson about skills, for a unit that is about to cast its first one. The game is paused until it is done.</summary>
    public virtual void OpenSkillGuide(Hero unit, Action done) => done();
}
