/*
 * Checks game rules against a save: paying, granting heroes, comparing decks, achievement notices
 * and skipping the tutorials. The tests prepare the account through Save, call GameManager or
 * Manager, and compare what is returned, queued or stored. Where a result has to last, Restart
 * comes before the check, so that the values are those of the reloaded save. Notices need the
 * mission feature, which OpenMissions unlocks by opening stages.
 */
namespace Lampshore.Tests.Core;

public class RuleTests : GameTest
{
    [Fact]
    public void MoneyIsTakenOnlyWhenAskedAndOnlyWhenItIsThere()
    {
        List<MoneyShortage> offers = [];
        int refreshes = 0;
        Manager.MoneyShort += offers.Add;
        SaveData.Hooks.AccountChanged += () => refreshes++;
        Save.AddDiamond(100 - Account.diamond);

        // A balance of exactly 100 is enough, and it stays, since act is false. The next call
        // takes 70 and leaves 30. From then on 70 is 40 short, and only the refusal with a tip
        // makes an offer, of (40, 70). Price type 9 is refused even at a price of zero, without an
        // offer.
        Assert.True(GameManager.IsMoneyEnough(MoneyVo.Diamond, 100, act: false, tip: true));
        Assert.True(GameManager.IsMoneyEnough(MoneyVo.Diamond, 70, act: true, tip: true));
        Assert.False(GameManager.IsMoneyEnough(MoneyVo.Diamond, 70, act: true, tip: false));
        Assert.False(GameManager.IsMoneyEnough(MoneyVo.Diamond, 70, act: true, tip: true));
        Assert.False(GameManager.IsMoneyEnough(pricetype: 9, 0, act: true, tip: true));
        Assert.Equal([new(MoneyVo.Diamond, 40, 70)], offers);
        Assert.Equal(1, refreshes);

        Restart();
        Assert.Equal(30, Account.diamond);
    }

    /// <summary>
    /// The average rating of the owned heroes is scaled up to a full deck, so the range does not
    /// depend on how many heroes a new player starts with.
    /// </summary>
    [Fact]
    public void TheStarterDeckRatesAsTheBalanceExpects() =>
        Assert.InRange(Save.GetMyHerolist().Average(card => card.GetRat()) * SaveData.DeckSlots, 12_000, 14_000);

    [Fact]
    public void NewHeroesAreKnownBeforeTheGrantAlsoWhenTheirCopiesComeInParts()
    {
        var lacking = Save.GetHeroInfoDontHave().ConvertAll(hero => hero.id);
        int need = GameManager.GetWholeHeroToPieceNum(lacking[1]);
        List<Reward> rewards =
        [
            new(RewardType.Hero, lacking[0], 1), new(RewardType.Card, lacking[1], 1), new(RewardType.Card, lacking[1], need - 1),
            new(RewardType.Card, lacking[2], 1), new(RewardType.Hero, Save.GetMyHerolist()[0].ID, 1), new(RewardType.Rune, lacking[3], 99),
        ];
        // Copies of one hero must be added up: 1 and need - 1 make lacking[1] whole. One copy of
        // lacking[2] is too few, the hero of the fifth reward is already owned, and a rune that
        // carries a hero's id must not pass for that hero.
        Assert.Equal(lacking[..2], GameManager.GetNewCardID(rewards));
    }

    [Fact]
    public void ANewHeroIsWorthAFreePlaceOrThatOfAWeakerCard()
    {
        List<int> orange = [Data.GetQuailtyCardDontLimit(Quality.Orange).First(hero => hero.cost == 1).id];
        int filler = Save.GetMyHerolist().First(card => card.GetInfo().cost == 1).ID;
        Save.CardPageIndex(Account.DeckId).ForEach(slot => slot.ID = filler);
        Assert.True(GameManager.GetLowestRatCard(orange));

        // With the filler raised, the card in slot 7 is the weakest, but it costs 2 and the new
        // hero costs 1. Only an equal cost makes a rival, so the answer stays no until slot 3 is
        // emptied.
        Save.CardLevelToLevel(filler, 100);
        Save.UpdateCardGroupInfo(Save.GetMyHerolist().First(card => card.GetInfo().cost == 2).ID, Account.DeckId, 7); // weak, but no rival
        Assert.False(GameManager.GetLowestRatCard(orange));

        Save.UpdateCardGroupInfo(0, Account.DeckId, 3);
        Assert.Equal((true, false), (GameManager.GetLowestRatCard(orange), GameManager.GetLowestRatCard([])));
    }

