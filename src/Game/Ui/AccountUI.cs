namespace Lampshore.Game;

/// <summary>
/// The strip at the top of most screens: purses, stamina, level and experience. It fills the children that its layout has.
/// A screen gets one from <see cref="UIManager.AddAccountBar"/>.
/// </summary>
public sealed partial class AccountUI : GPanelBase
{
    public const string ExpTag = "exp";

    const float CountSeconds = .6f;

    /// <summary>What the player is called until a name is chosen.</summary>
    const string Apprentice = "小灯匠";

    readonly List<Tween> tweenList = [];

    readonly Purse[] purses =
    [
        new("diamond", "diamondtext", account => (account.uselastdiamond, account.diamond)),
        new("coin", "cointext", account => (account.uselastcoin, account.coin)),
        new("crystal", "newcointext", account => (account.uselastCrystal, account.crystal)),
        new("rune", "runetext", account => (account.uselastrunepiece, account.runepiece)),
    ];

    /// <summary>Something is counting up.</summary>
    public bool aining => tweenList.Exists(tween => tween.IsRunning);

    static Account Account => GameManager.savedata.account;

    /// <summary>What a kind of reward is called here: its tag, the child that shows it and its picture in "Lib". Else empty.</summary>
    public static string TagOf(RewardType type) => type switch
    {
        RewardType.Coin => "coin",
        RewardType.Diamond => "diamond",
        RewardType.Crystal => "crystal",
        RewardType.RunePiece => "rune",
        RewardType.Exp => ExpTag,
        _ => "",
    };

    public override void Init(UiComponent component)
    {
        base.Init(component);
        gcom.Touchable = false;
        RefreshValue();
    }

    /// <summary>Reads the amounts from the save, and what they were before their latest change.</summary>
    public void RefreshValue()
    {
        foreach (var purse in purses) (purse.Last, purse.Amount) = purse.Read(Account);
        lastStanding = new(Account.uselastaccountlv, (float)Account.lastexperience());
        standing = Standing.Of(Account);
    }

    /// <param name="s">The tag of the one value that is to count up; none sets all at once.</param>
    /// <param name="isfreshold">Without a tag: show the values from before their latest change.</param>
    public void Refresh(string? s = null, bool isfreshold = false)
    {
        if (s == null)
        {
            DisTweener();
            RefreshValue();
            foreach (var purse in purses) Show(purse, isfreshold ? purse.Last : purse.Amount);
            Show(isfreshold ? lastStanding : standing);
        }
        else if (s == ExpTag)
        {
            CountUpExperience();
        }
        else if (Array.Find(purses, purse => purse.Tag == s) is { } purse)
        {
            CountUp(purse);
        }
        ShowTheRest();
    }

    /// <summary>Goes back to what the player had before these rewards were granted, to count up as they land.</summary>
    public void Refresh(List<Reward> rewards)
    {
        RefreshValue();
        if (rewards.Exists(reward => reward.type == RewardType.Exp))
        {
            Show(lastStanding);
            if (isup) rewards = [.. rewards, .. GameManager.savedata.rewardlist]; // what the new level has brought
        }
        foreach (var purse in purses)
        {
            // The save remembers only the last addition, and a list may hold several.
            int gained = rewards.Where(reward => TagOf(reward.type) == purse.Tag).Sum(reward => Math.Max(0, reward.count));
            if (gained > 0) Show(purse, purse.Last = Math.Max(0, purse.Amount - gained));
        }
    }

    /// <summary>Brings every count-up to its end at once.</summary>
    public void DisTweener()
    {
        while (tweenList.Find(tween => tween.IsRunning) is { } running) running.Kill(complete: true); // one may start the next
        tweenList.Clear();
    }

    public void AddTweener(Tween tween)
    {
        tweenList.RemoveAll(old => !old.IsRunning);
        tweenList.Add(tween);
    }

    void CountUp(Purse purse)
    {
        int now = purse.Read(Account).Amount;
        if (now == purse.Amount && Tween.IsTweening(gcom, purse.Tag)) return;
        if (now != purse.Amount)
        {
            purse.Last = purse.Amount;
            purse.Amount = now;
        }

        Tween.KillAll(gcom, purse.Tag);
        int from = purse.Last;
        int to = purse.Amount;
        purse.Last = to;
        if (from < to) Count(purse.Tag, CountSeconds, share => Show(purse, from + (int)((to - from) * (double)share)));
        else Show(purse, to);
    }

    /// <summary>Runs evenly from 0 to 1.</summary>
    Tween Count(string tag, float seconds, Action<float> show)
    {
        var tween = Tween.To(0, 1, seconds, show).On(gcom, tag).InRealTime().Eased(Ease.Linear);
        AddTweener(tween);
        return tween;
    }

    void Show(Purse purse, int amount) => SetText(purse.TextChild, GameManager.ConvertNumberToLegalUnit(amount, false));

    void ShowTheRest()
    {
        SetText("nickname", Account.nickname is "" ? Apprentice : Account.nickname);
        SetText("powertext", $"{Account.power}/{GameManager.localdata.CurrentMaxPower(0)}");
        SetText("silvercointext", GameManager.ConvertNumberToLegalUnit(Account.silvercoin, false));
        SetText("sticket", $"{Account.Sticket}");
        gcom.Find<UiLoader>("Head")?.Source = GameManager.GetHeadIcon($"{Account.ChessPlayerId}");
        gcom.FindController("c2")?.IsOn = GameManager.savedata.IsVip();
    }

    void SetText(string child, string text) => gcom.Find<UiText>(child)?.Text = text;

    /// <summary>An amount that counts up, from <see cref="Last"/> to <see cref="Amount"/>.</summary>
    sealed record Purse(string Tag, string TextChild, Func<Account, (int Last, int Amount)> Read)
    {
        public int Last, Amount;
    }
}
