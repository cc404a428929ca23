/*
 * Feeds thousands of random keys and clicks into one area of the game, then restarts and checks
 * rules that must hold whatever was pressed: no negative balance, an owned commander, no hero
 * twice in a deck, no rune used beyond its stock.
 */
namespace Lampshore.Tests.Decks;

public class RandomPlayTests : DeckTest
{
    [Theory]
    [InlineData("decks")]
    [InlineData("team")]
    [InlineData("commanders")]
    [InlineData("runes")]
    [InlineData("bag")]
    public void Random_keys_and_clicks_hang_nothing_and_leave_a_team_that_keeps_the_rules(string place)
    {
        const int Steps = 3000;
        // Return is listed twice to double its share to two in seven, which gets deeper into the
        // screens.
        Key[] keys = [Key.Up, Key.Down, Key.Left, Key.Right, Key.Return, Key.Return, Key.Escape];
        // The fixed seed repeats the same sequence, so a failure can be reproduced.
        var dice = new Random(5);
        GivePlenty();
        OpenHub();
        for (int step = 0; step < Steps; step++)
        {
            // Matches only when the main menu is the single open panel, meaning the player has
            // wandered out and is sent back in.
            if (UIControlG.OpenPanels() is [MainMenu]) Open(place);
            if (dice.Next(4) == 0) Host.Click(new(dice.Next(1920), dice.Next(1080)));
            else Host.Press(keys[dice.Next(keys.Length)]);
        }
        Restart();
        Assert.All(new[] { Account.coin, Account.diamond, Account.crystal, Account.runepiece }, held => Assert.True(held >= 0));
        Assert.True(Commanders.IsOwned(Account.ChessPlayerId));
        foreach (int page in Enumerable.Range(1, TeamPages.Count))
        {
            Assert.Distinct(Deck(page).Where(id => id != 0));
            Assert.All(Data.runelist, rune => Assert.True(RuneStock.Spare(rune, page) >= 0));
        }
    }

    static void GivePlenty()
    {
        OwnAll();
        BecomeMember();
        Account.accountlv = 30;
        // Follows the change of level, since setting the field does not itself unlock any slots
        // here.
        Save.CheckRuneSlotUnlockState();
        Grant.Give(
        [
            new(RewardType.Coin, 0, 300_000), new(RewardType.Diamond, 0, 2000), new(RewardType.Crystal, 0, 1000),
            new(RewardType.RunePiece, 0, 2000), new(RewardType.MagicDrug, 0, 3), new(RewardType.MaterialGift, 1, 3),
            new(RewardType.RuneGiftBag, 1, 3),
        ]);
    }

    static void Open(string place)
    {
        switch (place)
        {
            case "decks": OpenEditor(); break;
            case "team": TeamChoosePanel.GetInstance().Open(normal: true, onComplete: null); break;
            case "commanders": ChessPlayerMenuPanel.GetInstance().ShowPanel(); break;
            case "runes": RuneMenuPanel.GetInstance().Open(); break;
            default: BagPanel.GetInstance().Show(true); break;
        }
    }
}
