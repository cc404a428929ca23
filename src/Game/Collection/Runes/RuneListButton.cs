namespace Lampshore.Game;

/// <summary>A rune page in small, as on a "Lib/RunePageButton": its name, its sockets and the sum of its runes' levels.</summary>
/// <param name="id">The page, from 1.</param>
public sealed class RuneListButton(UiComponent button, int id)
{
    /// <param name="needOther">Also its name, whether it is in use and whether it is for members.</param>
    public void Refresh(bool needOther)
    {
        bool available = TeamPages.IsAvailable(id);
        if (needOther)
        {
            button.Title = TeamPages.RuneTitle(id);
            button.Controller("c1").Index = available && id == Save.account.RuneId ? 0 : 1;
            button.Controller("c2").IsOn = !available;
        }
        if (available || !needOther) RefreshRuneItemList();
        else button.Text("level").Text = "0";
    }

    public void RefreshRuneItemList()
    {
        var slots = Save.RunePageIndex(id).OrderBy(slot => slot.index).ToList();
        bool[] hasSpare = RedPointState.GetUnloadSaveTypeStates([ColorRune.red, ColorRune.blue, ColorRune.green]);
        for (int i = 0; i < ButtonItem.Count; i++)
        {
            var label = button.Component($"{ButtonItem.ColourOf(i)}{i / ButtonItem.Colours}");
            RenderRuneItemLabel(label, slots.ElementAtOrDefault(i), hasSpare[i % ButtonItem.Colours]);
        }
        button.Text("level").Text = $"{slots.Sum(slot => Data.GetRuneInfo(slot.ID)?.Level ?? 0)}";
    }

    void RenderRuneItemLabel(UiComponent label, RunePageInfo? slot, bool hasSpare)
    {
        bool isOpen = slot?.index < Data.GetRuneSlotUnlockCountByLevel();
        var rune = isOpen ? Data.GetRuneInfo(slot!.ID) : null;
        label.Controller("state").Page = !isOpen ? "locked" : rune == null ? "empty" : "rune";
        label.Controller("redPoint").IsOn = isOpen && rune == null && hasSpare && id == Save.account.RuneId;
        label.Icon = rune?.GetIconUrl() ?? "";
        label.Title = $"{rune?.Level}";
    }
}
