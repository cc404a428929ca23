/*
 * Drives a ranked match, an adventure fight and a training match through the real panels, checking
 * the game's state after each stretch of keys. The helpers depend on their order: BuildATeam buys
 * from the open offer until the bench holds two heroes, and ArrangeTheTeam then counts on exactly
 * that bench, selling one and deploying the other. PauseAndGoOn and Fight work from the battle
 * panel, so the offer or the team screen has to be backed out of first. Fight returns only when
 * the round has reached its last phase, which lets the caller wait for the next offer or the
 * result.
 */
using Lampshore.Tests.Ranked;

namespace Lampshore.Tests.Battle;

/// <summary>Battles from the first card to the result, with nothing but arrows, OK and Back. Only coins and time are given.</summary>
public sealed class PlayedByKeysTests : RankedTest
{
    /// <summary>
    /// LongestMatch bounds Time.Real and is tested before each further round, so a match that never
    /// settles fails instead of looping.
    /// </summary>
    const int Plenty = 70, LongestMatch = 3600;

    static BattleChooseCardPanel Offer => BattleChooseCardPanel.Current;

    [Fact]
    public void A_ranked_match_of_five_from_the_lobby_through_all_that_a_player_can_do_to_its_settlement()
    {
        Rng.Seed(1);
        EnterMatch();
        Assert.Equal(5, Match.fieldlist.Count);
        Picture("ranked-first");
        AwaitOffer();
        // Buying and arranging take many frames, and the preparation must not run out meanwhile.
        StopTheClock();
        Mine.AddCoin(Plenty, true);
        BuildATeam();
        if (!Offer.uilist.Exists(card => card.IsAvailable)) Choose(Offer.callbtn); // an offer that is all bought can't be kept
        Choose(Offer.lockbtn);
        // A copy, because the comparison comes a round later, when the panel's own list may have
        // been dealt anew.
        List<int> locked = [.. Offer.cardlist];
        Picture("ranked-offer");
        BackTo(Panel);
        ArrangeTheTeam();
        PauseAndGoOn();

        // Looking at a rival only switches BattleField.current; Mine stays the player's own field,
        // which is why the two are compared before and after Escape.
        Choose(Panel.lookbtn);
        Keys(Key.Return);
        Settle();
        Assert.NotSame(Mine, BattleField.current);
        Pass(1);
        Picture("ranked-rival");
        Keys(Key.Escape);
        Settle();
        Assert.Same(Mine, BattleField.current);

        Fight("ranked-monsters");
        // The draft goes round by turns, and a key pressed before the player's turn would not take
        // a card.
        Until(() => MagicCardFightPanel.Current is { } draft && draft.round >= draft.myturn);
        // Bag and used cards are added up, so the check for one more card holds wherever the new
        // one ends up.
        int cards = Mine.player.equipBagList.Count + Mine.player.usedEquipList.Count;
        Keys(Key.Return);
        AwaitOffer();
        Assert.Equal(cards + 1, Mine.player.equipBagList.Count + Mine.player.usedEquipList.Count);
        Assert.Equal(locked, Offer.cardlist);

        BackTo(Panel);
        Pass(8);
        Picture("ranked-prepare");
        Fight("ranked-duel");
        AwaitOffer();
        // Two fights are over, so round 3 has begun and wins plus losses make 2, whichever way the
        // duel went.
        Assert.Equal((3, 2), (Match.round, Mine.winroundcount + Mine.loseroundcount));

        while (Front is not BattleResultPanel)
        {
            Assert.True(Time.Real < LongestMatch, "The match does not end");
            PlayOn();
            AwaitKeys();
        }
        // Read while the result is still in front; confirming leads on to the ready panel, and the
        // one saved record must then show the same place.
        int place = Account.midQuitPositionInfo[0];
        Assert.Contains("RankChangePanel", ConfirmUntil<BattleReadyPanel>());
        Assert.Equal(place, Assert.Single(Save.rankHistory).recordInfo.rankPosition);
        Assert.Null(BattlePanel.Current);
    }

    [Fact]
    public void An_adventure_fight_ends_with_its_team_kept_for_the_next()
    {
        StartBattle(BattleType.BattleChallenge, seed: 3);
        AwaitOffer();
        Mine.AddCoin(Plenty, true);
        BuildATeam();
        BackTo(Panel);
        ArrangeTheTeam();
        PauseAndGoOn();
        // Ids and stars are taken as values before the fight, and both sides are sorted, so only
        // the make-up of the team counts and not its order.
        var team = Mine.myherolist.ConvertAll(hero => (hero.heroinfo.id, hero.star));

        Fight("adventure");
        Assert.Equal(team.Order(), Save.levelplayerinfo.teamlist.Select(hero => (hero.id, hero.star)).Order());
        Until(() => UIControlG.OpenPanels()[0] != Panel);
    }

