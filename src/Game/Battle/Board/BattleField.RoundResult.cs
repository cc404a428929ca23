/*
 * Settles a field's finished round and decides whether its participant stays in the match.
 * RoundWin and RoundLose hand out their bonuses, then RoundOverHandle tidies the field, counts the
 * result and takes one of two ways. A single fight ends as its mode demands, while a match round
 * eliminates a participant without health or expires cards, then reports to the match. The
 * progress value FIGHTEND3 marks a settled round, so both ways set it. The steps share hp, the
 * streak counters and the silence counters, and each relies on the values the step before has
 * left.
 */
using static Lampshore.Game.BattleAchievementType;

namespace Lampshore.Game;

// What a won or lost round changes: health, streaks, achievements, magic cards, and who is still in the match.
public sealed partial class BattleField
{
    /// <summary>Wins in a row that all are told of, and those that count as a feat.</summary>
    const int NotableStreak = 3, GreatStreak = 5;

    /// <summary>
    /// ManyKills is measured on one hero in one round, GreatTeamEffort on the sum over the team,
    /// and FarBehind in points of health.
    /// </summary>
    const int ManyKills = 5, GreatTeamEffort = 8000, FarBehind = 10;
    const int NameIconScale = 60;

    /// <summary>What a certain hero earns by doing so much in one round. Each hero's own rules say what its count counts.</summary>
    static readonly (int Hero, Func<Hero, float> Deed, int Least, BattleAchievementType Feat)[] heroFeats =
    [
        (121, Healing, 20_000, HealingSalve),
        (322, Healing, 2000, PowerOfDragonVein),
        (901, Damage, 5000, ElementalBoon),
        (903, Count, 3, LunaComes),
        (421, Count, 2, PharaohOfWrath),
        (511, Count, 2, Resolve),
        (431, Count, 3, AbyssalMaw),
        (231, Count, 2, HolyLightRuling),
        (721, Count, 2, SuzerainOfWater),
        (402, Count, 15, Anatman),
        (602, Count, 3, ForestDarling),
        (902, Count, 4, Flame),
        (623, Count, 2, MultipleCasts),
        (702, Count, 6, Freeze),
    ];

    /// <summary>
    /// A fraction, not a percentage: 30 of 120 gives 0.25. Without the cast the integer division
    /// would give 0 for anything below full health.
    /// </summary>
    public float GetHpPercent() => hp / (float)maxhp;

    public void AddHp(int addHp, bool refreshUI)
    {
        // Only the top is limited: 95 of 100 plus 10 gives 100. A negative amount can take hp
        // below zero, which is why elimination tests for less than 1 and not for exactly 0.
        hp = Math.Min(maxhp, hp + addHp);
        if (refreshUI) RefreshHpShow();
    }

    public void RefreshHpShow()
    {
        chess.status?.RefreshHp(hp, maxhp);
        Hud.RefreshFieldStatus(this);
    }

    public void RoundWin()
    {
        // Healing comes before the round is settled, because the settling reads hp to decide who
        // is out.
        if (player.roundWinReviewPlayerHp > 0) AddHp(player.roundWinReviewPlayerHp, true);
        if (player.roundWinGainCoin > 0) AddCoin(player.roundWinGainCoin, true);
        RoundOverHandle(true);
    }

    public void RoundLose()
    {
        if (player.roundLoseGainCoin > 0) AddCoin(player.roundLoseGainCoin, true);
        RoundOverHandle(false);
    }

    /// <summary>Settles the round, once. A single fight then ends as its mode says; in a match the field reports back.</summary>
    public void RoundOverHandle(bool isWin)
    {
        if (progress == RoundProgress.FIGHTEND3) return;
        TidyUpAfterFight();
        // The guide fight stops after the tidying: no result is counted and progress is left as it
        // is.
        if (Match.battletype == BattleType.GUIDE00) return;

        CountResult(isWin);
        if (IsSingleFight) EndSingleFight(isWin);
        else EndMatchRound();
    }

