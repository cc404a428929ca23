/*
 * Turns a task's type into a move to the screen where it can be done. GetTaskWayAction groups the
 * types, and most groups pass through Enter, which checks the hub entry and either goes on or
 * tells which stage unlocks it. LeaveFor then closes the open screens before it opens the next.
 * The remaining helpers choose the hero, stage, tab or draw that suits the type.
 */
using static Lampshore.Game.TaskType;

namespace Lampshore.Game;

/// <summary>The "go to" of a task: leads to the screen where it is done, or says what unlocks that.</summary>
public static class TaskWay
{
    const int CrystalCommanderDraw = 1, CrystalRuneDraw = 3, FirstStageWithSweeps = 5;
    /// <summary>
    /// Enter fills {0} with the title of the unlocking stage, so every text passed as locked needs
    /// that place.
    /// </summary>
    const string Locked = "通过冒险模式{0}后解锁";

    static HubEntries Entries => MainMenu.Entries;

    /// <summary>
    /// Takes the last entry as the furthest, so the list must be in order and not empty.
    /// </summary>
    static int FurthestStage => Save.BigLevelSaves[^1].id;

    /// <param name="extra">The further parameters of the task.</param>
    public static void GetTaskWayAction(TaskType type, List<int> extra)
    {
        // The type alone selects the route; the extra parameters matter only to the adventure map.
        switch (type)
        {
            case UpCard or TalentLevelUp or HeroAdvance or AdvanceEquipCompose or PersonalEquipCompose or AwakeCount or AllAwakeHeroCount:
                Enter(Entries.Cards, () => OpenCollection(type));
                break;
            case ComposeRune or RuneDecompose or RuneComposeLevelOver or HaveRune or RuneTypeGain or RuneLevelCompose or RuneDrawCrystal:
                Enter(Entries.Runes, () => OpenRunes(type));
                break;
            case HeroGain or HaveQualityCard or HaveVocationCard or CardQualityOver: // the shop sells no heroes
                Enter(Entries.Summon, () => CallHeroPanel.GetInstance().Show(true));
                break;
            case MasterBuy:
                Enter(Entries.Shop, () => ShopPanel.GetInstance().Show(true));
                break;
            case CoinCost:
                Enter(Entries.Shop, () => ShopPanel.GetInstance().Refresh(ShopJumpType.Material));
                break;
            case BoxOpen or BoxOpenShop:
                Enter(Entries.Shop, () => ShopPanel.GetInstance().Refresh(ShopJumpType.Number));
                break;
            case ChessPlayerDraw or HaveChessPlayer or ChessPlayerDrawCrystal:
                Enter(Entries.Commanders, () => OpenCommanders(type));
                break;
            case ClearLevel or ChallengeLevelComplete or ChallengeChapter or ChanllgePoints or CleanCount:
                GoToAdventure(type, extra);
                break;
            // This entry is entered through its own Enter and not through the shared check below.
            case StartSendCount or FinishSendCount:
                Entries.Dispatch.Enter(() => LeaveFor(() => SendPanel.GetInstance().Open()));
                break;
            // The range takes in every TaskType value from MatchComposeTowStar to MatchDrawCard,
            // so a member inserted between them is led here as well.
            case MatchFight or MatchVictory or GetBox or MatchTopTwo or >= MatchComposeTowStar and <= MatchDrawCard or MatchFightWithCard
                or LevelUp or VocationSquad or HeroLevelUpStar:
                GoToRanked(Locked);
                break;
            // The same screen as above, with its own text for the locked case.
            case GetMaterialBag:
                GoToRanked("通过冒险模式{0}后开放材料箱获取");
                break;
            case OpenBoxDiamondSpeedUp:
                // FindIndex answers from 0, or -1 when all slots are empty, while GoToChest counts
                // from 1: a first filled slot at index 2 becomes 3. With no chest to speed up, the
                // player is sent to ranked play to get one.
                if (Save.boxsave.FindIndex(slot => !slot.IsEmpty) is >= 0 and var slot) GoToChest(slot + 1);
                else GoToRanked("通过冒险模式{0}后开放宝箱获取");
                break;
            case CompleteAll:
                GoToBoxTasks();
                break;
            // Waiting is all this task needs, so no screen is opened or closed.
            case OnlineTime:
                Ui.Notice("请继续等待");
                break;
            case BuyPowerCount:
                PowerShopPanel.GetInstance().Open(PowerShopPanel.DiamondsOnly);
                break;
            // Types without a route of their own lead back to the hub.
            default:
                UIControlG.CloseAllButHub();
                break;
        }
    }

    /// <param name="slot">From 1.</param>
    public static void GoToChest(int slot)
    {
        // The hub is told the slot before the screens are closed.
        MainMenu.Current?.ReturnToChest(slot);
        UIControlG.CloseAllButHub();
    }

