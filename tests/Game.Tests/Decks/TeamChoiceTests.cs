/*
 * Covers the team choice shown before a battle, where deck, commander and rune page are picked,
 * along with its countdown and the tower's view of a team. OpenChoice passes two callbacks that
 * write "go" or "back" into outcomes, so a test can tell how the screen was left, and that it was
 * left once. The flag normal separates the choice before a battle from the one inside a match, and
 * the two treat a deck with a gap and the way back differently.
 */
using System.Text.Json.Nodes;
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Decks;

public class TeamChoiceTests : DeckTest
{
    /// <summary>
    /// Starts empty in each test, because xUnit creates a new instance of the class for every case.
    /// </summary>
    readonly List<string> outcomes = [];

    void OpenChoice(bool normal = true) =>
        TeamChoosePanel.GetInstance().Open(normal, () => outcomes.Add("go"), () => outcomes.Add("back"), power: normal ? 5 : 0);

    [Fact]
    public void With_nothing_to_choose_it_only_completes()
    {
        // Replaces the veteran account that the base constructor set up, since that one does have
        // choices to make.
        Restart(newGame: true);
        OpenChoice();
        Assert.Null(TeamChoosePanel.Current);
        Assert.Equal(["go"], outcomes);
    }

    [Fact]
    public void What_is_chosen_by_keys_is_the_team_of_the_next_battle_after_a_restart()
    {
        OwnAll();
        BecomeMember();
        Save.AddChessPlayer(6, 1, 0);
        OpenChoice();
        Assert.Empty(Unreachable(Front));

        Press("cardSelectBtn");
        // Buttons count from 0 and pages from 1, so this is deck 2. It is unfinished: the message
        // leads into the editor, a quick build fills the deck, and the same button accepts it
        // further down.
        Press("operation1Btn");
        Assert.StartsWith("当前卡组未完成", FrontName);
        Keys(Key.Return);
        Press("quickbtn");
        Keys(Key.Return, Key.Escape, Key.Escape);
        Picture("team-decks");
        Press("operation1Btn");

        Press("chessPlayerSelectBtn");
        Keys(Key.Left);
        Assert.Equal("更 换", Part("operationBtn").Title);
        Picture("team-commanders");
        Keys(Key.Return);

        Press("runeSelectBtn");
        Picture("team-runes");
        Press("operation2Btn");
        Picture("team-chosen");
        Press("confirmBtn");
        Assert.Equal(["go"], outcomes);

        Restart();
        var side = GameManager.SelfPlayer();
        // The quick build that was taken by a bare Return is the first in the list, the one by
        // rating.
        Assert.Equal(DeckRules.Build(DeckRules.ByRating), side.cardlist.Select(card => card.heroinfo.id));
        Assert.Equal((2, 6, 3), (Account.DeckId, side.chessplayer, Account.RuneId));
    }

    [Theory]
    [InlineData(true, "卡组未填满，无法开战", "back")]
    [InlineData(false, "卡组未填满，无法返回", null)]
    public void A_deck_with_a_gap_is_not_taken_into_a_match(bool normal, string refusal, string? afterBack)
    {
        Save.UpdateCardGroupInfo(0, 1, 3);
        OpenChoice(normal);
        Keys(Key.Return);
        Assert.Equal([refusal], Toasts);
        Keys(Key.Escape);
        // Before a battle Escape leaves with "back"; inside a match it does not leave, so outcomes
        // stays empty and SingleOrDefault gives null.
        Assert.Equal(afterBack, outcomes.SingleOrDefault());
    }

    [Fact]
    public void A_player_who_only_presses_OK_is_led_into_the_gap()
    {
        Save.UpdateCardGroupInfo(0, 1, 3);
        // Return alone, pressed until the chooser appears, has to lead through the refusal to the
        // empty slot; one more press fills it.
        OpenChoice();
        while (Front is not CardChoosePanel) Keys(Key.Return);
        Keys(Key.Return);
        while (Front is not TeamChoosePanel) Keys(Key.Escape);
        Assert.True(Save.CardGroupIsFull(1));
        Press("operation0Btn");
        Press("confirmBtn");
        Assert.Equal(["go"], outcomes);
    }

    [Fact]
    public void A_former_members_deck_with_a_gap_is_refused_and_the_first_deck_can_take_its_place()
    {
        // Sets deck 2 directly, without a membership, as an expired one would leave it.
        Account.DeckId = 2;
        Save.UpdateCardGroupInfo(0, 2, 3);
        OpenChoice();
        Keys(Key.Return);
        Assert.Equal(["卡组未填满，无法开战"], Toasts);
        Assert.Empty(outcomes);

        Keys(Key.Escape);
        Assert.IsType<TeamChoosePanel>(Front);
        // The deck still has its gap, so confirming leads back to the decks, where the first
        // button switches to deck 1 and lets the second confirmation pass.
        Press("confirmBtn");
        Press("operation0Btn");
        Press("confirmBtn");
        Assert.Equal(("go", 1), (outcomes.Single(), Account.DeckId));
    }

    [Fact]
    public void A_player_who_cannot_mend_the_deck_may_go_back_to_the_match()
    {
        Save.UpdateCardGroupInfo(0, 1, 3);
        // Puts the deck lesson back to its start. For such a player Escape closes the choice
        // inside a match in spite of the gap.
        Lessons.Deck.Set(0);
        Lessons.Deck.SetStep(0);
        OpenChoice(normal: false);
        Keys(Key.Escape);
        Assert.Null(TeamChoosePanel.Current);
    }

