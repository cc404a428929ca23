/*
 * Prepares a player for rune tests and gives them ways to work the rune screens. A test calls
 * Stage first and then OpenMenu, and goes on with Press and Place, which act on the screen in
 * front. Held and Page read from the save what has come of it.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Runes;

public abstract class RuneTest : GameTest
{
    protected static RuneMenuPanel Menu => RuneMenuPanel.Current;
    protected static RuneDrawPanel Machine => RuneDrawPanel.Current;
    protected static RuneGroupPanel Editor => RuneGroupPanel.Current;
    protected static RunePanel Chooser => RunePanel.Current;

    protected static int Held(int rune) => Save.GetRuneSave(rune)!.Count;

    protected static int[] Page(int page) => [.. Save.RunePageIndex(page).OrderBy(slot => slot.index).Select(slot => slot.ID)];

    /// <summary>A player past all lessons, with that account level's slots and one copy for each rune id.</summary>
    protected static void Stage(int level, params int[] runes)
    {
        Veteran();
        Account.accountlv = level;
        Save.UpdateRuneId();
        Save.CheckRuneSlotUnlockState();
        foreach (int rune in runes) Save.UpdateRuneSaveCount(rune, 1);
        Manager.notice.Clear();
        AchievementNoticePanel.Current?.Dispose();
    }

    protected void OpenMenu()
    {
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Runes));
    }

    /// <summary>Presses a child of the screen in front, by arrows and OK.</summary>
    protected void Press(string child) => Choose(Front.gcom.Child(child));

    protected UiObject Tile(int rune) => TileOn(Front, rune);

    /// <summary>
    /// Single makes the lookup a check as well: it throws if no shown tile on page up bears the
    /// rune's name, or if two do.
    /// </summary>
    internal static UiObject TileOn(GPanelBase screen, int rune) => screen.gcom.Shown.OfType<UiComponent>()
        .Single(tile => tile.FindController("c2")?.Page == "up" && tile.Title == Data.GetRuneInfo(rune)!.Name);

    protected void Place(string slot, int rune)
    {
        Press(slot);
        // Front is read afresh here, so the tile is sought on the screen that is in front after
        // the slot's press.
        Choose(Tile(rune));
    }
}
