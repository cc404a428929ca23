namespace Lampshore.Game;

/// <summary>Paying with the game's own money. A shortage changes nothing, and offers the player a way to the money.</summary>
public static class Wallet
{
    const float IconPercent = 90;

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
    /// Asks a player who can pay, and begins on No where he has not aimed at a scarce price. It takes nothing: <paramref name="agreed"/>
    /// pays.
    /// </summary>
    /// <param name="question">None goes on without asking, if he has aimed.</param>
    /// <param name="isNew">The price has just taken the place of a lower one, and counts as scarce.</param>
    public static void Ask(string? question, MoneyVo price, Action agreed, bool isNew = false)
    {
        bool isAimed = !(price.IsScarce || isNew) || UIControlG.IsAimedAt(price);
        if (!GameManager.IsMoneyEnough(price.type, price.count, act: false, tip: true)) return;
        if (!isAimed) question ??= $"是否花费{GameManager.InlineImage(price.Icon, IconPercent)}{GameManager.Digits($"x{price.count}")}?";
        if (question == null)
        {
            Pay();
            return;
        }
        bool startsOnNo = !isAimed || (price.IsScarce || isNew) && UIControlG.FocusCameByItself;
        Ui.AddNoticePanel(question, showno: true, Pay, startsOnNo);
        UIControlG.AwaitReading(price.IsScarce);

        void Pay()
        {
            UIControlG.NoteAgreement(price);
            agreed();
        }
    }
}
