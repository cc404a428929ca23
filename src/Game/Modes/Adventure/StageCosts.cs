namespace Lampshore.Game;

/// <summary>Tells a player who is short of stamina or sweep tickets, and leads to where more can be had.</summary>
static class StageCosts
{
    public static bool CheckPower(int cost)
    {
        if (Save.account.power >= cost) return true;
        Ui.AddNoticePanel("体力不足", showno: false, () => PowerShopPanel.GetInstance().Show(true));
        return false;
    }

    public static bool CheckTickets(int cost, string shortage)
    {
        if (Save.account.Sticket >= cost) return true;
        Ui.AddNoticePanel(shortage, showno: false, () => ExchangePanel.GetInstance().Refresh(ExchangePanel.Tickets));
        return false;
    }

    public static string RedIf(bool isShort, int amount) => isShort ? $"[color=#FF0000]{amount}[/color]" : $"{amount}";
}
