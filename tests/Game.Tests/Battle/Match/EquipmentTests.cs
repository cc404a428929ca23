/*
 * Arms the player's Ranged hero with a piece that adds attack, and follows that bonus wherever the
 * hero goes. BuyArmedHero writes the piece into the save, opens the board and buys the card; the
 * tests then compare attack values with the plain Info.att or with ArmedAttack.
 */
namespace Lampshore.Tests.Battle;

/// <summary>What the player's card wears helps the player's hero, and nobody else's.</summary>
public sealed class EquipmentTests : BoardTest
{
    static HeroInfo Info => Data.GetHeroInfo(Ranged)!;
    static HeroEquip Blade => Data.heroequiplist.First(piece => piece.attributeadd.addtype == AttributeAddValueType.ATTACKADDVALUE);
    static float ArmedAttack => Info.att + Blade.attributeadd.addvalue;

    /// <summary>
    /// Worked out anew at each read, from a card that belongs to no page. Reading it before and
    /// after the purchase shows whether the player's equipment leaks into it.
    /// </summary>
    static int RivalsRating => new CardInfoVo { heroInfo = Info, level = 1, page = CardInfoVo.NoPage }.Rating;

    [Fact]
    public void A_rival_with_the_same_hero_gains_nothing()
    {
        int unarmed = RivalsRating;
        var own = BuyArmedHero();
        // The other side gets its hero by a card too, so the bonus is ruled out both for a bought
        // hero and for one set up by Rival.
        Other.AddCard(new HandCard(new CardGroup { heroinfo = Info, lv = 1 }), checkupstar: false);

        Assert.Equal(ArmedAttack, own.attribute.att);
        Assert.Equal(Info.att, Rival(Ranged).attribute.att);
        Assert.Equal(Info.att, Assert.Single(Other.myherolist).attribute.att);
        Assert.Equal(unarmed, RivalsRating);
        Assert.True(CardInfoVo.Own(Ranged).Rating > unarmed);
    }

    [Fact]
    public void The_hero_keeps_it_through_a_formation_the_bench_and_as_a_copy()
    {
        BuyArmedHero();
        Field.SetOnFormation(2, Formation.ByRating, inside: false);
        var own = Assert.Single(Field.myherolist);
        Assert.Equal(ArmedAttack, own.attribute.att);

        Own(Melee, row: 5, column: 1).MirrorCopy([own], retainAttributePer: 100, fight: false);
        Assert.Equal(ArmedAttack, Assert.Single(Field.mySummonList).attribute.att);

        // Leaving the board moves the hero to readyherolist, where the attack must still include
        // the piece.
        own.Down(0);
        Assert.Equal(ArmedAttack, Field.readyherolist[0].attribute.att);
    }

    Hero BuyArmedHero()
    {
        // The save has to be changed before the card is fetched and bought, or the hero would come
        // without its piece.
        Save.UpdateHeroEquip(Save.GetCardSave(Ranged)!, Blade.id);
        OpenBoard().AddCard(new HandCard(Field.player.GetCardByID(Ranged)!), checkupstar: false);
        return Assert.Single(Field.myherolist);
    }
}
