/*
 * Shows a match's outcome and gained score beside the player's tier and total. The last two are
 * read from the save when Refresh runs, so a gain not yet stored is missing from them.
 */
namespace Lampshore.Game;

/// <summary>A short summary of a match's score. Dormant: <see cref="RankChangePanel"/> tells the same and more.</summary>
public sealed class RankResultPanel() : ScreenPanel<RankResultPanel>("battle", "RankResultPanel")
{
    public void Refresh(bool isVictory, int gainScore)
    {
        Show(true);
        GetController("resultType").Page = isVictory ? "victory" : "other";
        var detail = gcom.Text("rankDetailText");
        detail.SetVar("dan", Data.getRankInfoByID(Save.account.rank).name);
        detail.SetVar("gainScore", gainScore);
        detail.SetVar("totalScore", Save.account.score);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var confirm = Bind("confirmBtn", Close);
        // The confirm button also answers the back key.
        SetFocusRow(confirm).backBtn = confirm;
    }
}
