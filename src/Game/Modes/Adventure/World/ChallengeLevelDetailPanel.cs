/*
 * Presents a stage in a normal and a hard view and leads on to the team choice or the sweep offer.
 * Init fills the normal view, and the hard one if it is open, once; ShowView then just switches
 * pages, rebuilds the focus rows and redraws the costs. The field ishard says which view is shown,
 * and Info, the costs and both buttons follow it. Two focus controls work together: one for the
 * buttons below, one for the reward rows above the start button.
 */
namespace Lampshore.Game;

/// <summary>What a stage costs, asks and gives, with the buttons that start it and sweep it. It spends nothing itself.</summary>
public sealed partial class ChallengeLevelDetailPanel() : ScreenPanel<ChallengeLevelDetailPanel>("Challenge", "ChallengeLevelDetailPanel")
{
    const int MostFoes = 5;
    const float LeaderZoom = 200, TallestLeader = 290;

    public UiComponent switchBtn, AgainChallengeBtn;

    int id;
    bool ishard;
    Action<bool>? startChallengeAction;
    ChallengeLevelInfo infoCommon;
    ChallengeLevelInfo? infodifficulty;
    /// <summary>
    /// The reward items of both views, one list for each row, kept so that ShowView can rebuild the
    /// focus rows. The hard one stays empty while hard mode is closed.
    /// </summary>
    List<RewardItem>[] rewardbtnscommon = [], rewardbtnsdifficult = [];
    ControlUITVG controltop;

    BigLevelSave Record => Save.ReachedStage(id);

    /// <summary>The row of the view that is shown.</summary>
    ChallengeLevelInfo Info => InfoOf(ishard);

    /// <summary>
    /// A level row alone is not enough; the stage must have hard rounds as well.
    /// </summary>
    bool HasHardMode => infodifficulty != null && Save.GetRoundByID(1, id, ishard: true).Count > 0;

    /// <param name="startChallengeAction">Starts the run, hard or not, once the team is chosen.</param>
    public void Refresh(int id, Action<bool>? startChallengeAction, bool ishard)
    {
        // Set before Show, because Init reads the id and the wanted view.
        this.id = id;
        this.startChallengeAction = startChallengeAction;
        this.ishard = ishard;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        WaitsForLevelUp = true;
        infoCommon = Data.KnownLevel(id, ishard: false);
        // Unlike the normal row, the hard one may be missing, which leaves null and keeps hard
        // mode closed.
        infodifficulty = Data.GetLevelInfo(id, ishard: true);

        switchBtn = Bind("switchbtn", SwitchHandle);
        AgainChallengeBtn = Bind("again", TrySweep);
        // Positions count from 0, so startX 1 puts the focus on the start button.
        control = ControlUITVG.On(gcom).Fill(3, [switchBtn, Bind("startChallengeBtn", TryStart), AgainChallengeBtn], startX: 1);
        control.backBtn = Bind("CloseBtn", Close);
        controltop = ControlUITVG.On(gcom.Child("startChallengeBtn"));
        control.Adjoin(enterKey.Up, controltop);
        controltop.backAction = Close;
        // The stock may have changed in a screen above, so the costs are redrawn on return.
        control.onPanelBack = ShowCosts;

        ShowPicture();
        if (GameManager.IsBigLevel(id)) RefreshShowCommon();
        else RefreshSmall();
        // The hard rows are filled under this condition alone, and the view is shown under the
        // same one, so it does not appear unfilled.
        bool isHardOpen = Record.star == BigLevelSave.AllStars && HasHardMode;
        if (isHardOpen) RefreshShowDifficulty();
        switchBtn.Controller("state").Page = isHardOpen ? "up" : "locked";
        // Comes after both views are filled, because it wires the items that exist at this moment.
        StageRewards.NameOnFocus(rewardbtnscommon.Concat(rewardbtnsdifficult).SelectMany(row => row), gcom.Text("hint"));
        // A caller who asks for a hard mode that is closed gets the normal view.
        ShowView(ishard && isHardOpen);
    }

    public void SwitchHandle()
    {
        // Missing stars are named first; that the stage has no hard mode is told only to a player
        // who has them.
        if (Record.star != BigLevelSave.AllStars) Ui.Notice("三星通关后开启困难模式");
        else if (!HasHardMode) Ui.AddNoticePanel("该关卡困难模式暂未开放 ", showno: false, yesact: null);
        else ShowView(!ishard);
    }

    public void PowerShow()
    {
        int power = Save.account.power;
        gcom.Text("startChallengeBtn.costpower").Text = $"{Info.powercost}";
        // The stock turns red when it is below the cost of the view shown: 5 against a cost of 6
        // is red, 6 is not.
        gcom.Text("currentpower").Text = $"{StageCosts.RedIf(power < Info.powercost, power)}/{Data.CurrentMaxPower(0)}";
    }

    public void SticketShow() => gcom.Text("sticket").Text = StageCosts.RedIf(Save.account.Sticket < Info.sticket, Save.account.Sticket);

    public void StartChallenge(bool ishard)
    {
        int power = InfoOf(ishard).powercost;
        // The run starts from the callback of the team choice. Without a start action the callback
        // does nothing.
        TeamChoosePanel.GetInstance().Open(normal: true, () => startChallengeAction?.Invoke(ishard), needeffect: false, power: power);
    }

    ChallengeLevelInfo InfoOf(bool hard) => hard ? Data.KnownLevel(id, ishard: true) : infoCommon;