    [Fact]
    public void A_training_match_is_played_to_its_end_and_leads_back_to_the_hub()
    {
        OpenHub();
        Match.StartRankBattle(BattleType.BattleTrain, 2);
        AwaitOffer();
        Assert.Null(MainMenu.Current);
        // No hero is bought and the clock is left running, so the rounds go on without keys, and
        // with one point left a single loss ends the match.
        Mine.hp = 1;
        Until(() => Ui.ContainNoticePanel());
        Assert.Equal("训练结束", FrontName);
        Keys(Key.Return);
        Until(() => LoadingPanel.Current == null && MainMenu.Current != null);
        Assert.Null(BattlePanel.Current);
        Assert.Empty(TimeScale.Reasons);
    }

    /// <summary>Refreshes until one hero has two stars, then buys others until two sit on the bench.</summary>
    void BuildATeam()
    {
        // First throws when no card of cost 1 is on offer, so the seeded opening offer has to
        // contain one.
        int favourite = Offer.uilist.First(card => card.IsAvailable && card.info!.cost == 1).info!.id;
        while (!Mine.myherolist.Exists(hero => hero.star == 2)) BuyOrRefresh(id => id == favourite);
        while (Mine.GetReadyHeroCount() < 2) BuyOrRefresh(id => Mine.GetSameHeroCount(id, false)[0] < 2);
    }

    /// <summary>
    /// Takes the first available card that is wanted, or else pays for a refresh. Both must cost
    /// coins, so the loops of BuildATeam fail when the money is gone rather than turn forever.
    /// </summary>
    void BuyOrRefresh(Func<int, bool> wanted)
    {
        int coins = Mine.coin;
        Choose(Offer.uilist.Find(card => card.IsAvailable && wanted(card.info!.id))?.gcom ?? Offer.callbtn);
        Assert.True(Mine.coin < coins);
        Pass(1.5f);
    }

    /// <summary>Sells one hero of the bench, puts the other in the place of one of the board, and moves it.</summary>
    void ArrangeTheTeam()
    {
        // Worked out before the sale, which pays back the hero's cost: 40 coins and a hero of cost
        // 1 must give 41.
        int coins = Mine.coin + Mine.GetReadyFirstHero()!.heroinfo.cost;
        MoveTo(Panel.teambtn);
        Keys(Key.Left, Key.Return, Key.Right);
        Assert.Equal((coins, 1), (Mine.coin, Mine.GetReadyHeroCount()));

        // The hero left on the bench is noted before the swap; afterwards the cursor rests on the
        // cell he was put in, so the button there must hold the same id.
        int deployed = Mine.GetReadyFirstHero()!.heroinfo.id;
        Keys(Key.Left, Key.Return, Key.Up, Key.Return);
        var hero = TeamPanel.Current.currentbtn!.Hero!;
        Assert.Equal(deployed, hero.heroinfo.id);

        var cell = hero.currentgrid;
        Keys(Key.Return, Key.Left, Key.Down, Key.Return);
        Assert.NotSame(cell, hero.currentgrid);
        BackTo(Panel);
    }

    /// <summary>
    /// Escape opens the pause only from the battle panel, hence the move to its ready button first.
    /// The last check matters for what follows, since a pause that stays on would stall the fight.
    /// </summary>
    void PauseAndGoOn()
    {
        MoveTo(Panel.readybtn);
        Keys(Key.Escape);
        Assert.IsType<PausePanel>(Front);
        Assert.True(TimeScale.IsPaused);
        BackTo(Panel);
        Assert.False(TimeScale.IsPaused);
    }

    /// <summary>Declines the tip about the coins that are left.</summary>
    void Fight(string picture)
    {
        Choose(Panel.readybtn);
        // Still being in PREPARE after the press means that the tip opened instead of the fight.
        // Backing out of it and pressing again starts the round.
        if (Mine.progress == RoundProgress.PREPARE)
        {
            BackTo(Panel);
            Choose(Panel.readybtn);
        }
        Until(() => Panel.gcom.Child("startbattle").Alpha == 1);
        Pass(.4f);
        Picture(picture + "-start");
        Until(() => Mine.progress == RoundProgress.FIGHTING2);
        Pass(4);
        Picture(picture + "-fight");
        // The long wait covers the fight itself and the next one its closing phase, so each has
        // the full time limit of Until to itself.
        Until(() => Mine.progress >= RoundProgress.FIGHTEND2);
        Until(() => Mine.progress == RoundProgress.FIGHTEND3);
        Pass(.4f);
        Picture(picture + "-end");
    }
}
