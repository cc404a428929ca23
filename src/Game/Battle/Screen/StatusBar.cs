namespace Lampshore.Game;

/// <summary>
/// The bars, stars and name over one unit. This one shows nothing; the battle's screen hands out its own kind. What never changes
/// (name, level, quality, vocation, whether the skill needs points) it reads from the unit.
/// </summary>
public class StatusBar(Hero unit)
{
    public Hero Unit => unit;

    /// <summary>Whose colours it wears. They change sides when a field is seen from its guest's end.</summary>
    public virtual TeamType Side { get; set; }

    /// <summary>The plain look of a fight, in place of the one for placing.</summary>
    public virtual bool InFight { get; set; }

    /// <summary>False while its unit is down or hidden.</summary>
    public bool IsShown { get; private set; } = true;

    /// <summary>The bars are there at all; the adventure shows its enemies without them at first.</summary>
    public bool HasBars { get; private set; } = true;

    public virtual void Show(bool show) => IsShown = show;

    public virtual void SetStatus(bool show) => HasBars = show;

    public virtual void ShowName(bool show) { }

    /// <summary>The bar of skill points, which a unit in an animal's shape and a copy go without.</summary>
    public virtual void ShowSp(bool show) { }

    /// <param name="state">0 for its own colours.</param>
    public virtual void SetGray(int state) { }

    /// <param name="share">From 0 to 1.</param>
    public virtual void RefreshHp(float share) { }

    /// <summary>The bar that trails behind the health catches up.</summary>
    public virtual void SynBottomHp() { }

    public virtual void RefreshSp(float share, bool animated) { }

    public virtual void RefreshStar(int star) { }

    /// <summary>The sweep that shows how long the skill rests, in game seconds. The unit itself counts that time.</summary>
    public virtual void ShowSkillCdEffect(float duration) { }

    public virtual void Dispose() => Show(false);
}