    /// <summary>
    /// A locked entry leaves the current screens open and only shows the text. An entry without a
    /// feature asks for the title of condition 0.
    /// </summary>
    static void Enter(HubEntry feature, Action open, string locked = Locked)
    {
        if (feature.IsUnlocked) LeaveFor(open);
        else Ui.Tell(string.Format(locked, GameManager.GetChallengTitle(feature.Feature?.unlockcondition ?? 0)));
    }

    /// <summary>The task screens go first, because the next screen may want their hostess. The hub gets no word in between.</summary>
    /// <param name="closing">What is not to be there when the player comes back; all but the hub if nothing is said.</param>
    public static void LeaveFor(Action open, Predicate<GPanelBase>? closing = null)
    {
        // The flag covers the closing alone and is lowered before open runs. Both steps are
        // skipped when there is no hub.
        MainMenu.Current?.dontcheck = true;
        if (closing == null) UIControlG.CloseAllButHub();
        else UIControlG.CloseAll(closing);
        MainMenu.Current?.dontcheck = false;
        open();
    }

    static void GoToRanked(string locked) => Enter(Entries.Ranked, () => BattleReadyPanel.GetInstance().Show(true), locked);

    /// <summary>From there it leads on to the daily tasks, which they ask for.</summary>
    static void GoToBoxTasks()
    {
        // The narrower case comes first: on the box tab already, it enters the daily page; on
        // another tab, it only puts the focus on the box tab. The unlock check is needed only when
        // the mission screen is not there.
        if (MissionPanel.Current is { missionShowType: MissionShowType.Box } box) box.SelectPag(MissionShowType.Daily, enter: true);
        else if (MissionPanel.Current is { } missions) missions.SelectPag(MissionShowType.Box, enter: false);
        else Enter(Entries.Missions, () => MissionPanel.GetInstance().Open(MissionShowType.Box));
    }

    /// <summary>
    /// For CleanCount, StageFor takes the last big level before the furthest stage: with 7 reached
    /// it looks through 1 to 6. The check for sweeps also keeps that range from being empty. For
    /// ClearLevel it takes the first extra parameter, capped at the furthest stage: 12 with 9
    /// reached gives 9, and no parameter gives 0.
    /// </summary>
    static void GoToAdventure(TaskType type, List<int> extra)
    {
        if (!Entries.Adventure.IsUnlocked) Ui.Tell("需要完成相关引导才能解锁！");
        else if (type == CleanCount && FurthestStage < FirstStageWithSweeps) Ui.Notice("通关1-5后开通扫荡功能");
        else LeaveFor(() => OpenMap(StageFor(type, extra)));
    }

    /// <summary>0 leaves the choice to the map.</summary>
    static int StageFor(TaskType type, List<int> extra) => type switch
    {
        CleanCount => Enumerable.Range(1, FurthestStage - 1).LastOrDefault(GameManager.IsBigLevel),
        ClearLevel => Math.Min(extra.FirstOrDefault(), FurthestStage),
        _ => 0,
    };

    /// <param name="stage">0 leaves the choice to the map.</param>
    public static void OpenMap(int stage)
    {
        var map = MapScenePanel.GetInstance();
        // The map is opened before a stage is chosen on it; with 0 it keeps its own choice.
        map.Open();
        if (stage > 0) map.ChooseItem(stage);
    }

    /// <summary>On a hero with whom the task can be done at once.</summary>
    static void OpenCollection(TaskType type) => CardMenuPanel.GetInstance().Open(selectId: type switch
    {
        UpCard => CardMenuPanel.FirstWho(RedPointState.CanLevelUp),
        HeroAdvance => CardMenuPanel.FirstWho(card => card.CanUp()),
        AwakeCount => CardMenuPanel.FirstWho(CardGrowth.CanAwaken),
        _ => 0,
    });

    /// <summary>
    /// The rune menu opens in every case. The draw is added on top only for RuneDrawCrystal, and
    /// only once the rune lesson is over.
    /// </summary>
    static void OpenRunes(TaskType type)
    {
        RuneMenuPanel.GetInstance().Open(0);
        if (type == RuneDrawCrystal && Lessons.Runes.IsOver) RuneDrawPanel.GetInstance().Open(CrystalRuneDraw);
    }

    static void OpenCommanders(TaskType type)
    {
        ChessPlayerMenuPanel.GetInstance().ShowPanel(-1);
        // Until the commander lesson is over, the menu is as far as this goes. Afterwards the two
        // draw types open the draw screen, while HaveChessPlayer stays at the menu.
        if (!Lessons.Commander.IsOver) return;
        if (type == ChessPlayerDraw) ChessPlayerDrawPanel.GetInstance().Show(true);
        else if (type == ChessPlayerDrawCrystal) ChessPlayerDrawPanel.GetInstance().Open(CrystalCommanderDraw);
    }
}
