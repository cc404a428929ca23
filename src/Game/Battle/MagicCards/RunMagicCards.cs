namespace Lampshore.Game;

/// <summary>What a magic card does to the adventure run when it is taken.</summary>
public static class RunMagicCards
{
    /// <summary>With heroes of one and of two stars, a card raises one of two stars once in so many times.</summary>
    const int TwoStarOdds = 10;

    static CurrentLevelPlayerInfo Run => Save.levelplayerinfo;

    public static bool IsBagFull => Run.equipList.Count >= Player.BagSize;

    /// <summary>The round is marked together with the gain, so that closing the game never brings a second card, or none.</summary>
    public static void Take(MagicCard card, bool isBoss) => Save.Atomically(() =>
    {
        switch (EventOf(card))
        {
            case MagicCardEventType.AddChessHp: Run.Hp += ValueOf(card, isBoss); break;
            case MagicCardEventType.AddCoin: Run.Coin += ValueOf(card, isBoss); break;
            case MagicCardEventType.HeroUp: RaiseAHero(); break;
        }
        if (card.useType == MagicCardUseType.Immediately) Save.AddUsedMagicCard(card.id);
        else AdventureRun.Hold(card.id, isBoss);
        Save.UpdateLevelPlayerInfoCoinOrHp();
        if (Save.GetCurrentUnLockRound() is { } node) Save.SetRoundSaveGainMagicCardState(node, true);
    });

    /// <summary>Lets the gain rise from the commander, if the round map is open.</summary>
    public static void ShowGain(MagicCard card, bool isBoss)
    {
        if (RoundDetailPanel.Current is not { } map) return;
        switch (EventOf(card))
        {
            case MagicCardEventType.AddChessHp:
                map.InitChessShow(ValueOf(card, isBoss), hp: true);
                map.RefreshChessPlayerHp();
                break;
            case MagicCardEventType.AddCoin:
                map.InitChessShow(ValueOf(card, isBoss), hp: false, () => RoundDetailPanel.Current?.RefreshCoinCount());
                break;
        }
    }

    static MagicCardEventType? EventOf(MagicCard card) => card switch
    {
        { useType: MagicCardUseType.Immediately } => (MagicCardEventType)card.addType,
        { useType: MagicCardUseType.Level, addType: (int)AttributeAddValueType.ADDCHESSPLAYERMAXHP } => MagicCardEventType.AddChessHp,
        _ => null,
    };

    static int ValueOf(MagicCard card, bool isBoss) => (int)(isBoss ? card.bossValue : card.challengeValue);

    static void RaiseAHero()
    {
        List<RoundHeroInfo> heroes = [.. Run.handlist, .. Run.teamlist];
        var ofOneStar = heroes.FindAll(hero => hero.star == 1);
        var ofTwoStars = heroes.FindAll(hero => hero.star == 2);
        bool raisesTwoStars = ofOneStar.Count == 0 || ofTwoStars.Count > 0 && Rng.Range(0, TwoStarOdds) == 0;
        if ((raisesTwoStars ? ofTwoStars : ofOneStar).PickOrNone() is { } chosen) chosen.star++;
    }
}

/// <summary>The <see cref="MagicCard.addType"/> of a card that works at once.</summary>
public enum MagicCardEventType { AddChessHp = 1, AddCoin, HeroUp }
