/*
 * Plays the commander screens by key presses and compares what is shown with what is kept. A test
 * stocks the account through Give or Save, opens a screen, sends keys, then reads Front for the
 * display and Account or Commanders for the result. Where a result has to outlive the session,
 * Restart comes before the checks. Amounts are chosen so that the remainder tells whether a
 * purchase, level-up or draw went through.
 */
namespace Lampshore.Tests.Decks;

public class CommanderTests : DeckTest
{
    static int AllPieces => Save.chessplayersave.Sum(commander => commander.piececount);

    /// <summary>
    /// Indexed by level minus one: entry 0 is what the step from level 1 to level 2 costs in
    /// pieces.
    /// </summary>
    static List<int> Costs(int commander) => Data.GetChessPlayerById(commander)!.levelUpCount;

    static void Give(RewardType type, int count, int id = 0) => Grant.Give([new Reward(type, id, count)]);

    [Fact]
    public void A_commander_is_bought_and_levelled_by_keys_and_leads_the_next_battle()
    {
        // Grants the difference, so the balance is 700 whatever the account held; the 100 left at
        // the end then means a price of 600.
        Give(RewardType.Diamond, 700 - Account.diamond);
        // Two pieces more than the first level-up takes, which are the 2 that the progress text
        // and the save show afterwards.
        Give(RewardType.ChessPlayerPiece, Costs(3)[0] + 2, id: 3);
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Commanders));
        Keys(Key.Down, Key.Down, Key.Return);
        Host.Run(.5f);
        Picture("commander-for-sale");
        Keys(Key.Return);
        Agree();
        Assert.Equal("是否将白扇设置为默认棋手", FrontName);
        Keys(Key.Return, Key.Return);
        Assert.IsType<ChessPlayerUpPanel>(Front);
        Keys(Key.Return);
        Assert.Equal("扇风点火", Part("n42").Title);
        Keys(Key.Return);
        Assert.Equal($"2/{Costs(3)[1]}", Front.gcom.Text("pieceCountProgress.t").Text);
        Host.Run(3);
        Picture("commander-short");
        // Two pieces do not pay for the next level, so the press is refused, and answering the
        // message leads to the draw screen.
        Press("chessPlayerLvUpBtn");
        Assert.Equal("碎片不足，无法升级！", FrontName);
        Keys(Key.Return);
        Assert.IsType<ChessPlayerDrawPanel>(Front);
        BackTo(MainMenu.Current);

        Restart();
        Assert.Equal((3, 100), (GameManager.SelfPlayer().chessplayer, Account.diamond));
        Assert.Equal((2, 2), (Commanders.LevelOf(3), Commanders.PiecesOf(3)));
    }

    [Fact]
    public void Every_commander_has_a_price_and_climbs_to_the_top_after_which_nothing_is_drawn()
    {
        Assert.All(Data.chessPlayerList, commander => Assert.True(commander.price > 0 || commander.diamondprice > 0));
        foreach (var (row, commander) in Data.chessPlayerList.Index())
        {
            // Starts at level 1 without pieces and then gets exactly the whole climb's worth, so
            // reaching level 5 must leave 0 pieces.
            Save.AddChessPlayer(commander.id, 1, 0);
            Give(RewardType.ChessPlayerPiece, Data.GetChessPlayerLvFullPieceCount(commander.id), commander.id);
            ChessPlayerMenuPanel.GetInstance().ShowPanel(row);
            Keys(Key.Left);
            for (int level = 1; level < ChessPlayerInfo.MaxLevel; level++)
            {
                Picture($"commander-{row}");
                Keys(Key.Return);
                BackTo(ChessPlayerMenuPanel.Current);
            }
            Assert.Equal((5, 0), (Commanders.LevelOf(commander.id), Commanders.PiecesOf(commander.id)));
            Keys(Key.Escape);
        }

        Give(RewardType.Coin, 50000);
        // Read after the grant, to show that the refusal takes no coins.
        int coins = Account.coin;
        ChessPlayerDrawPanel.GetInstance().Open(0);
        Keys(Key.Return);
        Assert.Equal(("所有棋手已满级！", coins), (FrontName, Account.coin));
    }

    [Fact]
    public void Drawn_pieces_are_safe_before_the_chest_opens_and_a_second_press_draws_nothing()
    {
        Give(RewardType.Crystal, 500);
        ChessPlayerDrawPanel.GetInstance().Open(1);
        Keys(Key.Return);
        Agree();
        // Stops as soon as the pieces are booked, so that the extra press and the restart fall
        // into the middle of the draw.
        Host.RunUntil(() => AllPieces > 0);
        Host.Press(Key.Return);
        Restart();
        Assert.InRange(AllPieces, 5, 6);
        Assert.Equal(250, Account.crystal);
    }

    [Fact]
    public void A_draw_goes_to_those_who_need_pieces_and_the_gallery_follows_it()
    {
        Give(RewardType.Coin, 100_000);
        // Fills up all but the first candidate of this draw, leaving commander 1 as the one that
        // can still take pieces.
        foreach (int id in Data.GetChessPlayerIdList(0).Skip(1))
            Give(RewardType.ChessPlayerPiece, Data.GetChessPlayerLvFullPieceCount(id), id);
        ChessPlayerMenuPanel.GetInstance().ShowPanel();
        Keys(Key.Left, Key.Return);
        PressOnceTooOften();
        Keys(Key.Return);
        Agree();
        Assert.IsType<RewardPubPanel>(Front);
        Keys(Key.Return);
        PressOnceTooOften();
        BackTo(ChessPlayerMenuPanel.Current);
        Assert.InRange(Commanders.PiecesOf(1), 2, 3);
        Assert.Equal($"{Commanders.PiecesOf(1)}/{Costs(1)[0]}", Front.gcom.Text("pieceCountProgress.t").Text);
        Assert.Equal("chessPlayerLvUpBtn", Focused!.Name);
    }

    [Fact]
    public void A_commander_that_is_bought_from_the_team_choice_can_be_taken_along()
    {
        Give(RewardType.Coin, 60000);
        TeamChoosePanel.GetInstance().Open(normal: true, onComplete: null);
        Press("chessPlayerSelectBtn");
        Keys(Key.Right, Key.Return, Key.Left, Key.Return, Key.Return, Key.Escape, Key.Escape);
        Assert.Equal("更 换", Part("operationBtn").Title);
        Keys(Key.Return);
        Assert.Equal(2, Account.ChessPlayerId);
    }

    [Fact]
    public void The_picker_takes_only_a_commander_that_is_owned()
    {
        Save.AddChessPlayer(3, 1, 0);
        ChessPlayerChoosePanel.GetInstance().Show(true);
        Settle();
        ChessPlayerShowPanel.GetInstance().ShowPanel(mainPanelEnter: false);
        Keys(Key.Down, Key.Return, Key.Return);
        Assert.Equal("你还未获得此棋手！", FrontName);
        // The first Return dismisses the refusal; the second attempt lands on commander 3, which
        // is owned and is accepted.
        Keys(Key.Return, Key.Escape, Key.Down, Key.Return, Key.Return);
        Assert.Equal(3, Account.ChessPlayerId);
        Assert.IsType<ChessPlayerChoosePanel>(Front);
    }
}
