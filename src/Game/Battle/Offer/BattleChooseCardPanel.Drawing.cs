namespace Lampshore.Game;

// What the stall shows of the offer, the coins and the odds.
public sealed partial class BattleChooseCardPanel
{
    const int DearestCard = 3;

    /// <summary>From so many coins the purse glows; with more than the others the stall hints at refreshing, and at selling.</summary>
    const int PlentyOfCoins = 10, CoinsWorthRefreshing = 4, CoinsWorthMakingRoom = 3;

    /// <summary>Recommendations and hopping heroes would be too much in the very first stage.</summary>
    static bool GivesHints => Save.GetLastedClearLevelId() > 0;

    public void Refresh()
    {
        foreach (var (slot, card) in uilist.Index())
        {
            if (slot < cardlist.Count) card.Refresh(cardlist[slot]);
            else card.ShowClosed();
        }
        ShowOdds();
        RefreshCoinState();
        RefreshLockStat();
        FocusAfterRedraw();
    }

    /// <summary>The coins or the team have changed.</summary>
    public void RefreshPurse()
    {
        AutoBtnState();
        RefreshCoinState();
        RefreshStatus(0);
    }

    /// <summary>Lets the copies of that hero on board and bench hop; 0 lets none.</summary>
    public void RefreshSameHeroMark(int id)
    {
        if (id == 0 || GivesHints) BattleManager.Viewed.RefreshSameHeroMark(id);
    }

    /// <summary>Points at the refresh when all is bought and there are coins for more.</summary>
    public void CheckRefreshTipArrow()
    {
        bool soldOut = !uilist.Exists(card => card.IsAvailable);
        if (soldOut && !Match.AutoHandle && Buyer.coin > CoinsWorthRefreshing && callbtn.ActiveInScene) Ui.fingerChoose.Show(callbtn);
    }

    internal bool Recommends(HeroInfo hero) => GivesHints && recommendationHeroList.Contains(hero.id) && WillHelp(hero);

    /// <summary>While the player cannot change places, whoever comes when the board is full only sits by, unless he merges.</summary>
    bool WillHelp(HeroInfo hero) => !Match.IsTeamLocked || Buyer.BoardHasRoom || CouldMerge(hero);

    /// <summary>The copies of one star that are held and those on offer are enough for a merge.</summary>
    internal bool CouldMerge(HeroInfo hero) =>
        Buyer.GetSameHeroCount(hero.id, isupstaring: false)[0] + cardlist.Count(id => id == hero.id) >= GameConfig.GetInstance().ComposeNum;

    void ShowOdds()
    {
        var odds = GameConfig.GetInstance().GetCardPRB(Match.battletype, Match.round);
        for (int cost = 1; cost <= DearestCard; cost++)
        {
            int percent = IsAdventure ? PlacesUpTo(cost) - PlacesUpTo(cost - 1) : odds.GetValueOrDefault(cost);
            gcom.Text($"cost{cost}").Text = $"[color={(percent > 0 ? "#00FF66" : "#FFFFFF")}]{percent}%[/color]";
        }
    }

    /// <summary>Which part of the open places holds heroes of at most that cost, in percent. In an adventure each place has its cost.</summary>
    int PlacesUpTo(int cost)
    {
        var open = uilist.FindAll(card => card.IsOpen);
        return (int)Math.Round(100f * open.Count(card => card.Cost <= cost) / Math.Max(open.Count, 1));
    }

    /// <param name="merged">The hero whose merge was just completed, or 0.</param>
    void RefreshStatus(int merged) => uilist.ForEach(card => card.RefreshStatus(merged));

    void RefreshCoinState()
    {
        gcom.Text("coin").Text = $"x{Buyer.coin}";
        gcom.Text("cost").Text = $"x{RefreshPrice}";
        GetController("c1").IsOn = Buyer.coin >= PlentyOfCoins;
        GetController("c5").IsOn = Buyer.coin < RefreshPrice;
        if (Buyer.coin <= CoinsWorthMakingRoom || !Buyer.IsHandCardOverMax()) GetController("c2").IsOn = false;
    }

    void RefreshLockStat() => GetController("c4").IsOn = cardlock && !IsAdventure;
}
