using System.Numerics;

namespace Lampshore.Game;

// Buying and selling. A bought hero goes onto the board while there is room, and else onto the bench.
public sealed partial class BattleField
{
    /// <summary>With more heroes on the bench, only a card that completes a merge can be bought.</summary>
    const int BenchLimit = 5;

    /// <summary>The state of the first lessons from which heroes can be sold.</summary>
    const int FirstStateWithSales = ChainState.ThreeOfAKind;

    static readonly Vector3 priceLabelOffset = new(0, .4f, 0);

    internal int HeroCap => Match.GetHeroCountMax(this);

    public bool BoardHasRoom => FreePlaces > 0;

    int FreePlaces => HeroCap - myherolist.Count;

    /// <summary>A card that completes a merge needs none.</summary>
    public bool HasRoomFor(int id) => BoardHasRoom || !IsHandCardOverMax() || CanUpStar(id);

    /// <summary>Whether there are so many coins.</summary>
    /// <param name="cost">They are spent, too.</param>
    public bool UseCoin(int count, bool cost)
    {
        if (coin < count) return false;
        if (!cost) return true;

        coin -= count;
        if (this == mine && coin == 0) Match.canauto = false;
        Hud.RefreshCoin(this, 0);
        Hud.RefreshFieldStatus(this);
        if (this == mine) Hud.RefreshOfferCoins(this);
        return true;
    }

    /// <summary>Makes a hero of a card. One that finds no room is lost, unless it completes a merge.</summary>
    /// <param name="from">The point of the screen at which the card was bought, from which an orb then flies to the hero.</param>
    public void AddCard(HandCard card, bool checkupstar, Vector2? from = null)
    {
        if (this == current)
        {
            AudioManager.GetInstance().PlaySound("battle/Use_Gold");
            Hud.EnableTeamButtons();
        }
        var hero = BoardHasRoom && GetGridCheckFormation(card.id) is { } cell ? AddToBoard(card, cell) : AddToBench(card, AnySlot);
        if (hero == null && checkupstar && this == mine) hero = InitSpare(card, TempDefaultGrid(), AnySlot);
        if (this == current) RefreshRating(true, true, true);

        if (hero != null && from is { } start) SendEnergy(start, hero);
        else if (hero is { HasCell: true }) ShowArrival(hero);
        if (checkupstar) UpStarProgress(card.id, addnum: hero == null ? 1 : 0);
        EndRest();
    }

    /// <summary>Puts a hero who was on the board into a bench slot, or <see cref="AnySlot"/>. With none free, it is paid for.</summary>
    public void AddCard(HandCard card, int index)
    {
        if (DeckCard(card.id) != null)
        {
            card.lv = GetCardLV(card.id);
            card.personallv = GetCardPersonalEquipLv(card.id);
        }
        if (AddToBench(card, index) == null) AddCoin(PriceOf(card), true);
    }

    /// <summary>Takes a hero off the bench for good.</summary>
    public void RemoveCard(Hero h)
    {
        int slot = readyherolist.IndexOf(h);
        h.Dispose(false);
        readyherolist[slot] = null;
        resting.Remove(h);
        Hud.RefreshReadyHero(this, slot + 1);
        if (h.HasCell) h.currentgrid.Refresh(GridType.HASHERO);
    }

    /// <summary>The player sells a hero of the bench.</summary>
    public void Sell(int coin, Hero h)
    {
        if (!MaySell()) return;
        int slot = readyherolist.IndexOf(h);
        AudioManager.GetInstance().PlaySound("ui/shellgoods");
        ShowEffect("2D_PickItem_01", h.heroBone.GetCenterPosition(), h.skeleton.SortingOrder + 1);
        Hud.InitAttribteCoinReward($"x{coin}", slot + 1);
        AddCoin(coin, true);
        RemoveCard(h);
        if (this == mine && !Match.AutoHandle) BattleManager.Viewed.ReadyHeroOnChoose(slot + 1);
        Hud.RefreshOfferCoins(this);
    }

    /// <summary>The player sells a hero of the board.</summary>
    public void SellFromBoard(Hero hero)
    {
        if (!MaySell()) return;
        var cell = hero.currentgrid;
        int price = PriceOf(hero);
        AudioManager.GetInstance().PlaySound("ui/shellgoods");
        ShowEffect("2D_PickItem_01", hero.Owner.Position + priceLabelOffset / 2, hero.skeleton.SortingOrder + 1);
        Hud.InitAttribteCoinReward($"+{price}", hero.Owner.Position + priceLabelOffset);
        AddCoin(price, true);
        RemoveHero(hero, true);
        cell.Refresh(GridType.NORMAL);
        hero.Dispose(false);
        Hud.RefreshOfferCoins(this);
    }