    string? WarningOfFirstEnemy()
    {
        const int ManyLesser = 8, ManyPeers = 6, BeginnerLevel = 4;
        var round = Data.GetCurrentRoundInfo(id, ChallengeRoundInfo.CodesPerRound, false);
        // The first unit listed in the round sets the quality to compare with; a round without
        // units gives no warning.
        if (round?.herolist is not [var enemy, ..]) return null;
        var quality = enemy.GetInfo().quality;
        var deck = GameManager.SelfPlayer().cardlist;
        if (deck.Count(card => card.heroinfo.quality < quality) >= ManyLesser) return "您当前卡组内的英雄品质低于本关怪物，是否继续挑战";

        int peers = deck.Count(card => card.heroinfo.quality == quality);
        // Cards up to level 4 are left out. Against an enemy of level 10, those of levels 5 to 9
        // count, whatever their quality.
        int behind = deck.Count(card => card.lv > BeginnerLevel && card.lv < round.herolvlist.FirstOrDefault());
        return peers == ManyPeers && behind >= ManyPeers ? "您当前卡组内的英雄等级远低于怪物等级，是否继续挑战" : null;
    }

    void ShowPicture()
    {
        SetControllerState("region", AdventureLooks.RegionOf(Data.GetCurrentUnlockScene(id)));
        gcom.Text("stageName").Text = infoCommon.name;
        // The last round of type Monster in the normal table gives the leader. A stage without one
        // shows none.
        if (Data.GetCurrentRoundInfoList(id, ishard: false).FindLast(round => round.type == ChallengeType.Monster) is { } lastFight)
            AdventureLooks.StandLeader(gcom.Graph("leader"), lastFight, LeaderZoom, TallestLeader);
    }

    void RefreshSmall()
    {
        gcom.Text("smalllevelText").Text = "冒险" + GameManager.GetChallengTitle(id);
        gcom.Text("smallstoryText").Text = infoCommon.storyText;
        rewardbtnscommon = [StageRewards.Show(gcom.List("smalllist"), infoCommon.rewardfirstlist)];

        // Repeats are dropped before the first five are taken, so a unit met in several rounds
        // uses one place.
        var foes = Data.GetCurrentRoundInfoList(id, ishard: false).SelectMany(round => round.herolist).Distinct();
        foreach (var foe in foes.Take(MostFoes).Select(foe => foe.GetInfo()))
        {
            var head = gcom.List("foes").AddItem();
            head.Icon = AdventureLooks.HeadOf(foe);
            head.Title = foe.name;
        }
    }

    void RefreshShowCommon()
    {
        bool cleared = Record.star > 0;
        GetController("first").IsOn = cleared;
        gcom.Text("levelText").Text = "冒险" + GameManager.GetChallengTitle(id);
        gcom.Text("storyText").Text = infoCommon.storyText;
        foreach (var (index, condition) in infoCommon.starconditions.Index())
        {
            // A condition without a recorded result counts as 0. A best of 2 misses a condition of
            // 3, and a best of 3 meets it.
            int best = Record.finishinfos.ElementAtOrDefault(index);
            AdventureLooks.ShowCondition(gcom.Component($"star{index + 1}"), condition, best, best >= condition.condition, cleared);
        }
        rewardbtnscommon =
        [
            StageRewards.ShowDrops(gcom.List("list"), infoCommon, StageRewards.LikelyWhenNormal),
            StageRewards.Show(gcom.List("listfirst"), infoCommon.rewardfirstlist, received: cleared),
        ];
    }

    void RefreshShowDifficulty()
    {
        var info = InfoOf(hard: true);
        GetController("difficultyfirst").IsOn = Record.finishdifficulty;
        rewardbtnsdifficult =
        [
            StageRewards.ShowDrops(gcom.List("difficultylist"), info, StageRewards.LikelyWhenHard),
            StageRewards.Show(gcom.List("difficultylistfirst"), info.rewardfirstlist, received: Record.finishdifficulty),
        ];
    }

    void ShowView(bool hard)
    {
        ishard = hard;
        GetController("c1").Page = hard ? "hard" : GameManager.IsBigLevel(id) ? "big" : "small";
        // The first match wins: a finished hard view, any other hard view, a normal view with all
        // stars, and then the rest.
        GetController("c2").Page = hard && Record.finishdifficulty ? "hardDone"
            : hard ? "hardOpen"
            : Record.star == BigLevelSave.AllStars ? "three"
            : "fewer";

        // Empty rows are left out, so the focus cannot land where there is no item. It starts on
        // the last row, the one nearest the buttons: with two filled rows, startY is 1.
        var rows = (hard ? rewardbtnsdifficult : rewardbtnscommon).Where(row => row.Count > 0).ToList();
        controltop.FillRows([.. rows.Select(row => row.ConvertAll<UiObject>(item => item.gcom))], startY: rows.Count - 1);
        ShowCosts();
    }

    void ShowCosts()
    {
        PowerShow();
        SticketShow();
    }

    /// <summary>It closes first: where there is no team to choose, the round map opens inside the call.</summary>
    void TryStart()
    {
        if (!StageCosts.CheckPower(Info.powercost)) return;
        CloseAtOnce();
        StartChallenge(ishard);
    }

    void TrySweep()
    {
        // The two views ask for different things: hard mode must have been finished, the normal
        // one needs all its stars.
        if (ishard ? !Record.finishdifficulty : Record.star != BigLevelSave.AllStars)
        {
            Ui.Notice(ishard ? "挑战通过后才能扫荡" : "三星通关后开启扫荡功能");
            return;
        }
        // Checks the price of a single sweep. The next panel checks again for the chosen number:
        // ten sweeps at a cost of 6 need 60.
        if (!StageCosts.CheckPower(Info.powercost)) return;
        if (!StageCosts.CheckTickets(Info.sticket, $"扫荡券不足\n本关扫荡需要{Info.sticket}张")) return;
        CloseAtOnce();
        ChallengeCleanDetailPanel.GetInstance().Open(Info, ischallengeopen: true);
    }
}