    /// <summary>Pays the coins of a streak, won or lost.</summary>
    public void SerialCheck()
    {
        var config = GameConfig.GetInstance();
        // CountResult has already set one of the two streaks to zero, and the other includes the
        // round just fought.
        rewardcoin = Math.Max(config.GetSerialWinCoin(serialwincount), config.GetSerialLoseCoin(seriallosecount));
        if (rewardcoin > 0) AddCoin(rewardcoin, true);
    }

    /// <summary>For testers.</summary>
    public void AddWinRound()
    {
        winroundcount = GreatStreak;
        ReportStreakTask();
    }

    static float Damage(Hero hero) => hero.attribute.dps;
    static float Healing(Hero hero) => hero.attribute.hps;
    static float Count(Hero hero) => hero.roundCheckCount;

    static void Earn(BattleAchievementType feat, bool when)
    {
        if (when) Match.AddBattleAchievement(feat);
    }

    /// <summary>
    /// The condition is worked out for every pairing of hero and feat; the id then decides whether
    /// it counts.
    /// </summary>
    static void CheckSingleHeroBattleAchievement(Hero hero, int targetHeroId, bool ranchCondition, BattleAchievementType type) =>
        Earn(type, hero.BaseHeroId == targetHeroId && ranchCondition);

    /// <summary>One participant of a ranked match is left.</summary>
    static void CloseMatch()
    {
        // When the player's own field has just fallen, its hp is below 1 and RecordElimination has
        // already ended the battle for it, so this call is left out.
        if (BattleManager.Mine.hp > 0) Match.BattleEndHandle(null);
        var record = Save.account.midQuitInfo ?? new();
        record.Refresh(true);
        Save.UpdateMidQuitInfo(record);
        GameManager.Existing.RollMessageQue.Enqueue($"[color=#42FF12]{Match.fieldlist[0].player.playername}[/color]获得了本场比赛的最终胜利");
    }

    void TidyUpAfterFight()
    {
        ClearSpecialHero();
        if (this == current)
        {
            Hud.HideStatusList(false);
            Hud.ShowBattleTopInfo();
            if (Match.battletype is not (BattleType.BattleChallenge or BattleType.BOSSCHALLENGE)) Hud.HideReadyList(false);
        }
        timeCounting = 0;
        ClearWeapon();
        // Counted down before ExpireMagicCards looks at it: a counter of 1 becomes 0 and its card
        // goes this round, while one of 2 lasts another round.
        if (player.rivalPlayerCantUseSkill > 0) player.rivalPlayerCantUseSkill--;
        if (player.allCantUseSkill > 0) player.allCantUseSkill--;
    }

    void CountResult(bool won)
    {
        if (won) winroundcount++;
        else loseroundcount++;
        // A win ends the losing streak and the reverse, so at most one of them is above zero. This
        // must precede SerialCheck, so that a third win in a row is paid as three.
        serialwincount = won ? serialwincount + 1 : 0;
        seriallosecount = won ? 0 : seriallosecount + 1;
        if (IsRanked) SerialCheck();
        if (serialwincount >= NotableStreak)
            Hud.ShowBulletTip($"{player.GetUbbName(NameIconScale, false)}取得了[color=#82FF62]{serialwincount}[/color]连胜");
        if (this != mine || !IsRanked) return;

        EarnFeats(won);
        Save.Atomically(() =>
        {
            Save.RefreshBattleAchievementInfo();
            ReportStreakTask();
        });
    }

    /// <summary>
    /// Team sums take only the heroes' own figures, without those of their summons, unlike the
    /// tallies for the statistics.
    /// </summary>
    void EarnFeats(bool won)
    {
        foreach (var hero in myherolist)
        {
            Earn(RoundKillAtLeastFive, hero.roundKillCount >= ManyKills);
            foreach (var (id, deed, least, feat) in heroFeats) CheckSingleHeroBattleAchievement(hero, id, deed(hero) >= least, feat);
        }
        Earn(ExplosiveDps, myherolist.Sum(Damage) >= GreatTeamEffort);
        Earn(Nurse, myherolist.Sum(Healing) >= GreatTeamEffort);
        Earn(KingOfBots, myherolist.Sum(hero => hero.attribute.tps) >= GreatTeamEffort);
        Earn(StreakingTenRounds, serialwincount >= GreatStreak);
        // Once true it stays true for later rounds. With 20 health, a field with 30 is enough; the
        // field itself can never match.
        Match.backwardTenHp |= Match.fieldlist.Exists(other => other.hp >= hp + FarBehind);
        if (monsterround != null && !won) Match.monsterHunter = false;
    }

