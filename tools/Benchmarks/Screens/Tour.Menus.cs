using Lampshore.Game;

namespace Lampshore.Benchmarks;

partial class Tour
{
    const double BallSeconds = 3.5, RevealSeconds = 3;

    static HubEntries Hub => MainMenu.Entries;

    void Account()
    {
        Dialog<SettingPanel>();
        Dialog<MailPanel>();
        Dialog<NamePanel>();
        Dialog<BindPanel>();
        Dialog<VistorChoosePanel>();
        Dialog<ChannelHelpPanel>();
        Dialog<AnnoucePanel>(panel => panel.Refresh([new("隐私政策", PrivacyPolicy.Text)], nf: false, overact: null));
        Dialog<CharacterListPanel>(panel => panel.Refresh("游客", [], maxcount: 3));
        Page("hub again", () => MainMenu.GetInstance().Show(true));
    }

    void Notices()
    {
        const string Question = "是否开通?";
        Dialog<NoticeHeroLevelPanel>(panel => panel.Open([Question], act: null));
        Dialog<NoticeNpcPanel>(panel => panel.Refresh(Question, showno: true, Nothing));
        Dialog<NoticeQuitPanel>(panel => panel.Refresh(Question, Nothing));
        Dialog<WarnNoticePanel>(panel => panel.Refresh(default, Nothing));
        Dialog<RewardNoticePanel>(panel => panel.Refresh(Rewards));
        Dialog<RewardCardPanel>(panel => panel.Open([new(RewardType.Hero, Card.ID, 1)], dontsave: true));
        Dialog<CarnivalNoticePanel>();
        Dialog<LuckNotePanel>();
        Page("a lesson", () => BagGuide.Start());
    }

    void Cards()
    {
        Screen("collection", Hub.Cards);
        Scrolling(CardMenuPanel.Current);
        Page("card", () => CardDetailPanel.GetInstance().Open(Card.ID));
        Dialog("skill", () => CardSkillDesPanel.GetInstance().Open(1, Card.GetInfo()));
        Dialog("new hero", () => NewHeroPanel.GetInstance().Refresh(Card.ID, closed: null));
        Dialog("question", () => UIManager.GetInstance().AddNoticePanel("是否开通?", showno: true, yesact: null));
        Dialog("rewards", () => RewardPubPanel.GetInstance().Refresh(Rewards));
        Dialog<CardUpPanel>(panel => panel.Open(Card, onComplete: null));
        Dialog<CardUpAnimationPanel>(panel => panel.Open(Card.GetInfo(), Card.GetInfo(), onComplete: null));
        Dialog<HeroUpPanel>(panel => panel.Refresh(Card, closed: null));
        Dialog<PieceFullAniPanel>(panel => panel.Refresh(Card.GetInfo(), onClose: null));
        Dialog<CardCanLvUpTipPanel>(panel => panel.Refresh(Card.ID));
        Dialog<AwakeItemDetailPanel>(panel => panel.Open(0, Card.GetInfo()));
        Dialog<PersonalComposePanel>(panel => panel.Open(Card.ID));
        Dialog<CardGainWayPanel>();
        Dialog<AllCardPanel>();
    }

    void Decks()
    {
        Screen("deck editor", () => CardGroupPanel.GetInstance().Open(isPlayer: true, 1, CardGroupPanel.FromMenu));
        Dialog("card choice", () => Press(Key.Return));
        Dialog<QuickGroupPanel>();
        Dialog<TeamDetialPanel>(panel => panel.Open(isbc: false));
        Screen("team choice", () => TeamChoosePanel.GetInstance().Open(normal: true, onComplete: null));
        Screen("commanders", Hub.Commanders);
        Dialog("commander draw", () => ChessPlayerDrawPanel.GetInstance().Open(0));
        Dialog<ChessPlayerUpPanel>(panel => panel.Open(1));
        Dialog<ChessPlayerChoosePanel>();
    }

    void Summons()
    {
        Screen("summoning hall", Hub.Summon);
        foreach (var kind in (CallHeroSelType[])[CallHeroSelType.NORMALDIA, CallHeroSelType.PIECESHOP])
            Page($"{kind}", () => CallHeroPanel.GetInstance().Open(kind));
        Dialog<CallRulePanel>(panel => panel.Refresh(CallHeroSelType.NORMALDIA));
        var cards = VocationLTDPanel.GetReward(VocationType.MAGE);
        var reveal = CallEffectPanel.GetInstance();
        table.Measure("  ten cards: the ball", () => reveal.Refresh(cards, CallHeroSelType.VOCATIONLTD), BallSeconds);
        table.Measure("  ten cards: turning", Nothing, RevealSeconds);
        Screen("chest", () => BoxDetailPanel.GetInstance().OpenInShop(BoxType.GoldBox));
        Screen("opening a chest", () => OpenBoxPanel.GetInstance().Open(BoxType.GoldBox));
        Screen("a chest too many", () => BoxOverflowPanel.GetInstance().Open(BoxType.GoldBox, BoxType.GoldBox));
    }

