namespace Lampshore.Game;

// Computer players. After a wait, one of them makes a pass: it buys, places and sells as its degree has it, and when nothing is
// left to do it tries formations and gets ready. Against the player it takes its time, so that there is something to watch.
public sealed partial class BattleField
{
    /// <summary>The chance in percent that it shows the player yet another formation.</summary>
    const int SecondThoughtsChance = 6;

    /// <summary>Up to this round the <see cref="AIDegree.Difficulty"/> player fights with one hero too few.</summary>
    const int LastShortHandedRound = 4;

    /// <summary>It will still change its formation in this round.</summary>
    bool NeedChangeTeam = true;

    /// <summary>Among the usable formations: the one that it has, and the one at which it will stop; 0 to draw a new one.</summary>
    int teamindex, targetteam = 1;

    bool FacesPlayer => rival == mine;

    bool WantsToBuy => coin > 0 && !OnlyReady && !IsHandCardOverMax();

    bool IsDoneBuying => coin < 1 || OnlyReady;

    public void AIUpdate()
    {
        if (progress != RoundProgress.PREPARE) return;
        handletype = HandleType.Null;
        var match = Match;
        timecountingAI += Time.RealDelta * match.PaceOfOthers;
        if (timecountingAI < nextwaittime || !match.preparetimeCountingSwitch || match.aiHandling) return;

        match.aiHandling = true;
        IsAIOnceHandleOver = false;
        try
        {
            AIPass();
        }
        finally
        {
            // A pass that fails must not hold up the other computer players, or the match.
            match.aiHandling = false;
            IsAIOnceHandleOver = true;
            timecountingAI = 0;
            nextwaittime = HandleTime();
        }
    }

    /// <summary>One pass, at once.</summary>
    public void AIPass()
    {
        iscurrent = this == current;
        AIIDs.Clear();
        MySixHeroAllThree();
        switch (player.degree)
        {
            case AIDegree.Easy: EasyPass(); break;
            case AIDegree.Medium: MediumPass(); break;
            case AIDegree.Difficulty: WastefulPass(); break;
            case AIDegree.Fourth: CollectorPass(); break;
        }
    }

    /// <summary>Real seconds until the next pass.</summary>
    float HandleTime() => handletype switch
    {
        HandleType.BuyCard => Rng.Range(0f, 1f),
        HandleType.RefreshCard or HandleType.AutoTeam or HandleType.UpStar or HandleType.SellCard => Rng.Range(.8f, 1f),
        HandleType.Null => Rng.Range(4f, 5f),
        _ => 0,
    };

    /// <summary>Buys the cheapest cards first, and makes room by selling heroes of which it has only one.</summary>
    void EasyPass()
    {
        for (int tries = FacesPlayer ? Rng.Range(1, 3) : Rng.Range(6, 10); tries > 0 && WantsToBuy; tries--)
        {
            if (list.Count == 0) RefreshOrStop();
            else BuyCheaply();
        }
        ShowEffectHero();
        if (!PlaceSome() && !OnlyReady) SellAndBuyCard(ChooseCardNoSameSell);
        if (!IsDoneBuying) return;
        if (!ToChangeTeam()) AIReady();
    }

    void BuyCheaply()
    {
        if (ChooseCard(CostCard(1))) return;
        if (ChooseCard(CanUp(false))) return;
        if (ChooseCard(ReadyHeroSameCard())) return;
        BuyWhatItCan();
    }

    /// <summary>Buys by quality, and makes room by selling the lowest.</summary>
    void MediumPass()
    {
        SameHandle();
        if (!PlaceSome() && !OnlyReady) SellAndBuyCard(ChooseCardSortSell);
        if (!IsDoneBuying) return;
        if (!ToChangeTeam()) AIReady();
    }

    /// <summary>Buys blindly, and sells whatever has become strong.</summary>
    void WastefulPass()
    {
        while (WantsToBuy)
        {
            if (list.Count > 0)
            {
                ChooseCard(Rng.Pick(list));
                continue;
            }
            SellThreeTwoStarHero();
            RefreshOrStop();
        }
        ShowEffectHero();
        SellThreeTwoStarHero();
        SellThreeTwoCostHero();
        if (!PlaceSome() && !OnlyReady) FullOnlyCallUp();
        if (!IsDoneBuying) return;

        if (Match.round <= LastShortHandedRound && myherolist.Count == HeroCap) SellCard(myherolist[0]);
        if (!ToChangeTeamIndex()) AIReady();
    }

    /// <summary>Buys every copy of its heroes, then the offer's best card, and looks at the next offer.</summary>
    void CollectorPass()
    {
        while (WantsToBuy)
        {
            if (ReadyHeroSameCard() is { } copy)
            {
                ChooseCard(copy);
                continue;
            }
            ChooseCard(GetCardByRating());
            RefreshOrStop();
        }
        ShowEffectHero();
        SetOnHeroHandle();
        OnlyReady |= IsHandCardOverMax();
        if (!IsDoneBuying) return;
        if (!ToChangeTeamIndex()) AIReady();
    }

    void AIReady()
    {
        Ready();
        handletype = HandleType.Null;
        OnlyReady = false;
        NeedChangeTeam = true;
        SystemRefreshOver = false;
    }

    void MySixHeroAllThree() =>
        OnlyReady |= myherolist.Count == Formation.FullTeam && myherolist.TrueForAll(hero => hero.star == Hero.MostStars);

    /// <summary>Whether it placed as many as it does in one pass, so that more may be waiting.</summary>
    bool PlaceSome()
    {
        SetOnHeroHandle();
        return SetOnHero();
    }

    void SetOnHeroHandle()
    {
        for (int left = Rng.Range(2, 5); left > 0; left--)
        {
            if (!SetOnHero()) return;
        }
    }

    /// <summary>Moves the first hero of the bench onto the board, if there is room.</summary>
    bool SetOnHero()
    {
        if (!BoardHasRoom || GetFirstReadyHero() is not { } hero) return false;
        if (!SetOn(hero)) return false;
        RemoveCard(hero);
        OnlyReady = false;
        return true;
    }

    bool SetOn(Hero h)
    {
        var cell = this == mine ? GetGridCheckFormation(h.heroinfo.id) : AutoSetOChooseDefaultGrid(h.heroinfo.id);
        if (cell != null) return SetOn(h, cell, true);
        Log.Warning("格子为空");
        return false;
    }

    /// <summary>Takes the next formation, once, or rarely more often. False when it has done so.</summary>
    bool ToChangeTeam()
    {
        if (!NeedChangeTeam) return false;
        NextFormation(Formation.NoPriority);
        NeedChangeTeam = Rng.Range(0, 100) < SecondThoughtsChance && FacesPlayer;
        return true;
    }

    /// <summary>Shows the player one formation after the other until it has the one it wants. False when it has.</summary>
    bool ToChangeTeamIndex()
    {
        if (!NeedChangeTeam) return false;
        if (targetteam == 0) targetteam = Rng.Range(0, GameManager.localdata.FormationlistCanUse().Count);
        NextFormation(Rng.Range(Formation.ByRating, Formation.ByVocation + 1));
        if (teamindex == targetteam || !FacesPlayer)
        {
            targetteam = 0;
            NeedChangeTeam = false;
        }
        return true;
    }

    void NextFormation(int priorityType)
    {
        var formations = GameManager.localdata.FormationlistCanUse();
        teamindex = (teamindex + 1) % formations.Count;
        AutoSetOnSelf(formations[teamindex].id, priorityType, false);
    }
}
