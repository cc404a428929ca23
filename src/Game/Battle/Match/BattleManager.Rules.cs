namespace Lampshore.Game;

// Caps, odds, prices, income and monster rounds.
public sealed partial class BattleManager
{
    const int LastUnlockRound = 5, RoundsPerMonsterRound = 4;

    /// <summary>A hero of the next star is made of so many, and sells for as much as they would.</summary>
    const int CopiesPerStar = 3;

    /// <summary>The waves of this match's monster rounds; empty when it has none.</summary>
    IReadOnlyList<int> MonsterWaves => rank?.monsterroundlist.ElementAtOrDefault(monsterRoundIndex) ?? (IReadOnlyList<int>)[];

    /// <summary>How many heroes the field may have on its board in this round.</summary>
    public int GetHeroCountMax(BattleField field) =>
        HasFixedTeam ? Formation.FullTeam
        : IsAdventure && fixedEnemies != null ? fixedEnemies.heroUpCount + field.player.challengeAddUpCount
        : Config.GetMaxHeroCount(battletype, round);

    /// <summary>The round from which so many heroes may stand on the board.</summary>
    public int GetUnlockRound(int heroCount) => heroCount < 1 ? LastUnlockRound : Math.Clamp(heroCount - 1, 1, LastUnlockRound);

    /// <summary>For each cost of a card, the limit below which a roll gives it or a cheaper one.</summary>
    public Dictionary<int, int> GetCardInterval()
    {
        var odds = Config.GetCardPRB(battletype, round);
        int upTo1 = odds.GetValueOrDefault(1);
        int upTo2 = upTo1 + odds.GetValueOrDefault(2);
        return new() { [1] = upTo1, [2] = upTo2, [3] = upTo2 + odds.GetValueOrDefault(3) };
    }

    /// <summary>The built-in chance of each quality in a round, in percent.</summary>
    public Dictionary<Quality, int> GetCardPRB(int round) =>
        GameConfig.QualityOdds(round).Index().ToDictionary(entry => Quality.Green + entry.Index, entry => entry.Item);

    public int GetResetHeroCoin() => BattleField.RefreshCost;

    public int GetSellheroCoin(int cost, int star) => cost * (int)Math.Pow(CopiesPerStar, star - 1);

    public int GetCoinByRound() => Config.GetRoundCoinRank(round);

    /// <summary>The first round and every fourth after it, when the rank has monsters.</summary>
    public bool IsMonsterRound() => battletype switch
    {
        BattleType.GUIDE00 => false,
        BattleType.MonsterRound => true,
        _ => round % RoundsPerMonsterRound == 1 && MonsterWaves.Count > 0,
    };

    /// <summary>This round's wave. When the waves have run out, they begin again.</summary>
    public MonsterRoundInfo? GetMonsterRound() =>
        battletype == BattleType.MonsterRound ? Data.GetMonsterRoundInfo(testmonsterroundID)
        : IsMonsterRound() ? Data.GetMonsterRoundInfo(MonsterWaves[round / RoundsPerMonsterRound % MonsterWaves.Count])
        : null;

    /// <summary>The step of its synergy that so many heroes of a vocation reach; none for a vocation without one.</summary>
    public static VocationSkillProgress? GetVocationSkillProgress(VocationType vocation, int havecount)
    {
        var steps = Data.GetVocationSkillByTargetID((int)vocation);
        if (steps.Count == 0)
        {
            Log.Warning("职业技能数据没配");
            return null;
        }
        int lv = steps.FindLastIndex(step => step.usecondition <= havecount) + 1;
        return new()
        {
            vocation = vocation,
            herocount = havecount,
            lv = lv,
            activeVocationSkill = steps.ElementAtOrDefault(lv - 1),
            nextVocationSkill = steps.ElementAtOrDefault(lv),
        };
    }
}
