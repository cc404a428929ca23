namespace Lampshore.Game;

/// <summary>
/// Plays a field. After a wait it makes a pass: it buys, places and sells as its degree has it, and when nothing is left to do it tries
/// formations and gets ready. Against the player it takes its time, so that there is something to watch.
/// </summary>
sealed partial class ComputerPlayer(BattleField side)
{
    const float ShortestThought = 2.5f, LongestThought = 4;

    /// <summary>The chance in percent that it shows the player yet another formation.</summary>
    const int SecondThoughtsChance = 6;

    /// <summary>Up to this round the <see cref="AIDegree.Difficulty"/> player fights with one hero too few.</summary>
    const int LastShortHandedRound = 4;

    /// <summary>The wait between two passes, and how much of it has gone by.</summary>
    public float nextwaittime = Rng.Range(ShortestThought, LongestThought), timecountingAI;

    public bool IsAIOnceHandleOver = true;

    /// <summary>Its field was on the screen when the pass began.</summary>
    public bool iscurrent;

    /// <summary>It will still change its formation in this round.</summary>
    bool NeedChangeTeam = true;

    /// <summary>Among the usable formations: the one that it has, and the one at which it will stop; 0 to draw a new one.</summary>
    int teamindex, targetteam = 1;

    static BattleManager Match => BattleManager.GetInstance();

    bool FacesPlayer => side.rival == BattleField.mine;

    bool WantsToBuy => side.coin > 0 && !side.OnlyReady && !side.IsHandCardOverMax();

    bool IsDoneBuying => side.coin < 1 || side.OnlyReady;

    public void AIUpdate()
    {
        if (side.progress != RoundProgress.PREPARE) return;
        side.handletype = HandleType.Null;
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
        iscurrent = side == BattleField.current;
        side.AIIDs.Clear();
        MySixHeroAllThree();
        switch (side.player.degree)
        {
            case AIDegree.Easy: EasyPass(); break;
            case AIDegree.Medium: MediumPass(); break;
            case AIDegree.Difficulty: WastefulPass(); break;
            case AIDegree.Fourth: CollectorPass(); break;
        }
    }

    /// <summary>Real seconds until the next pass.</summary>
    float HandleTime() => side.handletype switch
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
            if (side.list.Count == 0) RefreshOrStop();
            else BuyCheaply();
        }
        ShowEffectHero();
        if (!PlaceSome() && !side.OnlyReady) SellAndBuyCard(ChooseCardNoSameSell);
        if (!IsDoneBuying) return;
        if (!ToChangeTeam()) AIReady();
    }

    void BuyCheaply()
    {
        if (ChooseCard(CostCard(1))) return;
        if (ChooseCard(CanUp())) return;
        if (ChooseCard(ReadyHeroSameCard())) return;
        BuyWhatItCan();
    }

    /// <summary>Buys by quality, and makes room by selling the lowest.</summary>
    void MediumPass()
    {
        SameHandle();
        if (!PlaceSome() && !side.OnlyReady) SellAndBuyCard(ChooseCardSortSell);
        if (!IsDoneBuying) return;
        if (!ToChangeTeam()) AIReady();
    }

    /// <summary>Buys blindly, and sells whatever has become strong.</summary>
    void WastefulPass()
    {
        while (WantsToBuy)
        {
            if (side.list.Count > 0)
            {
                ChooseCard(Rng.Pick(side.list));
                continue;
            }
            SellThreeTwoStarHero();
            RefreshOrStop();
        }
        ShowEffectHero();
        SellThreeTwoStarHero();
        SellThreeTwoCostHero();
        if (!PlaceSome() && !side.OnlyReady) FullOnlyCallUp();
        if (!IsDoneBuying) return;

        if (Match.round <= LastShortHandedRound && side.myherolist.Count == side.HeroCap) side.SellCard(side.myherolist[0]);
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
            ChooseCard(side.GetCardByRating());
            RefreshOrStop();
        }
        ShowEffectHero();
        SetOnHeroHandle();
        side.OnlyReady |= side.IsHandCardOverMax();
        if (!IsDoneBuying) return;
        if (!ToChangeTeamIndex()) AIReady();
    }

    void AIReady()
    {
        side.Ready();
        side.handletype = HandleType.Null;
        side.OnlyReady = false;
        NeedChangeTeam = true;
        side.SystemRefreshOver = false;
    }

    void MySixHeroAllThree() =>
        side.OnlyReady |= side.myherolist is { Count: Formation.FullTeam } team && team.TrueForAll(hero => hero.star == Hero.MostStars);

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
        if (!side.BoardHasRoom || side.GetFirstReadyHero() is not { } hero) return false;
        if (!SetOn(hero)) return false;
        side.RemoveCard(hero);
        side.OnlyReady = false;
        return true;
    }

    bool SetOn(Hero h)
    {
        var cell = side == BattleField.mine ? side.GetGridCheckFormation(h.heroinfo.id) : side.AutoSetOChooseDefaultGrid(h.heroinfo.id);
        if (cell != null) return side.SetOn(h, cell, true);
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
        side.AutoSetOnSelf(formations[teamindex].id, priorityType, false);
    }
}
