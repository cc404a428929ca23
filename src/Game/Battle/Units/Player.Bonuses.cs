using static Lampshore.Game.AttributeAddValueType;

namespace Lampshore.Game;

// From all sources of bonuses to the participant's own numbers and to its heroes.
public sealed partial class Player
{
    IEnumerable<AttributeAdd> Synergies => vocationskilllist.Select(step => step.activeVocationSkill?.attributeadd).OfType<AttributeAdd>();

    /// <summary>Works out the participant's numbers anew, so the free refreshes that were used come back.</summary>
    public void RefreshPlayerAttribute()
    {
        morecoinAdd = chessplayerPer = starupPer = refreshCardFreeCount = addWinDamage = challengeAddUpCount = challengeDeadAddCoin = 0;
        equipdropPer = friendHeroDeadReplyHpPer = rivalHeroDeadReplyHpPer = addVocationAbilityPer = 0;
        lastDeadHeroRevive = refreshHighestRatingHero = playerDoubleDamage = false;
        addAbilityVocation = VocationType.NULL;

        int OfBoard(Func<HeroAttribute, int> gain) => field.myherolist.Sum(hero => Math.Max(0, gain(hero.attribute)));
        roundLoseGainCoin = OfBoard(hero => hero.roundLoseGainCoin);
        roundWinGainCoin = OfBoard(hero => hero.roundWinGainCoin);
        roundWinReviewPlayerHp = OfBoard(hero => hero.roundWinReviewPlayerHp);

        List<AttributeAdd> bonuses =
            [.. runeaddlist, .. chessplaeraddlist, .. Synergies, .. equipaddlist.Values, .. BattleFieldHeroSkillTalentSAdd()];
        bonuses.ForEach(Take);
    }

    /// <summary>What the talents of the heroes in its team give to the whole side.</summary>
    public List<AttributeAdd> BattleFieldHeroSkillTalentSAdd() =>
        GameManager.MergeAttributeAdd(field.Team.SelectMany(hero => hero.StarSkillList).Select(talent => talent.attributeAdd));

    public void RefreshHeroAttribute(Hero hero, bool self) => RefreshHeroAttribute([hero], self);

    /// <summary>Random targets are drawn anew in every call.</summary>
    /// <param name="self">
    /// Its own heroes, whose bonuses are replaced. Otherwise the rival's, which are only weakened, and must have had their own before.
    /// </param>
    public void RefreshHeroAttribute(List<Hero> herolist, bool self)
    {
        List<AttributeAdd> bonuses =
            [.. BattleFieldHeroSkillTalentSAdd(), .. runeaddlist, .. Synergies, .. equipaddlist.Values, .. chessplaeraddlist];
        // Who mourns with its whole side does so once, and not again through each hero.
        bonuses.RemoveAll(bonus => bonus.IsTargetSelf() != self || bonus.addtype is FRIENDHERODEADREPLYHP or RIVALHERODEADREPLYHP);
        var heroes = herolist.FindAll(hero => hero != null);
        var drawn = bonuses.ConvertAll(bonus => bonus.targettype == AttributeAddTargetType.RANDOM ? Draw(heroes, bonus.targetid) : null);

        foreach (var hero in heroes)
        {
            if (self) hero.attribute.ClearAdd();
            for (int i = 0; i < bonuses.Count; i++) BattleManager.AddAttribute(hero, bonuses[i], drawn[i]?.Contains(hero) == true);
        }
        if (!self) return;

        ApplyBonds(heroes);
        foreach (var hero in heroes) hero.RefreshRating(true);
    }

    /// <summary>All its bonuses by their source, for developers.</summary>
    public string GetAllAttribute()
    {
        static string Names(IEnumerable<AttributeAdd?> bonuses) => string.Concat(bonuses.Select(bonus => bonus?.NewGetDescribe() + " "));
        return string.Join('\n',
            $"棋手对职业加成:{addAbilityVocation}:{addVocationAbilityPer}",
            "战场英雄对其他英雄加成:" + Names(BattleFieldHeroSkillTalentSAdd()),
            "符文加成:" + Names(runeaddlist),
            "卡组加成:" + Names(vocationskilllist.Select(step => step.activeVocationSkill?.attributeadd)),
            "装备加成:" + Names(equipaddlist.Values),
            "棋手加成:" + Names(chessplaeraddlist));
    }

    static List<Hero> Draw(List<Hero> heroes, int count)
    {
        List<Hero> left = [.. heroes];
        while (left.Count > Math.Max(count, 0)) left.RemoveAt(heroes[0].field.Dice.Range(0, left.Count));
        return left;
    }

    /// <summary>Heroes on the bench go by the team's vocations too.</summary>
    void ApplyBonds(List<Hero> heroes)
    {
        var onBoard = field.GetAllVocationCount();
        foreach (var hero in heroes)
        {
            foreach (var bond in hero.fatelist)
            {
                if (onBoard.TryGetValue((VocationType)bond.attributeadd.targetid, out int count) && count >= bond.usecondition)
                    BattleManager.AddAttribute(hero, bond.attributeadd, false);
            }
        }
    }

    void Take(AttributeAdd bonus)
    {
        float value = bonus.addvalue;
        int whole = (int)bonus.addvalue;
        switch (bonus.addtype)
        {
            case MORECOINPERROUND: morecoinAdd += whole; break;
            case EQUIPPROB: equipdropPer += value; break;
            case CHESSPLAYERPOWERUP: chessplayerPer += whole; break;
            case STARUP when bonus.targettype != AttributeAddTargetType.SELF: starupPer += whole; break;
            case LASTDEADHEROREVIVE:
                lastDeadHeroRevive = true;
                lastDeadHeroReviveWaitTime = value;
                break;
            case FRIENDHERODEADREPLYHP: friendHeroDeadReplyHpPer += value; break;
            case RIVALHERODEADREPLYHP: rivalHeroDeadReplyHpPer += value; break;
            case REFRESHCARDFREE: refreshCardFreeCount += whole; break;
            case ADDVOCATIONABILITY:
                addVocationAbilityPer = value;
                addAbilityVocation = (VocationType)bonus.targettype;
                break;
            case ADDWINDAMAGE: addWinDamage += whole; break;
            case CHALLENGEADDUPCOUNT: challengeAddUpCount += whole; break;
            case CHALLENGEDEADADDCOIN: challengeDeadAddCoin += whole; break;
            case REFRESHHIGHRATING: refreshHighestRatingHero = true; break;
            case WINRECOVERHP: roundWinReviewPlayerHp += whole; break;
            case HPONEDOUBLEDAMAGE: playerDoubleDamage = true; break;
        }
    }
}
