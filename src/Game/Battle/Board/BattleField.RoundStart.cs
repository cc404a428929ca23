namespace Lampshore.Game;

// How a round opens on a field: the board is cleared, the opponent chosen and shown, and cards are offered.
public sealed partial class BattleField
{
    const string PreparationMusic = "BGM_DEVIL'SRUIN";

    static bool IsRanked => Match.IsRanked;

    public void RoundStart()
    {
        timeCountingDps = 0;
        timeCountingSwitch = false;
        ClosePanelEndEffect = true;
        fieldState = FieldState.Alive;
        selfWaitCallSummon = 0;
        rivalWaitCallSummon = 0;
        allAddCoin = 0;
        AudioManager.GetInstance().ChangeBGM(PreparationMusic);
        if (this == current && Match.battletype != BattleType.BOSSCHALLENGE) Hud.Eye.Align(this, FieldView.Preparation);

        if (!IsSingleFight)
        {
            ResetHeroPos();
            ChooseOpponent();
        }
        RefreshBonuses();
        foreach (var hero in myherolist.Where(hero => hero.HasCell)) hero.currentgrid.Refresh(GridType.HASHERO);
        progress = RoundProgress.PREPARE;
        boardView.Fighting = false;
        if (CommandersAreSafe) return;

        ShowRoundStart();
        if (!isSelf()) DrawComputerOffer();
        else if (hp > 0) Match.CheckSupplyAndShowCard(null);
    }

    /// <summary>After a fight: all but the own heroes leave the board, and those return to their places, rested.</summary>
    public void ResetHeroPos()
    {
        chess.Reset();
        if (rivalchessplayer.Exists()) rivalchessplayer.Destroyself();
        rivalchessplayer = null;
        Dismiss(rivalherolist, rivalSummonList, mySummonList);
        foreach (var cell in UpHeroGrids) cell.currentlist.Clear();
        foreach (var hero in myherolist) hero.Reset();
    }

    /// <summary>Shows the player of a ranked match the coming opponent, as ghosts. Those that are still right stay.</summary>
    public void SetMonsterInfo()
    {
        if (this != mine || !IsRanked || !IsPreparing) return;
        List<Hero> before = [.. monsterGhostList];
        monsterGhostList.Clear();
        foreach (var (card, cell) in ComingUnits())
        {
            var ghost = before.Find(ghost => (ghost.heroinfo.id, ghost.star, ghost.isHero) == (card.id, card.star, card.isHero));
            if (ghost != null && before.Remove(ghost))
            {
                ghost.Owner.Position = cell.Position;
                ghost.SynToGridLayer(cell, 0);
            }
            if ((ghost ?? InitGhost(card, cell, TeamType.RIVAL)) is { } shown) monsterGhostList.Add(shown);
        }
        Dismiss(before);
    }

    /// <summary>For testers: draws another opponent for this ranked round.</summary>
    public void ChooseOpponentAnew()
    {
        if (!IsRanked) return;
        monsterround = Match.GetMonsterRound();
        rival = monsterround == null ? Match.GetRival(this) : null;
    }

    /// <summary>A pairing that another field has made stays.</summary>
    void ChooseOpponent()
    {
        bool againstMonsters = Match.battletype == BattleType.MonsterRound || IsRanked && Match.IsMonsterRound();
        monsterround = againstMonsters ? Match.GetMonsterRound() : null;
        if (againstMonsters) rival = null;
        if (againstMonsters || rival != null) return;
        rival = Match.GetRival(this);
        if (rival != null) rival.rival ??= this;
    }

    /// <summary>The participant comes twice: its heroes take the commander's favour from it, and it gathers their gains.</summary>
    void RefreshBonuses()
    {
        player.RefreshPlayerAttribute();
        RefreshAllHeroAttributeAdd();
        player.RefreshPlayerAttribute();
        chess.lastDeadHeroRevive = player.lastDeadHeroRevive;
        chess.lastDeadHeroReviveWaitTime = player.lastDeadHeroReviveWaitTime;
    }

    void ShowRoundStart()
    {
        if (Match.battletype != BattleType.BattleChallenge)
        {
            RefreshRating(true, true, false);
            RefreshRating(false, true, false);
            RefreshRatingProgress(true, false, 0);
            RefreshRatingProgress(false, false, 0);
            SetMonsterInfo();
        }
        Hud.RefreshFieldStatus(this);
        if (this != current) return;
        Hud.ChangeFieldBtns(this);
        Hud.RefreshRoundNote(this);
        Hud.RefreshSerial(serialwincount > 0 ? $"{serialwincount}连胜" : seriallosecount > 0 ? $"{seriallosecount}连败" : "无战斗纪录");
    }

    void DrawComputerOffer()
    {
        list = this.AIRandomChooseCardList();
        SystemRefreshOver = true;
    }

    /// <summary>The opponent's units, each with its cell on this board.</summary>
    IEnumerable<(HandCard Card, Grid Cell)> ComingUnits() => monsterround is { } wave
        ? wave.monsterlist.Select((id, i) => (
            Recruit(id, wave.monsterstarlist[i], wave.monsterlvlist[i], 0, [], isHero: false),
            grids[(int)wave.poslist[i].Y, (int)wave.poslist[i].X]))
        : (rival?.myherolist ?? []).Select(hero => (new HandCard(hero), GetFlipGrid(hero.initgrid)));
}