    [Fact]
    public void AchievementNoticesBeginWithTheFeatureAreMergedAndShowOneAtATime()
    {
        Manager.AddAchievementNotice(1, 0, 0, 1, show: true);
        OpenMissions();

        Manager.AddAchievementNotice(2, 0, 3, 4, show: false);
        Manager.AddAchievementNotice(2, 0, 4, 5, show: false);
        Manager.AddAchievementNotice(3, 1, 8, 9, show: true);
        Manager.AddAchievementNotice(3, 1, 9, 10, show: true);
        Manager.AddAchievementNotice(4, 3, 500, 501, show: false); // beyond its last target
        Manager.ShowAchievementNotice();
        // Notice 1 came before the feature was open and is gone. Notice 2, merged from 3 to 4 and
        // 4 to 5, is already on display and so no longer in the queue, where notice 3 waits with
        // its two steps joined into 8 to 10.
        Assert.Equal([new(3, 1, 8, 10)], Manager.notice);

        var counter = AchievementNoticePanel.Current.gcom.Text("slip.n70.titleShow");
        Assert.Equal("3/5", counter.Text);
        Host.RunUntil(() => counter.Text == "5/5");
        Host.RunUntil(() => counter.Text == "10/20");
        Host.RunUntil(() => !Manager.isnotice);
    }

    [Fact]
    public void NewHeroesAreAnnouncedWhereTheyCountAndBetterOnesWhereTheyCompleteATier()
    {
        const int BlueOrBetter = 7, PurpleOrBetter = 8, Orange = 9; // rows of the table
        OpenMissions();
        Take(Data.GetQuailtyCardDontLimit(Quality.Purple)[..4]);
        Manager.notice.Clear();

        var orange = Data.GetQuailtyCardDontLimit(Quality.Orange)[..2];
        Take(orange);
        var told = Manager.notice.ConvertAll(notice => notice.id);
        Assert.Contains(PurpleOrBetter, told); // the tier of five
        Assert.Contains(Orange, told);
        Assert.DoesNotContain(BlueOrBetter, told);
        var purple = Manager.notice.Find(notice => notice.id == PurpleOrBetter);
        // The two orange heroes count here too and lift the row from 4 to 6, past five.
        Assert.Equal((4, 6), (purple.count, purple.finishcount));

        static void Take(List<HeroInfo> heroes)
        {
            GameManager.ToGetReward(heroes.ConvertAll(hero => new Reward(RewardType.Hero, hero.id, 1)), GetProcess: false, checktask: false);
            GameManager.CountNewHeroes(heroes);
        }
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("dev", 6)]
    public void SkippingTheTutorialsCompletesTheDeckAndOnlyADevelopersNameClearsStages(string name, int cleared)
    {
        Config.skipguide = true;
        PlatformConfig.GetInstance().skipguideName = name;
        Save.SetNickName(name);
        Manager.CheckSkip();
        // Undoes part of the first skip, so that the second call meets a half-finished save. The
        // checks below hold for the state after both calls.
        Save.UpdateCardGroupInfo(0, 1, 0);
        Save.SetGuide(1, 0);
        Manager.GuideStep = 5;
        Manager.CheckSkip();

        Restart();
        Assert.Equal([100, 0, 2, 1], Account.guide[..4]);
        Assert.Equal([0], Account.guidestep.Distinct());
        Assert.Equal([622, 221], Save.CardPageIndex(1)[^2..].Select(slot => slot.ID));
        Assert.True(Save.GetCardSave(622)!.IsHaveHero() && GameManager.TeamChooseUnlock());
        // The stage after the last cleared one is open as well: six cleared stages leave seven
        // saves, none leaves one.
        Assert.Equal((cleared, cleared + 1), (Save.GetLastedClearLevelId(), Save.BigLevelSaves.Count));
    }

    static void OpenMissions()
    {
        // The bound is included: an unlock condition of 3 opens stages 2, 3 and 4, which makes
        // stage 3 a cleared one.
        for (int stage = 1; stage <= Data.GetGuideInfoByName("AchievementBtn")!.unlockcondition; stage++) Save.InitLevelSave(stage + 1);
    }
}
