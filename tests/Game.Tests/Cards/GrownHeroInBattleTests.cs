/*
 * Checks that a hero fights with the values its detail page shows. The test grows and stores one
 * hero, reads hp, attack and defence from the page, puts the hero on the field and compares once
 * the fight has begun. Buy gets the hero from the offers of a new adventure, Keep from a team set
 * up before the adventure starts, and both must give the same numbers.
 */
using Lampshore.Tests.Battle;

namespace Lampshore.Tests.Cards;

public class GrownHeroInBattleTests : PreparationTest
{
    const int BlueGunner = 2101, Level = 17, Stage = 12;

    /// <summary>Its skill raises none of a hero's values.</summary>
    const int Commander = 3;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hero_fights_with_the_numbers_of_its_page_and_its_awakening_on_top(bool keptFromLastFight)
    {
        var card = Save.GetCardSave(Gunner)!;
        Save.UpdateHeroSaveId(card, BlueGunner, Level);
        Save.UpdateCardGroupNewId(Gunner, BlueGunner);
        CardGrowth.MissingPieces(card).ForEach(piece => Save.UpdateHeroEquip(card, piece.id));
        card.awakenLvs[0] = 1;
        Save.UpdateHeroAwakenLevel(card);
        // A percentage on top of the page's value: 100 would double it. The asserts multiply
        // maximum hp by it but expect attack and defence exactly as the page has them.
        float awakening = 1 + CardGrowth.Node(card.GetInfo(), 0).addValueList[0] / 100;
        Save.AddChessPlayer(Commander, state: 1, pieceCount: 0);
        Commanders.Use(Commander);
        Restart();
        Config.skiploading = true;

        CardDetailPanel.GetInstance().Open(Gunner);
        int[] page = [.. "hp att def".Split(' ').Select(line => int.Parse(Front.gcom.Text(line + ".value").Text))];
        Keys(Key.Escape);

        var hero = keptFromLastFight ? Keep() : Buy();
        BackTo(Panel);
        Mine.AddCoin(-Mine.coin, true);
        // One press need not end the preparation, so the loop returns to the panel and presses
        // again until the progress changes.
        while (Mine.progress == RoundProgress.PREPARE)
        {
            BackTo(Panel);
            Choose(Panel.readybtn);
        }
        Until(() => Mine.progress == RoundProgress.FIGHTING2);
        Assert.Equal(page[0] * awakening, hero.attribute.maxhp, tolerance: .01f);
        Assert.Equal((page[1], page[2]), (hero.attribute.GetFinalAtt(), hero.attribute.GetFinalDef()));
    }

    Hero Buy()
    {
        StartAdventure(Stage, coins: 200);
        // While the gunner is not on offer the call button is chosen instead, and the loop ends
        // once a hero is owned.
        while (Mine.myherolist.Count == 0)
        {
            Choose(Offer.uilist.Find(card => card.info?.id == BlueGunner)?.gcom ?? Offer.callbtn);
            Pass(1.5f);
        }
        return Mine.myherolist.Single();
    }

    Hero Keep()
    {
        StartAdventure(Stage, fight: 1, prepare: () =>
        {
            Run.teamlist = [new() { id = BlueGunner, star = 1, lv = Level }];
            Run.teamlist[0].setpos(3, 3);
        });
        return Mine.myherolist.Single();
    }
}
