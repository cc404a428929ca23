namespace Lampshore.Game;

// What the buttons of the bar and the back key do.
public sealed partial class BattlePanel
{
    const int CoinsWorthATip = 10, DeckOnlyShown = 2;

    /// <summary>Up to this stage, and before this state of the first lessons, a fight cannot be paused or left.</summary>
    const int LastGuidedStage = 2, StateWithPause = ChainState.Deploying;

    /// <summary>Getting ready may still be answered with a tip in this round.</summary>
    public bool isfirsttip = true;

    /// <summary>The player watches another field, and has one of his own to go back to.</summary>
    static bool IsAway => BattleField.current != Mine && Mine.hp > 0;

    public void CallBtn()
    {
        if (CanArrange) BattleChooseCardPanel.GetInstance().Show(true);
    }

    public void TeamBtn()
    {
        if (Viewed.HasHeroOnField()) OpenTeam();
        else AskForHeroes();
    }

    public void AutoTeamBtn()
    {
        if (!Viewed.HasHeroOnField())
        {
            AskForHeroes();
            return;
        }
        FormationPanel.GetInstance().ShowHideFormationPanel(true);
        Audio.PlaySound("battle/SE_CARD_PICK");
    }

    public void ReadyBtn()
    {
        if (Match.HasFixedTeam) ToReady();
        else if (!Viewed.HasHeroOnField()) AskForHeroes();
        else if (Viewed.myherolist.Count == 0) Ui.Notice("英雄上阵后才能开始战斗");
        else if (isfirsttip && TipBeforeFight() is { } tip)
        {
            isfirsttip = false;
            BattleTipPanel.GetInstance().Open(tip);
        }
        else ToReady();
    }

    public void ToReady()
    {
        if (Viewed.progress != RoundProgress.PREPARE) return;
        HideTipArrow();
        if (Match.fieldlist.Exists(field => field != Viewed && field.progress != RoundProgress.READY)) Audio.PlaySound("battle/SE_FIX");
        var field = Viewed;
        field.Ready();
        if (field != Mine && field.progress == RoundProgress.READY) ChangeFieldBtns(field);
    }

    /// <summary>Not once the time is up: nothing would end that preparation again.</summary>
    public void ReadyCancelBtn()
    {
        if (Viewed.progress != RoundProgress.READY || !Match.preparetimeCountingSwitch) return;
        Viewed.ReadyCancel();
        RefreshTipArrowState();
    }

    public void SpeedBtn()
    {
        if (Match.battleprogress == BattleProgress.FIGHTING) Match.ChangeSpeed();
    }

    /// <summary>The back key: it undoes the innermost thing that is going on, and opens the pause menu when there is none.</summary>
    public void Pause()
    {
        if (Match.battletype == BattleType.GUIDE00) return;
        if (BattleChooseCardPanel.StopAutoPlay()) return;
        if (IsOfferOpen) BattleChooseCardPanel.Existing.Back();
        else if (IsAway) LookAt(Mine);
        else if (Match.IsAdventure && Save.levelplayerinfo.BigLevel <= LastGuidedStage && Lessons.Chain.Value < StateWithPause) UrgeOn();
        else if (Mine.progress == RoundProgress.READY) ReadyCancelBtn();
        else if (IsOnBench && controlright.buttons.Count > 0) FocusBar();
        else if (!TimeScale.IsPaused) PausePanel.GetInstance().Show(true);
    }

    /// <summary>Its button shows whether <see cref="Pause"/> leads back from somewhere.</summary>
    internal void RefreshCorner() => GetController("corner").Page = IsOfferOpen || IsAway ? "back" : "pause";

    static BattleTip? TipBeforeFight()
    {
        if (Viewed.myherolist.Count >= Match.GetHeroCountMax(Viewed)) return Mine.coin > CoinsWorthATip ? BattleTip.CoinsLeft : null;
        if (Viewed.GetReadyHeroCount() > 0) return BattleTip.HeroesOnBench;
        return Mine.coin > 1 ? BattleTip.RoomOnBoard : null;
    }

    static void EquipBtn()
    {
        if (Viewed.player.equipBagList.Count == 0 && Match.battletype != BattleType.BattleTest) Ui.Notice("还未获得魔法卡");
        else EquipListPanel.GetInstance().Open(true, Match.IsAdventure, false);
    }

    static void CardGroupBtn() =>
        CardGroupPanel.GetInstance().Open(Viewed == Mine, Viewed == Mine ? Save.account.DeckId : Viewed.player.aiID, DeckOnlyShown);

    /// <summary>An eliminated player does not wait for the end of the match.</summary>
    static void Settle()
    {
        if (Save.account.settleinfo is { } settlement)
        {
            settlement.isend = true;
            Save.UpdateSettleAchievementInfo(settlement);
        }
        Match.battleprogress = Match.fieldlist.FirstOrDefault() == Mine ? BattleProgress.WIN : BattleProgress.LOSE;
        BattleScreen.Current.ShowStandings(Match.GetRankByField(Mine));
    }

    void AskForHeroes()
    {
        CallBtn();
        Ui.Notice("当前没有英雄请召唤英雄");
    }

    static void OpenTeam() => TeamPanel.GetInstance().OpenByTeam();

    void UrgeOn()
    {
        bool prepares = Mine.progress == RoundProgress.PREPARE;
        Ui.Notice(prepares ? "点击开战,开始战斗" : "请等待战斗结束");
        if (prepares) ShowTipArrow(readybtn);
    }
}
