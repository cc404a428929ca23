using static Lampshore.Game.AttributeAddValueType;
using static Lampshore.Game.TargetType;

namespace Lampshore.Game;

/// <summary>Who is offered a magic card, and what lies ahead: it tells whether a card could do anything there.</summary>
/// <param name="Heroes">Those that can come onto the board.</param>
/// <param name="Held">The ids of the magic cards.</param>
/// <param name="Fights">The fights to come, where they are known.</param>
/// <param name="CanRaise">Some hero of a run has not got all its stars yet.</param>
public sealed record MagicCardTaker(
    IReadOnlyList<HeroInfo> Heroes, IReadOnlyList<int> Held, IReadOnlyList<ChallengeRoundInfo> Fights, bool CanRaise = false)
{
    public static MagicCardTaker InAdventure()
    {
        var run = Save.levelplayerinfo;
        var ahead = AdventureRun.Rounds.Where(round => round.type == ChallengeType.Monster && round.roundid > run.RoundLevel);
        return new(HeroesOf(run.GetPlayer()), run.GetEquipList(), [.. ahead],
            run.handlist.Concat(run.teamlist).Any(hero => hero.star is > 0 and < Hero.MostStars));
    }

    public static MagicCardTaker InTower()
    {
        var run = TowerRun.Run;
        int columnsPassed = new TowerRoute(run).Taken.Count;
        var ahead = run.map.Where(node => run.GetCurrentRound(node) > columnsPassed).Select(node => node.Round());
        return new(HeroesOf(TowerRun.Team.GetPlayer()), run.GetEquipList(), [.. ahead.OfType<ChallengeRoundInfo>()]);
    }

    public static MagicCardTaker InMatch(BattleField field) => new(HeroesOf(field.player), field.player.GetEquipList(), []);

    /// <param name="price">In the run's coins. A card that only brings coins has to bring more.</param>
    public bool CanUse(MagicCard card, int price = 0)
    {
        if (card.useType == MagicCardUseType.Immediately) return card.addType != (int)MagicCardEventType.HeroUp || CanRaise;
        var kind = (AttributeAddValueType)card.addType;
        return kind switch
        {
            MORECOINPERROUND => price == 0 || card.challengeValue * Fights.Count > price,
            LOWSTARCAUSEEXTRADAMAGE => 2 * Fights.Count(HasLowStars) >= Fights.Count,
            _ => !(IsOnlyBestOfUse(kind) && HoldsAsGood(card))
                && Heroes.Any(hero => card.Reaches(hero, hero.attrange) != false && Suits(kind, hero)),
        };
    }

    static List<HeroInfo> HeroesOf(Player player) => player.cardlist.ConvertAll(card => card.heroinfo);

    static bool HasLowStars(ChallengeRoundInfo fight) => fight.herostarlist.Exists(star => star < Hero.MostStars);

    /// <summary>Two of these do not add up.</summary>
    static bool IsOnlyBestOfUse(AttributeAddValueType kind) => kind is CALLMONSTER or PROBABILITYREVIVE
        or NORMALCAUSEEXTRADAMAGE or NORMALCAUSESTUN or NORMALCAUSEFROZEN or NORMALRATECAUSEDAMAGE;

    /// <summary>What strengthens a skill's damage or targets does nothing for one that has none.</summary>
    static bool Suits(AttributeAddValueType kind, HeroInfo hero)
    {
        var skill = Data.GetSkillInfo(hero.skilllist[0]);
        return kind switch
        {
            DAMAGESKILLUPPER or SKILLSUCKBLOODPER => skill?.damagetype == DamageType.DAMAGE,
            ADDTARGETCOUNT => skill?.targettype is RANGERANDOMSELF or RANGERANDOMENEMY or RANDOMSELF or RANDOMENEMY
                or LOWHPSELF or LOWSPSELF or HIGHSPENEMY,
            _ => true,
        };
    }

    bool HoldsAsGood(MagicCard card) =>
        Held.Select(Data.GetMagicCard).Any(held => held?.IsOfFamily(card) == true && held.quality >= card.quality);
}
