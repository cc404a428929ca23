using Lampshore.Game;

namespace Lampshore.Tests;

public sealed class DraftTests : LiveBattleTest
{
    static MagicCardFightPanel Draft => MagicCardFightPanel.Current;

    [Fact]
    public void AMatchGoesThroughStarterCardReportsAndDraftIntoItsSecondRound()
    {
        StartBattle(BattleType.BattleRank);
        Until(() => MagicCardSelectPanel.Current != null);
        Pass(1.5f);
        Picture("starter");
        SkipOffer();
        Assert.All(Match.fieldlist, field => Assert.Equal([10001], field.player.GetEquipList()));

        GiveHeroes(2);
        Choose(Panel.readybtng.gobj);
        if (Front is BattleTipPanel tip) Choose(tip.gcom.Child("battle"));
        Until(() => RoundDpsPanel.Current != null);
        Pass(2);
        Picture("statistics");
        Keys(Key.Return);
        Assert.IsType<RoundReportPanel>(Front);

        Until(() => Draft is { round: > 0 });
        Keys(Key.Return);
        Until(() => Draft.round >= Draft.myturn);
        var wanted = Draft.magicCardItems.FindLast(card => !card.selectfinish)!;
        Choose((Engine.Ui.UiObject)wanted.button.Parent!);
        AwaitOffer();

        Assert.Equal(2, Match.round);
        Assert.Equal([10001, wanted.magicCard.id], Mine.player.GetEquipList());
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
        Assert.Equal([others[0], Mine, others[1], others[3]], Draft.playeruilist.Select(entry => entry.Field));

        Pass(3);
        Picture("draft-opening");
        Keys(Key.Return);
        Assert.Contains("还未轮到您选卡,请等待", Toasts);
        Until(() => Draft.round == 3);
        Pass(2.5f);
        Picture("draft-turn");
        Choose((Engine.Ui.UiObject)Draft.playeruilist[0].currentchoosecard.button.Parent!);
        Assert.Contains("晚了一步,已经被其他棋手抢走了", Toasts);

        Until(() => taken != null);
        Assert.Equal([10001, taken!.id], Mine.player.GetEquipList());
        Assert.Equal(4, Match.fieldlist.Select(field => field.player.GetEquipList()[1]).Distinct().Count());
        Assert.Single(others[2].player.equipBagList);
    }
}
