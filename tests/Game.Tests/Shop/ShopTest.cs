/*
 * Sets the stage for tests that buy things: the constructor makes a veteran, empties the purses
 * and only then opens the hub, so a test starts there with known balances.
 */
namespace Lampshore.Tests.Shop;

/// <summary>A veteran in the hub, with empty purses.</summary>
public abstract class ShopTest : GameTest
{
    protected ShopTest()
    {
        Staging.Veteran();
        SetPurses(coins: 0, diamonds: 0);
        OpenHub();
    }

    protected static MainMenu Hub => MainMenu.Current;
    protected static ShopPanel Shop => ShopPanel.Current;

    /// <summary>
    /// The Save calls take differences, so each purse gets target minus current: going from 300 to
    /// 0 adds -300.
    /// </summary>
    protected static void SetPurses(int coins, int diamonds, int crystals = 0)
    {
        Save.AddCoin(coins - Account.coin);
        Save.AddDiamond(diamonds - Account.diamond);
        Save.AddCrystal(crystals - Account.crystal);
    }

    protected static void BecomeMember() => Grant.Give([new(RewardType.VIP, 0, 1)]);

    protected void OpenShop() => Choose(Hub.ButtonOf(MainMenu.Entries.Shop));

    /// <summary>Agrees to the game's question, and then answers the payment kit's.</summary>
    protected void Pay(Key answer = Key.Return)
    {
        Agree();
        Assert.Contains("荷包里还有", FrontName);
        Keys(answer);
        Host.Run(.5f);
    }

    protected void HammerOk()
    {
        Settle();
        // No frames are run between presses by this loop, unlike Settle before it.
        for (int press = 0; press < 60; press++) Host.Press(Key.Return);
    }
}
