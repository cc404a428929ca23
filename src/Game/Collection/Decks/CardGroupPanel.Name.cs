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
        string name = NameInput.Text.Replace("\n", "").Trim();
        if (name == "") Ui.AddNoticePanel("输入不能为空", showno: false, yesact: null);
        else if (!Data.IsNameOK(name)) Ui.AddNoticePanel("包含非法字符!", showno: false, yesact: null);
        else Save.UpdateCardGroupName(index, name);
        ShowName();
        RefreshDeckViews();
    }

    void ShowName()
    {
        NameInput.Text = TeamPages.DeckName(index) ?? "";
        NameLook.Page = NameInput.Text == "" ? "empty" : "named";
    }
}
