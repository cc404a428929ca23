/*
 * Walks through the shops with random input and with the mouse alone, to show that no path leaves
 * the hub deaf or the save wrong. The random test re-enters by its door whenever it is back in the
 * hub, then restarts the game and compares the holdings. The mouse tests follow whole purchases
 * through Tap and ClickBackTo, including a membership or an exchange that interrupts them.
 */
namespace Lampshore.Tests.Shop;

/// <summary>Whatever sells something, for a player with a mouse and for one who presses anything.</summary>
public sealed class ShopHandsTests : ShopTest
{
    /// <summary>
    /// Each action opens one seller and is called again whenever the random walk has returned to
    /// the hub. For the chest, a negative slot from GetBox is raised to 0, so the panel opens on
    /// the first slot instead of failing.
    /// </summary>
    static readonly Dictionary<string, Action> doors = new()
    {
        ["shop"] = () => ShopPanel.GetInstance().Refresh(ShopJumpType.Number),
        ["materials"] = () => ShopPanel.GetInstance().Refresh(ShopJumpType.Material),
        ["stamina"] = () => PowerShopPanel.GetInstance().Show(true),
        ["pieces"] = () => CallHeroPanel.GetInstance().Open(CallHeroSelType.PIECESHOP),
        ["summons"] = () => CallHeroPanel.GetInstance().Open(CallHeroSelType.NORMALDIA),
        ["chest"] = () => BoxDetailPanel.GetInstance().Open(Save.boxsave[Math.Max(0, Save.GetBox(BoxType.GoldBox))]),
        ["king"] = () => OpenBoxPanel.GetInstance().Open(BoxType.KingBox),
    };

    public static TheoryData<string> Doors => [.. doors.Keys];

    /// <summary>
    /// One line of text for comparing before and after a restart. Its separators are spaces, so a
    /// minus sign can only come from an amount below zero, which the random test looks for.
    /// </summary>
    static string Holdings =>
        $"{Account.coin} {Account.diamond} {Account.crystal} {Save.IsVip()} {Save.cardsaves.Sum(card => card.Count + card.Level)}";

    /// <summary>Prompts and a hero's page lead on to these, and Back does not end a battle.</summary>
    static bool LeadsToBattles(GPanelBase screen) =>
        screen is MapScenePanel or BattleReadyPanel or TaskGatherPanel or ChallengeEntrancePanel;

    [Theory]
    [MemberData(nameof(Doors))]
    public void Random_keys_and_clicks_leave_a_hub_that_listens_and_a_save_that_agrees(string door)
    {
        SetPurses(coins: 9000, diamonds: 600, crystals: 400);
        // The fixed seed repeats the same moves in each run, so a failure can be reproduced.
        var random = new Random(4);
        Key[] keys = [Key.Up, Key.Down, Key.Left, Key.Right, Key.Return, Key.Return, Key.Return, Key.Escape];
        for (int move = 0; move < 700; move++)
        {
            // The hub is entered again and battles are left at once. Otherwise one move in four is
            // a click anywhere on the 1920 by 1080 screen and the rest are keys, three of the
            // eight being OK, so that many purchases are attempted.
            if (UIControlG.OpenPanels()[0] == Hub) EnterAgain();
            else if (LeadsToBattles(Front)) BackTo(Hub);
            else if (random.Next(4) == 0) Host.Click(new(random.Next(1920), random.Next(1080)));
            else Host.Press(keys[random.Next(keys.Length)]);
        }
        BackTo(Hub);
        Assert.True(Rivizide.GetInstance().cancontrol);
        string holdings = Holdings;
        Assert.DoesNotContain("-", holdings);
        // What is read back from the save has to match what was held in memory.
        Restart();
        Assert.Equal(holdings, Holdings);

        void EnterAgain()
        {
            if (Front == Hub) doors[door]();
        }
    }

    [Fact]
    public void The_mouse_alone_joins_and_buys_the_members_chest()
    {
        SetPurses(coins: 3500, diamonds: 0);
        Click(Hub.ButtonOf(MainMenu.Entries.Shop));
        // The first tap asks for the membership, which is bought on the way; the chest itself is
        // paid for only after the return to its panel.
        Tap("ShopList#0.MemberBox", "body.n69", "body.SureBtn", "notice.YesBtn", "notice.YesBtn");
        Host.Run(.5f);
        ClickBackTo(BoxDetailPanel.Current);
        Tap("body.n69");
        ClickBackTo(Hub);
        Assert.Equal((true, false, "- - - -"), (Save.IsVip(), Save.HaventBuyMemberBox(), Row()));

        // A slot counts as free only if it is empty and has no start time. Four dashes show that
        // the chest was opened at once and took no slot.
        static string Row() => string.Join(' ', Save.boxsave.Select(slot => slot.IsEmpty && !slot.starttime.IsSet() ? "-" : "used"));
    }

    [Fact]
    public void The_mouse_alone_exchanges_crystals_for_the_pieces_it_wants()
    {
        SetPurses(coins: 0, diamonds: 100);
        Click(Hub.ButtonOf(MainMenu.Entries.Summon));
        Settle();
        Click(CallHeroPanel.Current.EntryOf(CallHeroSelType.PIECESHOP));
        int copies = Save.cardsaves.Sum(card => card.Count);
        Tap("piecelist#0", "body.buyBtn0", "exchangeCom.item1.exchangeBtn");
        ClickBackTo(BuyPiecePanel.Current);
        Tap("body.buyBtn0");
        ClickBackTo(Hub);
        // The exchange gives just the crystals that are missing, so none remain after the
        // purchase, and the cards have grown in number.
        Assert.Equal((0, true), (Account.crystal, Save.cardsaves.Sum(card => card.Count) > copies));
    }

    [Fact]
    public void A_click_cuts_the_summons_opening_short()
    {
        CallEffectPanel.GetInstance().Refresh(FirstLTDPanel.GetReward(), CallHeroSelType.FIRSTLTD);
        Host.Run(1);
        // A second into the opening, a click in the middle of the screen has to jump to the step
        // that shows the cards.
        Host.Click(new(960, 540));
        Assert.Equal("cards", CallEffectPanel.Current.GetControllerNowName("step"));
    }

    [Fact]
    public void The_dormant_pass_sells_nothing()
    {
        MonthlyPassPanel.GetInstance().Show(true);
        Tap("body.buyBtn");
        // The pass counts as bought on its own panel, yet gives no membership.
        Assert.Equal((true, false), (MonthlyPassPanel.Current.GetController("buyState").IsOn, Save.IsVip()));
        Host.Press(Key.Escape);
        Assert.Same(Hub, Front);
    }
}
