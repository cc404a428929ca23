namespace Lampshore.Game;

/// <summary>Paying with the game's own money. A shortage changes nothing, and offers the player a way to the money.</summary>
public static class Wallet
{
    /// <summary>Takes the price in one transaction with <paramref name="buy"/>.</summary>
    /// <param name="useway">What diamonds are spent on.</param>
    public static bool Pay(MoneyVo price, Action buy, string useway = "") => Save.Atomically(() =>
    {
        bool paid = GameManager.IsMoneyEnough(price.type, price.count, act: true, tip: true, useway);
        if (paid) buy();
        return paid;
    });

    /// <summary>The same for what <paramref name="buy"/> answers; none when it cannot be paid.</summary>
    public static T? Buy<T>(MoneyVo price, Func<T> buy, string useway = "") where T : class
    {
        T? bought = null;
        Pay(price, () => bought = buy(), useway);
        return bought;
    }

    /// <summary>
    /// Asks a player who can pay, and begins on No for a scarce price that OK alone might pay. It takes nothing: <paramref name="agreed"/>
    /// pays.
    /// </summary>
    /// <param name="question">None goes on without asking.</param>
    /// <param name="isNew">Nor may OK alone pay this price, as it has just taken the place of a lower one.</param>
    public static void Ask(string? question, MoneyVo price, Action agreed, bool isNew = false)
    {
        if (!GameManager.IsMoneyEnough(price.type, price.count, act: false, tip: true)) return;
        if (question == null) agreed();
        else Ui.AddNoticePanel(question, showno: true, agreed, defaultno: (price.IsScarce || isNew) && UIControlG.FocusCameByItself);
    }
}