    void Shop()
    {
        Screen("shop", Hub.Shop);
        Scrolling(ShopPanel.Current);
        Dialog("goods", () => DailyMaterialDetailPanel.GetInstance().Refresh(new(RewardType.Crystal, 0, 200), 80, Nothing));
        Dialog("exchange", () => ExchangePanel.GetInstance().Refresh(ExchangePanel.Tickets));
        Dialog<DailyCardDetailPanel>(panel => panel.Refresh(Card.ID, count: 5, price: 80, Nothing));
        Screen("stamina", () => PowerShopPanel.GetInstance().Open(PowerShopPanel.DiamondsOnly));
        Screen("membership", Hub.Membership);
        Screen("gifts", Hub.Gifts);
        Screen("gift code", Hub.GiftCode);
        Screen("an offer", () => PushPanel.GetInstance().Open(PushPanel.Summons));
        Screen("monthly pass", () => MonthlyPassPanel.GetInstance().Show(true));
    }

    void Runes()
    {
        Screen("runes", Hub.Runes);
        Dialog("rune page", () => RuneGroupPanel.GetInstance().Open(1, ismainopen: true));
        Dialog("rune machine", () => RuneDrawPanel.GetInstance().Open(0));
        Dialog<RuneBagPanel>();
        Dialog<ComposePanel>();
    }

    void Tasks()
    {
        Screen("missions", Hub.Missions);
        foreach (var tab in Enum.GetValues<MissionShowType>().Skip(1)) Page($"{tab}", () => MissionPanel.GetInstance().Open(tab));
        Screen("master tasks", Hub.MasterTasks);
        Page("practice", () => TaskGatherPanel.Current.Open(Enum.GetValues<PracticeType>()[0]));
        Screen("activities", Hub.Activities);
        foreach (var (place, tab) in ActivityPanel.Current.ShownTabs.Index().Skip(1))
            Page($"{tab}", () => ActivityPanel.Current.control.ChangeChooseBtn(place + 1));
        Screen("sign-in", () => SignInPanel.GetInstance().Show(true));
        Screen("festive sign-in", () => ActivitySignPanel.GetInstance().Show(true));
        Screen("account level", () => LvUpPanel.GetInstance().Open(2, act: null));
    }

    void Training()
    {
        var heroes = Data.GetHeroInfoList(all: false, _ => true).ConvertAll(hero => hero.id);
        Grant.Give(heroes.ConvertAll(id => new Reward(RewardType.Hero, id, 1)));
        SendMissionDeal.RefreshData();
        foreach (var (mission, team) in Save.sendmissionsaves.Zip(heroes.Chunk(SendMissionSave.Places)))
            Errands.Start(new(mission) { heroIdList = [.. team] });
        Screen("six missions under way", Hub.Dispatch);
        Page("the last of them", () => SendPanel.Current.iconlist[^1].onChoose());
        Dialog<MissionDetailPanel>(panel => panel.Open(Save.sendmissionsaves[0], Nothing));

        Save.AddTrainSave(Trainings.FreeSlot);
        Screen("training yard", Hub.Training);
        Page("choice of a hero", () => TrainCardChoosePanel.GetInstance().Open(TrainHeroPanel.Current.posList[0].Train));
        Page("a training", () => TrainCardChoosePanel.Current.Choose(heroes[0]));
    }

    void Bag()
    {
        Screen("bag", Hub.Bag);
        Dialog<BagDetailPanel>(panel => panel.Open(Rewards[0]));
        Screen("compendium", Hub.Compendium);
        Dialog("its first book", () => Press(Key.Return));
    }

    void Tower()
    {
        Screen("challenges", Hub.Challenges);
        TowerRun.BeginPeriod();
        Dialog<BcDegreePanel>();
        TowerRun.Start(0);
        TowerRun.FixTeam();
        Page("tower", () => BCRoundPanel.GetInstance().Show(true));
        Dialog("its opponents", () => BCReadyPanel.GetInstance().Refresh(Stop(BCRoundType.FIGHT)));
        Dialog<BCShopPanel>();
        Dialog<BCEquipListPanel>();
        Dialog<BCDeadTipPanel>(panel => panel.Open(roundPanel: true));
        Dialog<BCChestPanel>(panel => panel.Open(Stop(BCRoundType.BOSS), Nothing));
        Dialog<BCOverPanel>(panel => panel.Open(Stop(BCRoundType.FIGHT), TowerResult.Lost));

        static BCRoundSave Stop(BCRoundType type) => TowerRun.Run.map.First(node => node.type == type);
    }

    void Ranked()
    {
        Screen("ranked lobby", Hub.Ranked);
        Dialog("leaderboard", () => TopRankPanel.GetInstance().Show(true));
        Dialog("rank rewards", () => BigRankRewardPanel.GetInstance().Show(true));
        Dialog("history", () => HistoryRecordPanel.GetInstance().Show(true));
        Dialog<RankDescriptionPanel>();
        Dialog<PlayerDetailPanel>(panel => panel.Refresh(isPlayer: true, number: 0));
        Dialog<RankResultPanel>(panel => panel.Refresh(isVictory: true, gainScore: 30));
        Dialog<BattleMatchPanel>(panel => panel.Refresh(playerCount: 8, targetlist: null));
    }
}
