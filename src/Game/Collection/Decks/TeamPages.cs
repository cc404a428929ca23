namespace Lampshore.Game;

/// <summary>What decks and rune pages have in common: there are three, each has a name, and all but the first are for members.</summary>
public static class TeamPages
{
    public const int Count = 3;

    public static bool IsAvailable(int page) => page == 1 || Save.IsVip();

    /// <summary>Empty until the player gives it one.</summary>
    public static string DeckName(int page) =>
        page switch { 2 => Save.account.cg2name, 3 => Save.account.cg3name, _ => Save.account.cg1name };

    public static string DeckTitle(int page) => Title(DeckName(page));

    public static string RuneName(int page) =>
        page switch { 2 => Save.account.rg2name, 3 => Save.account.rg3name, _ => Save.account.rg1name } ?? "";

    public static string RuneTitle(int page) => Title(RuneName(page));

    /// <summary>What the player typed, as it is to be stored. None if it is the old one, or refused; then the player is told why.</summary>
    public static string? AcceptName(string typed, string? old)
    {
        string name = typed.Replace("\n", "").Trim();
        if (name == (old ?? "")) return null;
        if (name != "" && Data.IsNameOK(name)) return name;
        Ui.AddNoticePanel(name == "" ? "输入不能为空" : "包含非法字符!", showno: false, yesact: null);
        return null;
    }

    /// <summary>Runs <paramref name="use"/> for a player who may use the deck, and offers any other the membership.</summary>
    public static void WithDeck(int page, Action use) => With(page, "会员专属卡组\n是否开通获取?", use);

    public static void WithRunePage(int page, Action use) => With(page, "会员专属符文页\n是否开通获取?", use);

    static string Title(string? name) => string.IsNullOrEmpty(name) ? "未命名" : name;

    static void With(int page, string offer, Action use)
    {
        if (IsAvailable(page)) use();
        else Ui.AddNoticePanel(offer, showno: true, () => MonthCardPanel.GetInstance().Open(false));
    }
}
