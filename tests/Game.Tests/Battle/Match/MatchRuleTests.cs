/*
 * Checks rules that BattleManager and its helpers apply around a fight: prices, slots, card odds,
 * monster rounds, synergies and the list of art to load. The tests set the fields a rule reads,
 * such as round, rank or the config, on the shared manager and ask it directly, without playing a
 * fight.
 */
namespace Lampshore.Tests.Battle;

public sealed class MatchRuleTests : GameTest
{
    protected override bool ShowsBattles => false;

    static BattleManager Match => BattleManager.GetInstance();

    [Fact]
    public void Prices_and_slots()
    {
        // The price triples with every star: 2, 2 * 3 = 6, 6 * 3 = 18.
        Assert.Equal([2, 6, 18], Enumerable.Range(1, 3).Select(star => Match.GetSellheroCoin(2, star)));
        Assert.Equal([5, 1, 1, 2, 3, 4, 5, 5], Enumerable.Range(0, 8).Select(Match.GetUnlockRound));
    }

    [Fact]
    public void The_bands_of_an_offer_add_up_the_odds()
    {
        Config.callheroProp1 = [new() { prop = [60, 35, 5] }];
        Match.round = 7;
        // Each band ends where the next begins: 60, then 60 + 35 = 95, then 95 + 5 = 100.
        Assert.Equal([60, 95, 100], Match.GetCardInterval().Values);
        Assert.Equal(15, Match.GetCardPRB(7)[Quality.Orange]);
    }

    [Fact]
    public void Monsters_come_every_fourth_round_and_their_waves_repeat()
    {
        int first = Data.monsterroundlist[0].id;
        int second = Data.monsterroundlist[1].id;
        Match.battletype = BattleType.BattleRank;
        Match.rank = Data.ranklist[0];
        Match.rank.monsterroundlist[0] = [first, second];
        int? Wave(int round)
        {
            Match.round = round;
            return Match.GetMonsterRound()?.id;
        }
        // Rounds 1, 5 and 9 bring monsters. With two waves listed, the third visit starts again at
        // the first.
        Assert.Equal([first, null, null, null, second, null, null, null, first], Enumerable.Range(1, 9).Select(Wave));

        // Round 1 is a monster round, but with no waves listed the answer is null and not an
        // error.
        Match.rank.monsterroundlist[0] = [];
        Assert.Null(Wave(1));
    }

    [Fact]
    public void A_synergy_names_the_step_reached_and_the_next()
    {
        var steps = Data.GetVocationSkillByTargetID((int)VocationType.MAGE);
        static (int, VocationSkillInfo?, VocationSkillInfo?) With(int heroes) =>
            BattleManager.GetVocationSkillProgress(VocationType.MAGE, heroes) is { } at
                ? (at.lv, at.activeVocationSkill, at.nextVocationSkill)
                : default;

        // One hero short of the first step gives level 0 with that step as the next. At the last
        // step there is no next one, however many heroes there are.
        Assert.Equal((0, null, steps[0]), With(steps[0].usecondition - 1));
        Assert.Equal((1, steps[0], steps[1]), With(steps[0].usecondition));
        Assert.Equal((steps.Count, steps[^1], null), With(99));
        // ALL has no progress of its own, so the result is null, which With would turn into an
        // empty tuple.
        Assert.Null(BattleManager.GetVocationSkillProgress(VocationType.ALL, 3));
    }

    [Fact]
    public void A_tower_node_without_a_fight_starts_nothing()
    {
        Match.StartBossChallenge(null);
        Match.StartBossChallenge(new());
        Host.Step(3);
        // A missing node and a node without a stage give different warnings, in the order of the
        // two calls, and neither opens a field.
        Assert.Equal(["没有挑战数据", "没有挑战关卡数据"], TakeLog(LogLevel.Warning));
        Assert.Empty(Match.fieldlist);
    }

    [Fact]
    public void The_art_of_a_battle_holds_each_skin_once_and_what_is_summoned()
    {
        var summoner = Data.herolist.First(hero => Data.GetSkillInfo(hero.skilllist[0])?.damagetype == DamageType.SUMMON);
        var art = new BattleArt();
        // The summoner is listed twice with an empty slot of 0 between. Its skins up to star 2
        // must still appear once each, and the 0 must add nothing.
        art.AddDeck([summoner.id, 0, summoner.id], upToStar: 2);
        Assert.Equal(["lv1", "lv2"], art.Figures.Where(figure => figure.Path.Contains("hero")).Select(figure => figure.Skin));
        Assert.Contains(art.Figures, figure => figure.Path.Contains("monster"));
    }
}
