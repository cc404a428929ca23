namespace Lampshore.Game;

// The account bars of all screens, which follow the save.
public sealed partial class UIManager
{
    /// <summary>The bars of the screens, oldest first. Those of closed screens are dropped at the next refresh.</summary>
    public List<AccountUI> accountlist { get; } = [];

    /// <summary>Bars that belong to no screen and are not refreshed with them: those that rewards are flying to.</summary>
    public List<AccountUI> extralist { get; } = [];

    /// <summary>Makes a screen's "Lib/AccountUI" live. Its layout says which pages it is on.</summary>
    public AccountUI AddAccountBar(UiComponent component)
    {
        var bar = new AccountUI();
        bar.Init(component);
        bar.Refresh();
        accountlist.RemoveAll(IsGone);
        accountlist.Add(bar);
        return bar;
    }

    /// <param name="s">The tag of the value that counts up to its new amount; none sets all at once.</param>
    public void RefreshAccount(string? s = null)
    {
        accountlist.RemoveAll(IsGone);
        foreach (var bar in Enumerable.Reverse(accountlist).ToList().Where(bar => !IsGone(bar))) bar.Refresh(s);
        CardDetailPanel.Current?.RefreshBtnState();
    }

    /// <summary>The bar of the topmost screen that shows one.</summary>
    internal AccountUI? BarInView() => accountlist.FindLast(bar => !IsGone(bar) && bar.gcom.ActiveInScene);

    static bool IsGone(AccountUI bar) => bar.transform == null;
}
