namespace Lampshore.Game;

/// <summary>
/// The time of one field's fight, which makes sure that it ends: first all units are enraged, and later they lose health. It goes with the
/// units' steps, so a fight that is slowed down is not enraged before its time.
/// </summary>
sealed class FightClock(BattleField field)
{
    const int ExhaustionPercent = 2, RageAttackPercent = 50, RageSpeedPercent = 100, RageSeconds = 100;

    /// <summary>It is armed.</summary>
    public bool timeCountingSwitch;

    /// <summary>Seconds until all units are enraged, and seconds that the fight has run.</summary>
    public float timeCounting, timeCountingDps;

    public void Start()
    {
        timeCounting = BattleField.FightSeconds;
        timeCountingSwitch = true;
    }

    public void Step()
    {
        if (field.progress != RoundProgress.FIGHTING2 || !timeCountingSwitch || TimeScale.IsPaused) return;
        int before = (int)timeCountingDps, now = (int)(timeCountingDps += Time.Delta);
        if (now > before && now > BattleField.ExhaustionSeconds) Exhaust((now - BattleField.ExhaustionSeconds) * ExhaustionPercent);
        if (timeCounting <= 0) return;
        timeCounting = Math.Max(timeCounting - Time.Delta, 0);
        if (timeCounting > 0) return;
        field.AllUnits().FindAll(unit => !unit.HasDead(true, true)).ForEach(Enrage);
        field.PlayInView("battle/sfx_buff_get");
    }

    /// <summary>The weakest go first, and the last side with a unit standing is spared.</summary>
    void Exhaust(int percent)
    {
        foreach (var unit in field.AllUnits().FindAll(unit => unit.HasHp).OrderBy(unit => unit.attribute.GetHpPercent()))
        {
            if (field.progress != RoundProgress.FIGHTING2) return;
            unit.attribute.recoverState = HeroAttribute.AllBlocked;
            unit.Drain(percent);
            Show("skill/debuff01", "力竭", up: false, unit);
        }
    }

    void Enrage(Hero unit)
    {
        field.AddBuf(null, BuffType.ADDATTPER, RageAttackPercent, RageSeconds, Hero.None, null, unit);
        field.AddBuf(null, BuffType.ADDATTSPEED, RageSpeedPercent, RageSeconds, Hero.None, null, unit);
        Show("skill/buff02", "狂暴", up: true, unit);
    }

    void Show(string effect, string word, bool up, Hero unit)
    {
        field.InitFx(effect, unit, unit.skeleton.SortingOrder + 1, followbone: true);
        if (field.IsCurrentOrMine()) BattleScreen.Current.InitAttribteChange(word, up, unit.heroBone.GetCenterPosition(), field);
    }
}
