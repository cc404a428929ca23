/*
 * Turns an account's characters into a column of slots: Refresh sizes the list and fills it, and a
 * click on a slot enters the game with its character or starts the making of a new one. Leaving
 * also drops the connection.
 */
namespace Lampshore.Game;

/// <summary>An account's characters, and an empty slot for each that it may still make.</summary>
public sealed class CharacterListPanel() : ScreenPanel<CharacterListPanel>("start", "CharacterListPanel")
{
    UiList listui;

    public void Refresh(string accountname, List<CharacterData> list, int maxcount)
    {
        Show(true);
        GetController("c2").Page = NetManager.logintype == LoginType.WX ? "wechat" : "phone";
        gcom.Text("accountname").Text = "账号ID: " + accountname;
        // One slot shows even for a limit of zero; characters beyond the last slot are left out.
        listui.ItemCount = Math.Max(maxcount, 1);
        // Lazy, so the slots are filled only as Fill goes through them. With one character and
        // three slots, the last two get null and show as empty.
        var slots = Enumerable.Range(0, listui.ItemCount).Select(slot => ShowSlot(listui[slot], list.ElementAtOrDefault(slot)));
        control.Fill(columns: 1, slots);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        listui = gcom.List("n2");
        SetFocusRow().backBtn = Bind("CloseBtn", Leave);
    }

    static UiComponent ShowSlot(UiComponent slot, CharacterData? character)
    {
        slot.Controller("c1").Page = character == null ? "empty" : "taken";
        slot.Text("nickname").Text = ServerText.Shown(character?.Name);
        slot.Text("time").Text = $"{character?.Id}";
        slot.SetClick(character == null ? NetManager.NewCharacterCheck : () => NetManager.EnterGame(character));
        return slot;
    }

    void Leave()
    {
        NetManager.Disconnect();
        Close();
    }
}
