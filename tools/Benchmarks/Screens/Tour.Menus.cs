using Lampshore.Game;

namespace Lampshore.Benchmarks;

partial class Tour
{
    const double BallSeconds = 3.5, RevealSeconds = 3;

    static HubEntries Hub => MainMenu.Entries;

    void Cards()
    {
        Screen("collection", Hub.Cards);
        Scrolling(CardMenuPanel.Current);
        Page("card", () => CardDetailPanel.GetInstance().Open(Card.ID));
        Dialog("skill", () => CardSkillDesPanel.GetInstance().Open(1, Card.GetInfo()));
        Dialog("level up", () => CardLevelUpPanel.GetInstance().Open(Card));
        Dialog("new hero", () => NewHeroPanel.GetInstance().Refresh(Card.ID, closed: null));
        Dialog("question", () => UIManager.GetInstance().AddNoticePanel("是否开通?", showno: true, yesact: null));
        Dialog("rewards", () => RewardPubPanel.GetInstance().Refresh([new(RewardType.Coin, 0, 70), new(RewardType.Crystal, 0, 5)]));
    }

    void Decks()
    {
        Screen("deck editor", () => CardGroupPanel.GetInstance().Open(isPlayer: true, 1, CardGroupPanel.FromMenu));
        Dialog("card choice", () => Press(Key.Return));
        Screen("team choice", () => TeamChoosePanel.GetInstance().Open(normal: true, onComplete: null));
        Screen("commanders", Hub.Commanders);
        Dialog("commander draw", () => ChessPlayerDrawPanel.GetInstance().Open(0));
    }

    void Summons()
    {
        Screen("summoning hall", Hub.Summon);
        foreach (var kind in (CallHeroSelType[])[CallHeroSelType.NORMALDIA, CallHeroSelType.PIECESHOP])
            Page($"{kind}", () => CallHeroPanel.GetInstance().Open(kind));
        var cards = VocationLTDPanel.GetReward(VocationType.MAGE);
        var reveal = CallEffectPanel.GetInstance();
        table.Measure("  ten cards: the ball", () => reveal.Refresh(cards, CallHeroSelType.VOCATIONLTD), BallSeconds);
        table.Measure("  ten cards: turning", () => { }, RevealSeconds);
        Screen("chest", () => BoxDetailPanel.GetInstance().OpenInShop(BoxType.GoldBox));
        Screen("opening a chest", () => OpenBoxPanel.GetInstance().Open(BoxType.GoldBox));
    }

    void Shop()
    {
        Screen("shop", Hub.Shop);
        Scrolling(ShopPanel.Current);
        Dialog("goods", () => DailyMaterialDetailPanel.GetInstance().Refresh(new(RewardType.Crystal, 0, 200), 80, () => { }));
        Dialog("exchange", () => ExchangePanel.GetInstance().Refresh(ExchangePanel.Tickets));
        Screen("stamina", () => PowerShopPanel.GetInstance().Open(PowerShopPanel.DiamondsOnly));
        Screen("membership", Hub.Membership);
        Screen("gifts", Hub.Gifts);
        Screen("gift code", Hub.GiftCode);
    }

    void Runes()
    {
        Screen("runes", Hub.Runes);
        Dialog("rune page", () => RuneGroupPanel.GetInstance().Open(1, ismainopen: true));
        Dialog("rune machine", () => RuneDrawPanel.GetInstance().Open(0));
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
        Screen("account level", () => LvUpPanel.GetInstance().Open(2, act: null));
    }

    void Training()
    {
        var heroes = GameManager.localdata.GetHeroInfoList(all: false, _ => true).ConvertAll(hero => hero.id);
        Grant.Give(heroes.ConvertAll(id => new Reward(RewardType.Hero, id, 1)));
        SendMissionDeal.RefreshData();
        foreach (var (mission, team) in Save.sendmissionsaves.Zip(heroes.Chunk(SendMissionSave.Places)))
            Errands.Start(new(mission) { heroIdList = [.. team] });
        Screen("six missions under way", Hub.Dispatch);
        Page("the last of them", () => SendPanel.Current.iconlist[^1].onChoose());

        Save.AddTrainSave(Trainings.FreeSlot);
        Screen("training yard", Hub.Training);
        Page("choice of a hero", () => TrainCardChoosePanel.GetInstance().Open(TrainHeroPanel.Current.posList[0].Train));
        Page("a training", () => TrainCardChoosePanel.Current.Choose(heroes[0]));
    }

    void Bag()
    {
        Screen("bag", Hub.Bag);
        Screen("compendium", Hub.Compendium);
        Dialog("its first book", () => Press(Key.Return));
    }

    void Tower()
    {
        Screen("challenges", Hub.Challenges);
        TowerRun.BeginPeriod();
        TowerRun.Start(0);
        TowerRun.FixTeam();
        Page("tower", () => BCRoundPanel.GetInstance().Show(true));
        Dialog("its opponents", () => BCReadyPanel.GetInstance().Refresh(TowerRun.Run.map.First(node => node.type == BCRoundType.FIGHT)));
    }

    void Ranked()
    {
        Screen("ranked lobby", Hub.Ranked);
        Dialog("leaderboard", () => TopRankPanel.GetInstance().Show(true));
        Dialog("rank rewards", () => BigRankRewardPanel.GetInstance().Show(true));
        Dialog("history", () => HistoryRecordPanel.GetInstance().Show(true));
    }
}