    /// <summary>Sells a hero of the bench or the board, whatever the lessons say and even if it is the last.</summary>
    public void SellCard(Hero h)
    {
        int price = PriceOf(h), slot = readyherolist.IndexOf(h);
        AddCoin(price, true);
        if (this == current && slot >= 0) Hud.InitAttribteCoinReward($"x{price}", slot + 1);
        else if (this == current) Hud.InitAttribteCoinReward($"x{price}", h.Owner.Position + priceLabelOffset);

        if (slot < 0) RemoveHero(h, refreshRating: true);
        Discard(h);
        OnlyReady = false;
        handletype = HandleType.SellCard;
    }

    public static int PriceOf(Hero hero) => Match.GetSellheroCoin(hero.heroinfo.cost, hero.star);

    /// <summary>The level of the deck's card of a hero; 0 without one.</summary>
    public int GetCardLV(int id) => DeckCard(id)?.lv ?? 0;

    public int GetCardPersonalEquipLv(int id) => DeckCard(id)?.personallv ?? 0;

    public int GetReadyHeroCount() => readyherolist.Count(hero => hero != null);

    public Hero? GetFirstReadyHero() => readyherolist.Find(hero => hero != null);

    /// <summary>A computer player's pending cards count as heroes that will need a place.</summary>
    public bool IsHandCardOverMax() =>
        GetReadyHeroCount() + (AIIDs.Count == 0 ? 0 : AIIDs.Count + myherolist.Count - HeroCap) > BenchLimit;

    /// <summary>The player sees a preview of the team that comes next, so that has to follow.</summary>
    public void TeamHasChanged()
    {
        teamHasChanged = true;
        if (Match.GetRivalWillFightWithMe(this).Find(field => field.isSelf()) is { } watcher) watcher.SetMonsterInfo();
    }

    /// <summary>The offer has a card of the same hero.</summary>
    public bool ListSameCard(CardGroup ca) => list.Exists(card => card.heroinfo == ca.heroinfo);

    /// <summary>The second card of the offer's last pair of equals.</summary>
    public CardGroup? ListSameCard() =>
        list.SelectMany((first, index) => list.Skip(index + 1).Where(card => card.heroinfo == first.heroinfo)).LastOrDefault();

    /// <summary>Says why not.</summary>
    bool MaySell()
    {
        if (Lessons.Chain.Value < FirstStateWithSales)
        {
            Hud.ShowDialog("出售未解锁");
            return false;
        }
        if (BattleManager.Viewed.HeldHeroes().Count == 1)
        {
            Hud.Notice("当前英雄为最后一人，无法售出");
            return false;
        }
        return true;
    }

    /// <summary>The heroes of the bench, then those of the board.</summary>
    internal List<Hero> HeldHeroes() => [.. readyherolist.OfType<Hero>(), .. myherolist];

    Hero? AddToBoard(HandCard card, Grid cell)
    {
        var hero = Enter(card, cell, TeamType.SELF, refreshOthers: false);
        Hud.RefreshHeroCount(this);
        RefreshAllHeroAttributeAdd();
        TeamHasChanged();
        cell.Refresh(GridType.HASHERO);
        return hero;
    }

    /// <summary>Into the slot, if that is free, or else into the first that is. Monsters do not sit on the bench.</summary>
    Hero? AddToBench(HandCard card, int slot)
    {
        if (!readyherolist.HasIndex(slot) || readyherolist[slot] != null) slot = readyherolist.IndexOf(null);
        return slot < 0 || !card.isHero ? null : InitSpare(card, cell: null, slot);
    }

    /// <summary>A hero that is not of the team: in a bench slot, or on a cell just for a merge.</summary>
    Hero? InitSpare(HandCard card, Grid? cell, int slot) => InitHero(
        card.id, card.star, card.lv, card.AwakeLvList, card.personallv, card.personaluse, cell, TeamType.SELF,
        notemp: cell == null, battle: cell != null, ischallengehand: slot, personlaEquips: card.personalEquipIds);

    CardGroup? DeckCard(int id) => player.cardlist.FindLast(card => card.heroinfo.id == id);

    /// <summary>An own hero leaves for good, wherever it is.</summary>
    void Discard(Hero hero)
    {
        if (readyherolist.Contains(hero))
        {
            RemoveCard(hero);
            return;
        }
        myherolist.Remove(hero);
        tempherolist.Remove(hero);
        hero.currentgrid.Refresh(GridType.NORMAL);
        hero.Dispose(false);
    }

    static int PriceOf(HandCard card) =>
        card.isHero ? Match.GetSellheroCoin(GameManager.localdata.herolist.Known(card.id).cost, card.star) : 0;
}
