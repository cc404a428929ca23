/*
 * Repeats the random draws behind the tower 500 times each, so that a rule broken only now and
 * then has many chances to show. A test stages a save, rolls camp offers or shop stock straight
 * from GameManager, and checks each result without opening a screen. The camp tests roll two camps
 * per floor through one shared list and expect eight different IDs from them.
 */
using System.Text.Json.Nodes;

namespace Lampshore.Tests.Tower;

/// <summary>Whom the camps of a floor offer, and what the stall sells.</summary>
public sealed class TowerRollTests : TowerTest
{
    const int Draws = 500;

    static void Own(IEnumerable<HeroSave> cards, int level = 1) => cards.ToList().ForEach(card => card.Level = level);

    /// <summary>What the two camps of one floor offer.</summary>
    static List<JsonNode> Camps(int difficulty)
    {
        // Both calls get this same list, which is how the second camp can take account of the
        // first.
        var floor = new List<NewHeroInfo>();
        return [.. GameManager.randomBCHelper(floor, 1, difficulty), .. GameManager.randomBCHelper(floor, 1, difficulty)];
    }

    [Theory]
    [InlineData(3, new[] { Quality.Blue, Quality.Purple }, 18, 21, 0)]
    [InlineData(6, new[] { Quality.Orange }, 68, 71, 1)]
    public void CampsOfferHeroesWhomThePlayerLacksAsStrongAsTheFloor(
        int difficulty, Quality[] qualities, int lowest, int highest, int treasure)
    {
        StageRun();
        for (int floor = 0; floor < Draws; floor++)
        {
            var offers = Camps(difficulty);
            Assert.Equal(8, offers.DistinctBy(offer => offer.Int("ID")).Count());
            Assert.All(offers, offer =>
            {
                Assert.Equal((1, treasure), (offer.Int("IsHero"), offer.Int("PerEquipLv")));
                Assert.Contains(Data.GetHeroInfo(offer.Int("ID"))!.quality, qualities);
                Assert.InRange(offer.Int("Lv"), lowest, highest);
                Assert.False(Save.GetCardSave(offer.Int("ID"))!.IsHaveHero());
            });
        }
    }

    [Fact]
    public void WhoHasEveryHeroMeetsMonstersAndNobodyTwice()
    {
        StageRun();
        Own(Save.cardsaves);
        var helpers = Camps(difficulty: 1)[..3];
        // Three offers join the team, so later floors must avoid them too: 8 offers + 3 helpers =
        // 11 different IDs.
        helpers.ForEach(helper => TowerRun.Team.teamhelper.Add(helper.DeepClone()));
        for (int floor = 0; floor < Draws; floor++)
        {
            var offers = Camps(difficulty: 1);
            Assert.All(offers, offer => Assert.False(Data.GetMonsterInfo(offer.Int("ID"))!.boss));
            Assert.Equal(8 + 3, offers.Concat(helpers).DistinctBy(offer => offer.Int("ID")).Count());
        }
    }

    [Fact]
    public void TheStallSellsCopiesOfHeroesWhoCanUseThemAndAtTimesOfANewOne()
    {
        var blue = Save.cardsaves.FindAll(card => card.GetInfo().quality == Quality.Blue);
        // Order matters from here: places 0 and 1 end up full-grown, 2 and 3 owned at level 1, the
        // rest at level 0, and the loop tells them apart by place.
        Own(blue, level: 0);
        Own(blue[..2], Config.MaxCardLevel);
        Own(blue[2..4]);
        int known = 0, unknown = 0;
        for (int stock = 0; stock < Draws; stock++)
        {
            var cards = GameManager.randomShopItem().Where(item => item.Int("type") == (int)RewardType.Card);
            // FindIndex gives -1 for a card that is not blue, so Max passes over it. A stock
            // without cards would make Max throw.
            int place = cards.Select(item => blue.FindIndex(card => card.ID == item.Int("id"))).Max();
            Assert.False(place < 2, "It sells copies of a hero who is full-grown");
            if (place < 4) known++;
            else unknown++;
        }
        // With 500 draws, this allows 25 to 166 unknown heroes: 166 leaves 334 known, and half of
        // that is 167.
        Assert.InRange(unknown, Draws / 20, known / 2);
    }
}