    void ReportStreakTask()
    {
        // The flag on the match lets the task count once, though streaks of 5, 6 and 7 all come
        // through here.
        if (!IsRanked || serialwincount < GreatStreak || Match.ishave) return;
        Match.ishave = true;
        Save.CheckTaskByType(TaskType.MatchVictoryStreak, 1);
    }

    void EndSingleFight(bool won)
    {
        // Set before the mode's handler runs, so that a repeated RoundOverHandle returns at once.
        progress = RoundProgress.FIGHTEND3;
        if (Match.battletype == BattleType.BattleTeamTrain) TrainOverHandle(won);
        else if (Match.battletype == BattleType.BOSSCHALLENGE) BossChallengeHandle(won);
        else if (hp > 0) ChallengeHandle(won);
        else
        {
            LeaveMatch();
            LoseRun();
        }
    }

    void EndMatchRound()
    {
        if (hp < 1) Eliminate();
        var spent = hp > 0 ? ExpireMagicCards() : [];
        // For the player's field the report is passed on as a callback, so progress does not reach
        // FIGHTEND3 until the Hud invokes it. The other fields report at once.
        if (this == mine) Hud.ShowSpentMagicCards(spent, MagicCardSelectType.Rank, ReportRoundEnd);
        else ReportRoundEnd();
    }

    void LeaveMatch()
    {
        Match.FieldDead(this);
        deadround = Match.round;
    }

    void Eliminate()
    {
        LeaveMatch();
        // Counted only after LeaveMatch has told the match of this field's fall.
        bool decided = Match.fieldlist.Count == 1;
        if (IsRanked) Save.Atomically(() => RecordElimination(decided));
        if (this == mine || decided && mine == current) Hud.ChangeFieldBtns(BattleManager.Mine);
    }

    void RecordElimination(bool decided)
    {
        if (this == mine)
        {
            Save.CheckTaskByType(TaskType.MatchFight, 1);
            Match.BattleEndHandle(null);
        }
        if (decided) CloseMatch();
    }

    /// <summary>Cards for one round go, and so do those whose rounds of silence have run out.</summary>
    List<EquipInfoVo> ExpireMagicCards()
    {
        // Fixed as a list before pickedUp is emptied; a lazy query would otherwise be read only
        // afterwards.
        var ofThisFight = CardsOfThisFight().ToList();
        pickedUp.Clear();
        var spent = Enumerable.Reverse(player.equipBagList).Where(held =>
            ofThisFight.Contains(held)
            || player.allCantUseSkill <= 0 && IsLastingCard(held, AttributeAddValueType.ALLCANTUSESKILL)
            || player.rivalPlayerCantUseSkill <= 0 && IsLastingCard(held, AttributeAddValueType.RIVALCHESSCANTUSESKILL)).ToList();
        UseUp(spent);
        return spent;
    }

    void UseUp(List<EquipInfoVo> cards)
    {
        player.usedEquipList.AddRange(cards.Select(card => card.id));
        player.SetEquipList([.. player.equipBagList.Except(cards)]);
    }

    /// <summary>The match is told last: when all fields have reported, it may start the next round or end inside that call.</summary>
    void ReportRoundEnd()
    {
        progress = RoundProgress.FIGHTEND3;
        // Set before CheckAllField, which may already open the next round.
        if (IsRanked && Match.IsMonsterRound()) Match.showSupply = true;
        Hud.RefreshFieldStatus(this);
        Hud.ShowRoundEnd(this);
        Match.CheckAllField(RoundProgress.FIGHTEND3);
    }
}
