/*
 * Takes ranked matches through the end of a round: the damage statistics, the standings and the
 * draft in which the players choose magic cards in turn. Some tests set the round or the hp of the
 * players directly to reach a certain state, then let the match run and wait for panels or draft
 * rounds. The draft is read through its current panel, whose list of players gives the order of
 * turns and whose items know whether they are taken.
 */
namespace Lampshore.Tests.Battle;

public sealed class DraftTests : LiveBattleTest
{
    static MagicCardFightPanel Draft => MagicCardFightPanel.Current;

    public DraftTests() => Account.nickname = "晨星棋手";

    [Fact]
    public void StatisticsNameTheWinnerAndMeasureBothTeamsAgainstTheBest()
    {
        StartBattle(BattleType.BattleRank);
        SkipOffer();
        // The match is put at round 5 and ended there, so the fight that follows is round 6 and
        // the wait at the end of the test is for round 7.
        Match.round = 5;
        Match.showSupply = false;
        Match.magicCardFightCount = 0;
        Match.RoundOver();
        AwaitOffer();
        Keys(Key.Escape);
        GiveHeroes(6);
        Until(() => RoundDpsPanel.Current != null);
        Pass(2);
        Picture("statistics-full");

        var view = RoundDpsPanel.Current.gcom;
        var own = Mine.GetHeroListSortByStarQuality(TeamType.SELF);
        // The best value of both teams together is the measure for every bar. With 200 as the
        // best, a hero with 50 fills a quarter of the bar, even if 50 is the best of its own side.
        float best = own.Concat(Mine.GetHeroListSortByStarQuality(TeamType.RIVAL)).Max(tally => tally.dps);
        Assert.Equal(6, own.Count);
        foreach (var (row, tally) in own.Index())
        {
            Assert.Equal($"{tally.dps}", view.Text($"selfDps{row}.dps.value").Text);
            Assert.Equal(tally.dps / best, view.Progress($"selfDps{row}.dps").Share, precision: 3);
        }
        // Untouched hp means the round was won; any loss of hp means it was lost, and the text
        // must say the same.
        Assert.Contains(Mine.hp == Mine.maxhp ? "胜利" : "失败", view.Text("selfStateText").Text);

        Until(() => RoundReportPanel.Current != null, seconds: 11);
        Pass(1);
        Picture("standings-real");
        Until(() => Match.round == 7, seconds: 8);
    }

    [Fact]
    public void AMatchGoesThroughStarterCardReportsAndDraftIntoItsSecondRound()
    {
        StartBattle(BattleType.BattleRank);
        Until(() => MagicCardSelectPanel.Current != null);
        Pass(1.5f);
        Picture("starter");
        while (!BattleChooseCardPanel.IsOpen) Host.Press(Key.Return);
        Assert.NotEmpty(BattleChooseCardPanel.Current.cardlist);
        SkipOffer();
        Assert.All(Match.fieldlist, field => Assert.Equal([10001], field.player.GetEquipList()));

        GiveHeroes(2);
        Choose(Panel.readybtng.gobj);
        // The tip does not come up in every case, so it is answered if it is there and the fight
        // goes ahead from it.
        if (Front is BattleTipPanel tip) Choose(tip.gcom.Child("battle"));
        Until(() => RoundDpsPanel.Current != null);
        Pass(2);
        Picture("statistics");
        Keys(Key.Return);
        Assert.IsType<RoundReportPanel>(Front);

        Until(() => Draft is { round: > 0 });
        // A press before the player's turn must do no harm to the draft.
        if (Draft.round < Draft.myturn) Keys(Key.Return);
        Until(() => Draft.round >= Draft.myturn);
        // The last free card is taken, and the choice is made through the parent of its button,
        // which is the object that holds the focus.
        var wanted = Draft.magicCardItems.FindLast(card => !card.selectfinish)!;
        Choose((Engine.Ui.UiObject)wanted.button.Parent!);
        AwaitOffer();

        Assert.Equal(2, Match.round);
        Assert.Equal([10001, wanted.magicCard.id], Mine.player.GetEquipList());
        // Index 0 is the starter card and index 1 the drafted one. Five distinct ids show that no
        // two of the five players got the same card.
        Assert.Equal(5, Match.fieldlist.Select(field => field.player.GetEquipList()[1]).Distinct().Count());
    }

    [Fact]
    public void TheWeakestChoosesFirstAndAPlayerWhoWaitsGetsAFreeCard()
    {
        StartBattle(BattleType.BattleRank);
        SkipOffer();
        StopTheClock();
        var others = Match.fieldlist.FindAll(field => field != Mine);
        others[0].hp = 3;
        others[1].hp = Mine.hp = 8;
        others[2].hp = 0;
        Match.FieldDead(others[2]);
        MagicCard? taken = null;
        MagicCardFightPanel.GetInstance().Refresh(card => taken = card);
        // Low hp chooses first: 3 comes before 8, and the untouched player is last. The player and
        // others[1] tie at 8, where the player goes first. The fallen one has no turn.
        Assert.Equal([others[0], Mine, others[1], others[3]], Draft.playeruilist.Select(entry => entry.Field));

        Pass(3);
        Picture("draft-opening");
        Keys(Key.Return);
        Assert.Contains("还未轮到您选卡,请等待", Toasts);
        // Marks the first card as taken while the player waits, so the focus has to be on another,
        // free card when the turn comes.
        Draft.magicCardItems[0].selectfinish = true;
        Until(() => Draft.round >= Draft.myturn);
        Assert.Contains(Draft.magicCardItems, card => card.button.Parent == Focused && !card.selectfinish);
        // The player is second in order and has not chosen, yet the draft moves on to the third
        // turn.
        Until(() => Draft.round == 3);
        Pass(2.5f);
        Picture("draft-turn");
        Click(Draft.playeruilist[0].currentchoosecard.button);
        Assert.Contains("晚了一步,已经被其他棋手抢走了", Toasts);

        var wanted = Draft.magicCardItems.Find(card => !card.selectfinish)!;
        MoveTo((Engine.Ui.UiObject)wanted.button.Parent!);
        // The third player takes the card under the player's focus just before the press. The
        // press must then choose nothing, and the focus has to move to a card that is still free.
        Draft.playeruilist[2].LookAt(wanted);
        Draft.playeruilist[2].TakeNow();
        Host.Press(Key.Return);
        Assert.False(Draft.playeruilist[1].magicChooseFinish, "The OK was meant for the card that is gone");
        Assert.Contains(Draft.magicCardItems, card => card.button.Parent == Focused && !card.selectfinish);

        // No further key is sent, so the card that arrives here is the one given to a player who
        // let the draft run out.
        Until(() => taken != null);
        Assert.Equal([10001, taken!.id], Mine.player.GetEquipList());
        Assert.Equal(4, Match.fieldlist.Select(field => field.player.GetEquipList()[1]).Distinct().Count());
        // The fallen player keeps the starter card and gets nothing from the draft.
        Assert.Single(others[2].player.equipBagList);
    }
}
