/*
 * Keeps the name field and the saved deck name in step, saving on loss of focus and then redrawing
 * the views that show the name.
 */
namespace Lampshore.Game;

// Renaming the deck: the name is taken when the field gives up the keyboard.
public sealed partial class CardGroupPanel
{
    UiTextInput NameInput => gcom.Input("n154.title");
    Controller NameLook => gcom.Component("n154").Controller("c1");

    void BindName()
    {
        NameInput.FocusGained += () => NameLook.Page = "named";
        NameInput.FocusLost += Rename;
        ShowName();
    }

    void Rename()
    {
        if (TeamPages.AcceptName(NameInput.Text, TeamPages.DeckName(index)) is { } name) Save.UpdateCardGroupName(index, name);
        // Runs after a refusal too, which puts the stored name back in place of the rejected text.
        ShowName();
        RefreshDeckViews();
    }

    void ShowName()
    {
        NameInput.Text = TeamPages.DeckName(index) ?? "";
        NameLook.Page = NameInput.Text == "" ? "empty" : "named";
    }
}
