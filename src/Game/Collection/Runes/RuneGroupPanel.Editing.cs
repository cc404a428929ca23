/*
 * Handles the edits a player makes on an open rune page. Init calls BindEditing only for an
 * editable page, once the sockets and the focus control exist. Placing and removing a rune both go
 * through Exchange, which saves the slot, redraws the board from the save and then announces the
 * changed bonuses after a short delay.
 */
namespace Lampshore.Game;

// What changes a page: runes, its name, and taking it into battle. Every change is stored at once.
public sealed partial class RuneGroupPanel
{
    const float BonusToastDelay = .3f;

    Sequence? bonusToasts;

    UiTextInput NameInput => gcom.Input("n156.title");

    public void RefushRunes(int slot, RuneInfo rune)
    {
        Exchange(slot, rune, "ui/SetSc", "装配成功");
        runelist[slot].PlayPlaced();
    }

    public void UnloadRuneByIndex(int slot) => Exchange(slot, null, "ui/ui_target1", "下阵成功");

    void BindEditing()
    {
        foreach (var socket in runelist) socket.gcom.SetClick(socket.OnClick);
        control.Fill(GridColumns, grid.Select(name => gcom.Child(name)), startY: 1);
        control.onAddOtherUI = DropToasts;
        AddButtonArea(enterKey.Up, "n149", Bind("n157", () => ScreenKeyboard.Open(NameInput)));
        gcom.Child("n156").StandsFor = gcom.Child("n157");
        if (OffersUse) AddButtonArea(enterKey.Down, "n152", Bind("n48", UsePage));
        NameInput.Text = TeamPages.RuneName(index);
        NameInput.FocusLost += Rename;
    }

    void AddButtonArea(enterKey side, string host, UiObject button)
    {
        // Each such button is a focus area of its own beside the board, so it needs its own back
        // action to close the panel.
        var area = ControlUITVG.On(gcom.Child(host)).Fill(1, [button]);
        control.Adjoin(side, area);
        area.backAction = Close;
    }

    void Exchange(int slot, RuneInfo? rune, string sound, string toast)
    {
        // Must be read before GenerateRunePage, which refills the socket with the new rune. An
        // emptied slot is saved as ID 0.
        var before = runelist[slot].Rune;
        Save.UpdatePageInfo(rune?.ID ?? 0, index, slot);
        GenerateRunePage();
        Audio.PlaySound(sound);
        Ui.Inform(toast, focereset: true);
        bonusToasts?.Stop();
        // The gained list is copied because ToastBonuses removes entries from it; without the copy
        // the rune itself would lose bonuses.
        bonusToasts = mono.RunDelayed(BonusToastDelay, () => ToastBonuses(before?.Proprety ?? [], [.. rune?.Proprety ?? []]));
    }

    /// <summary>Those about the last slot would lie on the runes for the next.</summary>
    void DropToasts()
    {
        bonusToasts?.Stop();
        Ui.ClearNotice();
    }

    /// <summary>A kind that both runes have is told as its difference.</summary>
    static void ToastBonuses(List<AttributeAdd> lost, List<AttributeAdd> gained)
    {
        // If the old rune gave 2 of a kind and the new one gives 3, the toast says 1 gained; with
        // no heir it says 2 lost. Equal values show nothing.
        foreach (var old in lost)
        {
            var heir = gained.Find(bonus => bonus.addtype == old.addtype);
            if (heir != null) gained.Remove(heir);
            ToastBonus(old, (heir?.addvalue ?? 0) - old.addvalue);
        }
        foreach (var bonus in gained) ToastBonus(bonus, bonus.addvalue);
    }

    static void ToastBonus(AttributeAdd bonus, float change)
    {
        if (change == 0) return;
        Ui.Inform($"{bonus.NewGetDescribe()}[color={(change < 0 ? "#FF0000" : "#00FF66")}]{ValueText(bonus, change)}[/color] ");
    }

    void Rename()
    {
        if (TeamPages.AcceptName(NameInput.Text, TeamPages.RuneName(index)) is { } name) Save.UpdateRuneGroupName(index, name);
        // Puts the stored name back in the field, so a name that was not accepted disappears.
        NameInput.Text = TeamPages.RuneName(index);
    }

    void UsePage()
    {
        Save.account.RuneId = index;
        Save.UpdateRuneId();
        Close();
    }
}
