/*
 * Checks rules of a battle field that reach beyond a single unit: the path of a returning shot,
 * vocation counts, damage statistics, the arrival of bought heroes, and what changes while another
 * board is watched. Own, Benched and Rival place units on Field, the player's board, while Other
 * is a second participant's. Nothing moves until Host.Run, Host.RunUntil or FightToTheEnd lets
 * time pass, so a test can look at the state before and after an effect.
 */
using System.Numerics;
using Lampshore.Engine.Audio;

namespace Lampshore.Tests.Battle;

public sealed class FieldTests : BoardTest
{
    /// <summary>
    /// The shot's own cell is not listed at the start but is crossed on the way back, and the cell
    /// at the end appears once. From column 5 of row 2 it passes 6 and 7, then 6 down to 0. From
    /// column 7 there is nothing ahead, so the return begins at once. The rows differ in length:
    /// row 3 begins at column 1, and row 0 reaches only from 1 to 6.
    /// </summary>
    [Theory]
    [InlineData(2, 5, false, "6 7 6 5 4 3 2 1 0")]
    [InlineData(2, 7, false, "6 5 4 3 2 1 0")]
    [InlineData(3, 3, true, "2 1 2 3 4 5 6 7")]
    [InlineData(0, 4, false, "5 6 5 4 3 2 1")]
    public void A_returning_shot_goes_to_the_end_of_its_row_and_all_the_way_back(int row, int column, bool facesLeft, string columns)
    {
        OpenBoard();
        Assert.Equal(columns, string.Join(' ', Field.GetLineReturnGrids(Field.grids[row, column], facesLeft).Select(cell => cell.xindex)));
    }

    [Fact]
    public void A_favour_that_has_run_out_is_gone_from_the_heroes_in_the_next_round()
    {
        var warrior = Own(Data.GetHeroInfoCanUse().First(hero => hero.vocation == VocationType.WARRIOR).id);
        float plain = warrior.attribute.defPer;
        // Only the vocation and the percentage are set, not a number of rounds, so RoundStart must
        // not give the warrior the 50.
        Field.player.addAbilityVocation = VocationType.WARRIOR;
        Field.player.addVocationAbilityPer = 50;
        Field.RoundStart();
        Assert.Equal(plain, warrior.attribute.defPer);
    }

    /// <summary>
    /// The board holds the first warrior twice and the second once, which makes two different
    /// heroes. The third on the bench and the fourth on the rival's side must not count. The data
    /// must contain at least four warriors for the indices to exist.
    /// </summary>
    [Fact]
    public void Vocations_count_different_heroes_on_the_board()
    {
        var warriors = Data.GetHeroInfoCanUse().Where(hero => hero.vocation == VocationType.WARRIOR).Select(hero => hero.id).ToList();
        Own(warriors[0], row: 1);
        Own(warriors[0], row: 2);
        Own(warriors[1], row: 3);
        Benched(warriors[2]);
        Rival(warriors[3]);
        Assert.Equal(2, Field.TotalVoactionCount(VocationType.WARRIOR));
    }

    [Fact]
    public void Statistics_credit_summons_to_their_summoner_and_change_nothing()
    {
        var summoner = Own(row: 1);
        var other = Own(row: 2);
        // The last argument ties the summon to its summoner, and the statistics follow that tie.
        var summon = Field.InitMonster(Data.monsterList[0].id, 1, 1, Field.grids[3, 3], TeamType.SELF, summoner);
        summoner.attribute.dps = 10;
        summon.attribute.dps = 5;
        other.attribute.dps = 20;

        // The summoner's 10 and the summon's 5 make 15, which ranks below the other hero's 20.
        // Asking twice shows that the sum is not written back into the summoner: it would be 20
        // the second time.
        for (int i = 0; i < 2; i++)
            Assert.Equal([(other, 20), (summoner, 15)], Field.GetDpsList(TeamType.SELF).Select(tally => (tally.hero, tally.dps)));
        // The statistics are sorted by damage, but the team list they are drawn from must keep its
        // own order.
        Assert.Equal([summoner, other], Field.myherolist);
    }

    [Fact]
    public void A_bought_hero_appears_when_its_orb_arrives_and_a_merged_one_grows_strong()
    {
        OpenBoard().AddCard(new HandCard(Melee, 1, 1, 0, 0), checkupstar: true, Vector2.Zero);
        var hero = Field.myherolist[0];
        float health = hero.attribute.maxhp;
        // The hero is in the list at once, while its figure stays hidden until the orb lands.
        Assert.False(hero.skeleton.Owner.Active);
        Host.Run(.4f);
        Assert.True(hero.skeleton.Owner.Active);

        // Two more cards make three of a kind. The surviving hero is looked up again afterwards,
        // as it need not be the object held so far.
        for (int i = 0; i < 2; i++) Field.AddCard(new HandCard(Melee, 1, 1, 0, 0), checkupstar: true, Vector2.Zero);
        Host.Run(1.4f);
        hero = Assert.Single(Field.GetTeamAndReadyHeroes());
        Assert.True(hero is { star: 2, skeleton.Owner.Active: true } && hero.attribute.maxhp > health);
        Assert.Empty(Field.heroenergylist);
    }

    /// <summary>
    /// Other.ChangeTo turns the view away from the player's board. His three-star hero must still
    /// win within twenty seconds of game time.
    /// </summary>
    [Fact]
    public void Watching_another_board_does_not_slow_the_players_own_fight()
    {
        OpenBoard();
        Own(star: 3);
        Rival();
        Other.ChangeTo(false);
        Assert.True(FightToTheEnd(seconds: 20));
    }

    [Fact]
    public void The_players_own_fight_is_not_heard_while_he_watches_another_board()
    {
        OpenBoard(type: BattleType.BattleRank);
        Own();
        Rival();
        Other.ChangeTo(false);
        List<string> heard = [];
        // Listening begins after the change of board, so only sounds of the fight can end up in
        // the list.
        Sound.Played += heard.Add;
        FightToTheEnd();
        Assert.Empty(heard);
    }

    /// <summary>
    /// Opening the offer moves the camera to a field of view of 48. Half a second after leaving it,
    /// all tweens of the camera are killed, so a closing that waits for the camera's own tween to
    /// finish would never come to its end.
    /// </summary>
    [Fact]
    public void Leaving_the_card_offer_ends_even_when_the_camera_is_taken_over()
    {
        OpenBoard().EnterChooseCard(refreshgrid: true);
        Host.Run(3);
        Assert.Equal(48, Camera.Main.FieldOfView);

        Field.QuitChooseCard();
        Host.Run(.5f);
        Tween.KillAll(Camera.Main.Owner);
        // The closing must still be under way here, otherwise the kill would have hit nothing and
        // the wait below would prove nothing.
        Assert.False(Field.ClosePanelEndEffect);
        Host.RunUntil(() => Field.ClosePanelEndEffect, seconds: 3);
    }
}
