namespace Lampshore.Game;

// The player's side of a battle, as the save holds it: the account's team, and those of the two runs.

public partial class GameManager
{
    /// <summary>With the deck, runes and commander in use.</summary>
    /// <param name="forPractice">Nothing helps there: no runes, no synergies, and the first commander without its talents.</param>
    public static Player SelfPlayer(bool forPractice = false)
    {
        var account = savedata.account;
        var side = Player.OfSave(savedata.CardPageIndex(account.DeckId).Select(slot => slot.ID), account.ChessPlayerId, account.RuneId);
        if (!forPractice) return side;

        side.runeaddlist.Clear();
        side.vocationskilllist.Clear();
        side.chessplaeraddlist.Clear();
        side.chessplayer = GetChessPlayerId(1);
        side.chessplayerlv = 1;
        return side;
    }
}

public sealed partial class CurrentLevelPlayerInfo
{
    /// <summary>Without a team of its own, that of the account.</summary>
    public Player GetPlayer() =>
        getcardgroup() is { } deck ? Player.OfSave(deck.GetValues<int>(), chessplayer, runepage) : GameManager.SelfPlayer();
}

public sealed partial class BCJsonDataGrp
{
    /// <summary>With the cards as strong as they are now.</summary>
    public Player GetPlayer()
    {
        var run = GameManager.savedata.bosschallengesave;
        return Player.OfSave(cardgroup.GetValues<int>(), run.chessplayer, run.runepage);
    }
}