    [Theory]
    [InlineData("cardSelectBtn", "会员专属卡组\n是否开通获取?")]
    [InlineData("runeSelectBtn", "会员专属符文页\n是否开通获取?")]
    public void The_other_pages_are_for_members(string entry, string offer)
    {
        OpenChoice();
        Click(Part(entry));
        Picture(entry + "-locked");
        Assert.Equal(["确 认", "解 锁"], new[] { Part("operation0Btn").Title, Part("operation1Btn").Title });
        Click(Part("operation1Btn"));
        Assert.Equal(offer, FrontName);
        Keys(Key.Escape);
        // The first press leaves the list of pages and the second the whole choice, so "back" is
        // reported once.
        Click(Part("BackBtn"));
        Click(Part("BackBtn"));
        Assert.Equal(["back"], outcomes);
        Assert.Equal((1, 1), (Account.DeckId, Account.RuneId));
    }

    [Fact]
    public void A_rune_page_shows_its_open_sockets_and_sums_its_levels()
    {
        Account.accountlv = 12;
        int open = Data.GetRuneSlotUnlockCountByLevel();
        for (int slot = 0; slot < open; slot++)
        {
            Save.DeleteRunePageInfo(1, slot);
            // Fills the open slots with level 3 runes, the colour going round by slot: slot 0
            // gives 1, slot 2 gives 3, slot 3 gives 1 again. Slot 1 gets 0 and stays empty, which
            // is why the expected sum is 3 times one less than the open slots.
            Save.InsertRunePageInfo(1, slot, slot == 1 ? 0 : Data.GetRuneInfoList(3, (ColorRune)(slot % 3 + 1))[0].ID);
        }
        OpenChoice();
        var page = Part("runeSelectBtn.n0");
        Picture("team-with-runes");
        Assert.Equal($"{3 * (open - 1)}", page.Text("level").Text);
        string[] sockets = ["red0", "blue0", "green7"];
        Assert.Equal(["rune", "empty", "locked"], sockets.Select(socket => page.Component(socket).Controller("state").Page));
    }

    [Fact]
    public void The_countdown_of_a_match_moves_with_the_screens_that_open_over_it()
    {
        NormalCountdownPanel.GetInstance().Open(200, NormalCountdownPanel.OverMatch, null);
        OpenChoice(normal: false);
        List<int> places = [Place()];
        Press("cardSelectBtn");
        Keys(Key.Up, Key.Return);
        places.Add(Place());
        Keys(Key.Escape, Key.Escape);
        Press("chessPlayerSelectBtn");
        Keys(Key.Up, Key.Return);
        places.Add(Place());
        Keys(Key.Escape, Key.Escape, Key.Escape);
        // The position is 1 over the team choice, 3 on the way through the decks, 2 through the
        // commanders, and 0 again once the choice has closed.
        Assert.Equal([1, 3, 2, 0], [.. places, NormalCountdownPanel.Current.GetControllerIndex("type")]);
        // Inside a match, Escape with a full deck completes the choice and does not report "back".
        Assert.Equal(["go"], outcomes);

        int Place()
        {
            // Gives the countdown half a second to move before its position is read.
            Host.Run(.5f);
            Picture("countdown-" + FrontName);
            return NormalCountdownPanel.Current.GetControllerIndex("type");
        }
    }

    [Fact]
    public void The_towers_team_shows_the_living_helpers_and_what_is_left_of_the_heroes()
    {
        var run = Save.bosschallengeJson;
        Save.bosschallengesave.chessplayer = 1;
        Save.bosschallengesave.runepage = 1;
        run.cardgroup = [.. Deck()];
        run.teamhelper = JsonNode.Parse("""[{"ID":901,"IsHero":1,"Lv":3},{"ID":902,"IsHero":1,"Lv":3,"PerEquipLv":1}]""")!.AsArray();
        // Helper 901 has no health left and drops out of the list. Helper 902 has no entry and
        // still counts as living, so one name and four blank places are expected.
        run.teamhp = JsonNode.Parse("""
            [{"ID":901,"IsHero":1,"Hp":"0"},{"ID":101,"IsHero":1,"Hp":"0"},{"ID":102,"IsHero":1,"Hp":"40.5"}]
            """)!.AsArray();
        TeamDetialPanel.GetInstance().Open(isbc: true);
        Assert.Equal([Data.GetHeroInfo(902)!.name, "", "", "", ""], Front.gcom.List("helplist").Items.Select(head => head.Title));
        var heads = Front.gcom.List("cardgroup.n865.n901");
        // The heads stand in deck order, so a hero's index in the deck finds its head.
        Assert.True(heads[Deck().IndexOf(101)].Loader("icon").Grayed);
        Assert.Equal(40.5, heads[Deck().IndexOf(102)].Progress("hp").Value);
    }

    [Fact]
    public void The_row_of_commanders_loses_no_key_while_it_turns()
    {
        Save.AddChessPlayer(5, 1, 0);
        OpenChoice();
        Press("chessPlayerSelectBtn");
        Settle();
        // Sent without waiting for the row to stop turning. One step right and three left make two
        // to the left, and a lost key would end on another commander.
        foreach (var key in new[] { Key.Right, Key.Left, Key.Left, Key.Left }) Host.Press(key);
        Host.Run(.5f);
        // The chosen commander is recognised by position: its card is centred on the select button
        // to within one unit. Single fails if no card or more than one stands there.
        var middle = Front.gcom.List("chessPlayerList").Items.OfType<UiComponent>()
            .Single(card => card.ActiveInScene && Math.Abs(card.RootCenter.X - Front.gcom.Child("selectBtn").RootCenter.X) < 1);
        Assert.Equal(Data.GetChessPlayerById(5)!.name, middle.Text("chessNameText").Text);
        Keys(Key.Return);
        Assert.Equal(5, Account.ChessPlayerId);
    }
}
