using static Lampshore.Game.HubPlace;
using static Lampshore.Game.RedPointState;

namespace Lampshore.Game;

/// <summary>The table of all that opens from the hub.</summary>
public sealed class HubEntries
{
    /// <summary>Money is not mentioned before this stage is cleared.</summary>
    const int FirstStageWithOffers = 2;

    public readonly HubEntry
        Shop = new("ShopPanelBtn", Far)
        {
            Open = () => ShopPanel.GetInstance().Show(true), Figure = "ShopPanelBtn", Badge = GetShopButtonState,
            Marker = BackMainType.Shop,
        },
        Adventure = new("challenge", Far)
        { Figure = "Challenge", Marker = BackMainType.Challenge, Open = () => MapScenePanel.GetInstance().Open() },
        Summon = new("CallBtn", Far)
        { Open = () => CallHeroPanel.GetInstance().Show(true), Figure = "CallBtn", Badge = GetCallHeroState, OpensWhileLocked = true },
        Challenges = new("ChallengeEntrance", Far)
        {
            Open = () => ChallengeEntrancePanel.GetInstance().Show(true), Figure = "ChallengeEntrance", Badge = GetChallengeEntranceState,
        },
        Runes = new("RuneOnBtn", Far)
        { Open = () => RuneMenuPanel.GetInstance().Open(), Figure = "RuneOnBtn", Badge = GetRuneState, Marker = BackMainType.Rune },
        Gifts = new("comergiftbtn", Far)
        {
            Open = () => AllGiftPanel.GetInstance().Open(), HasLock = false, Marker = BackMainType.NewComer,
            IsOffered = () => MainMenu.Existing.ShowsGift,
        },

        Ranked = new("BattleBtn", Near)
        {
            Open = () => BattleReadyPanel.GetInstance().Show(true),
            Figure = "BattleBtn", Badge = GetRankState, Marker = BackMainType.BattleReady,
        },
        Cards = new("HeroBtn", Near)
        {
            Open = () => CardMenuPanel.GetInstance().Open(), Figure = "HeroBtn", Badge = GetAllCardState, Marker = BackMainType.Card,
        },
        Commanders = new("ChessPlayerBtn", Near)
        {
            Open = () => ChessPlayerMenuPanel.GetInstance().ShowPanel(),
            Figure = "ChessPlayerBtn", Badge = GetChessPlayerState, Marker = BackMainType.ChessPlayer,
        },

        Test = new("testBtn", Dock)
        { Open = () => MainTestPanel.GetInstance().Show(true), HasLock = false, IsOffered = () => TestBuild.IsOn },
        Membership = new("MemberBtn", Dock)
        {
            Open = () => MonthCardPanel.GetInstance().Open(showTip: false), HasLock = false,
            IsOffered = () => SeesOffers && !IsVisitor && !GameManager.savedata.IsVip(),
        },
        TopUp = new("RechargeBtn", Dock)
        { Open = () => ShopPanel.GetInstance().Refresh(ShopJumpType.Money), HasLock = false, IsOffered = () => SeesOffers },
        Bag = new("BagBtn", Dock) { Open = () => BagPanel.GetInstance().Show(true), Marker = BackMainType.Bag },
        MasterTasks = new("MasterBtn", Dock) { Open = () => TaskGatherPanel.GetInstance().Show(true), Badge = GetMasterState },
        Activities = new("TaskChooseBtn", Dock)
        { Open = () => ActivityPanel.GetInstance().Open(), Badge = GetTaskState, Marker = BackMainType.Activity },
        Missions = new("AchievementBtn", Dock) { Open = () => MissionPanel.GetInstance().Show(true), Badge = GetAllAchievementState },
        Compendium = new("DicBtn", Dock) { Open = () => DicPanel.GetInstance().Show(true) },
        GiftCode = new("GiftBtn", Dock) { Open = () => GiftPanel.GetInstance().Show(true), IsOffered = () => !IsOnline },
        Settings = new("SettingBtn", Dock) { Open = () => SettingPanel.GetInstance().Show(true), IsOffered = () => IsOnline },
        Mail = new("email", Dock)
        { Open = () => MailPanel.GetInstance().Open(), HasLock = false, Badge = GetEmailState, IsOffered = HasMailbox },
        Binding = new("bindBtn", Dock)
        { Open = () => BindPanel.GetInstance().Show(true), HasLock = false, Badge = () => true, IsOffered = () => IsVisitor },

        Ladder = new("TopRankBtn", Corner) { Open = () => TopRankPanel.GetInstance().Show(true), HasLock = false },

        Dispatch = new("send", Elsewhere) { Open = () => SendPanel.GetInstance().Open() },
        Tower = new("BossFightBtn", Elsewhere) { Open = () => ChallengeEntrancePanel.GetInstance().OpenOnTower() },
        Training = new("TrainHeroBtn", Elsewhere) { Open = () => TrainHeroPanel.GetInstance().Show(true) };

    public HubEntries() => All =
    [
        Shop, Adventure, Summon, Challenges, Runes, Gifts,
        Ranked, Cards, Commanders,
        Test, Membership, TopUp, Bag, MasterTasks, Activities, Missions, Compendium, GiftCode, Settings, Mail, Binding,
        Ladder,
        Dispatch, Tower, Training,
    ];

    /// <summary>Each row from left to right.</summary>
    public IReadOnlyList<HubEntry> All { get; }

    static bool IsOnline => GameManager.IsInternetVersion();
    static bool IsVisitor => IsOnline && Rivizide.GetInstance().CurrentPayer() is { IsVisitor: true };
    static bool SeesOffers => GameManager.savedata.GetLastedClearLevelId() >= FirstStageWithOffers;

    public HubEntry OfFeature(int id) => All.First(entry => entry.Feature?.id == id);

    static bool HasMailbox() => IsOnline && !Tavik.Instance.IsInternalNetworkPlatform() && !PlatformConfig.isLocalGiftCode();
}
