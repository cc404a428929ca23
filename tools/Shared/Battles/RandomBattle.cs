/*
 * Sets up random battles for the simulators. Start draws the account's rank and formation, sets
 * the seating and calls the match's start operation for the type, by way of StartAdventureRound or
 * StartTowerFight where a saved run must be prepared first. Participant builds a player with a
 * deck from Card, and MagicCards fills the bag of such a run. A seed repeats a battle only while
 * the order of draws stays the same, so adding or moving one changes those after it.
 */
using System.Text.Json.Nodes;
using Lampshore.Game;
using static Lampshore.Game.Shared;

namespace Lampshore.Tools;

/// <summary>Starts battles in which everything is drawn from <see cref="Rng"/>. It changes the save: use one that is not kept.</summary>
public static class RandomBattle
{
    const int HighestTreasureLevel = 15, TowerDifficulties = 6;

    /// <summary>How many cards of cost 1, 2 and 3 a deck has.</summary>
    public static readonly IReadOnlyList<int> DeckShape = [5, 5, 2];

    /// <param name="seating">Makes the participant of each field, from 1; none for random ones of one level.</param>
    public static void Start(BattleType type, Func<int, Player>? seating = null)
    {
        var match = BattleManager.GetInstance();
        // Drawn once, so that the default seating gives all participants the same level. The upper
        // end of Rng.Range is exclusive, hence the + 1.
        int level = Rng.Range(1, GameConfig.GetInstance().MaxCardLevel + 1);
        Save.account.rank = Rng.Pick(Data.ranklist).id;
        Save.account.formationId = Rng.Pick(Data.FormationlistCanUse()).id;
        Save.account.guide[0] = GameManager.GuideChainOver;
        match.Seating = seating ?? (_ => Participant(level));
        match.isAI = true;

        switch (type)
        {
            case BattleType.BattleChallenge: StartAdventureRound(match); break;
            case BattleType.BOSSCHALLENGE: StartTowerFight(match); break;
            case BattleType.BattleTeamTrain: match.StartTrainBattle(Rng.Pick(Data.practiceinfos).id); break;
            case BattleType.GUIDE00: match.StartGuide00(); break;
            default:
                match.testmonsterroundID = Rng.Pick(Data.monsterroundlist).id;
                bool isWhole = type == BattleType.BattleRank;
                // A ranked battle gets the full number of players, the other types that come here
                // anything from 2 up to it.
                match.StartRankBattle(type, isWhole ? BattleManager.RankedPlayers : Rng.Range(2, BattleManager.RankedPlayers + 1));
                break;
        }
    }

    /// <summary>A computer player with any deck of that level, any runes and any commander.</summary>
    public static Player Participant(int level)
    {
        var profile = Rng.Pick(Data.ailist);
        var player = new Player
        {
            playername = profile.name,
            aiID = profile.id,
            rankInfo = Data.getRankInfoByID(Save.account.rank),
            degree = (AIDegree)Rng.Range((int)AIDegree.Easy, (int)AIDegree.Fourth + 1),
        };
        // Shuffling comes first, so that DistinctBy keeps a random version of each base hero and
        // Take below picks random heroes.
        var heroes = GameManager.RandomSort(Data.GetHeroInfoCanUse()).DistinctBy(hero => GameManager.GetBaseHeroId(hero.id)).ToList();
        // The cost is index + 1: up to five heroes of cost 1, five of cost 2 and two of cost 3, so
        // 12 cards if there are enough.
        foreach (var (index, count) in DeckShape.Index())
            player.cardlist.AddRange(heroes.Where(hero => hero.cost == index + 1).Take(count).Select(hero => Card(hero, level)));

        player.runeaddlist.AddRange(Rng.Pick(Data.runepagelist).GetRuneAttribute());
        player.SetCommander(Rng.Pick(Data.chessPlayerList).id, Rng.Range(1, ChessPlayerInfo.MaxLevel + 1));
        player.InitVocationSkill();
        return player;
    }

    static CardGroup Card(HeroInfo hero, int level)
    {
        // The first factor is 0 or 1, so about half the cards have no treasure and the rest have
        // level 1 to 15. The awakened nodes are filled from the front: an awake of 2 gives 1, 1
        // and then zeros.
        int treasure = Rng.Range(0, 2) * Rng.Range(1, HighestTreasureLevel + 1), awake = Rng.Range(0, HeroSave.AwakenNodes + 1);
        List<int> nodes = [.. Enumerable.Range(0, HeroSave.AwakenNodes).Select(node => node < awake ? 1 : 0)];
        return new(hero, level, treasure, nodes, Math.Sign(treasure), ishero: 1, null);
    }

    /// <summary>
    /// From none to a full bag, or fewer if the filter leaves fewer. Cards of use type Immediately
    /// are left out.
    /// </summary>
    static List<EquipInfoVo> MagicCards(Predicate<MagicCard> offered) =>
    [
        .. GameManager.RandomSort(Data.GetMagicCardList(card => offered(card) && card.useType != MagicCardUseType.Immediately))
            .Take(Rng.Range(0, Player.BagSize + 1)).Select(card => new EquipInfoVo { id = card.id, lv = 1 }),
    ];

    /// <summary>The run of a player who has just entered, with nobody and nothing yet.</summary>
    public static CurrentLevelPlayerInfo EnterStage(ChallengeLevelInfo stage)
    {
        // This is the save's own run, changed in place. RoundLevel and Coin are not reset here, so
        // StartAdventureRound sets them afterwards.
        var run = Save.levelplayerinfo;
        run.BigLevel = stage.id;
        run.IsHard = stage.IsHard;
        run.SceneID = Data.GetCurrentUnlockScene(stage.id);
        run.Hp = stage.initHp;
        run.MaxHp = stage.initHp;
        run.handlist = [];
        run.teamlist = [];
        run.cardlist = [];
        run.equipList = [];
        run.usedEquipList = [];
        return run;
    }

    /// <summary>Any fight of any stage, begun with an empty board and the coins of all rounds up to it.</summary>
    static void StartAdventureRound(BattleManager match)
    {
        var stage = Rng.Pick(Data.challengelevellist);
        var round = Rng.Pick(Data.GetCurrentRoundInfoList(stage.id, stage.IsHard).FindAll(row => row.type == ChallengeType.Monster));
        var run = EnterStage(stage);
        // Taking off one round's worth of codes puts the run just before the round that
        // StartChallenge is given.
        run.RoundLevel = round.roundid - ChallengeRoundInfo.CodesPerRound;
        // The round itself is included: for round 3 this adds the coins of rounds 1, 2 and 3.
        run.Coin = Enumerable.Range(1, round.GetCurrentRound()).Sum(stage.GetRoundCoin);
        run.equipList = MagicCards(card => card.challengeFlag);
        match.StartChallenge(round.roundid);
    }

    static void StartTowerFight(BattleManager match)
    {
        var player = match.Seating!(1);
        // The same player is returned from now on, because the team saved below comes from their
        // deck. Asking the default seating again would draw somebody else.
        match.Seating = _ => player;
        var members = GameManager.RandomSort(player.cardlist).Take(Formation.FullTeam)
            .Select(card => new JsonObject { ["ID"] = card.heroinfo.id, ["IsHero"] = 1, ["Lv"] = card.lv });
        Save.bosschallengeJson.team = [.. members];
        Save.bosschallengeJson.teamhp = [];

        // This one draw decides both the node's type and the fight put into it, which have to
        // agree.
        bool boss = Rng.Range(0, 2) == 0;
        var node = new BCRoundSave { type = boss ? BCRoundType.BOSS : BCRoundType.FIGHT, status = BCRoundSave.Entered };
        int floor = Rng.Range(1, BossChallengeSave.FloorsPerDifficulty + 1), difficulty = Rng.Range(1, TowerDifficulties + 1);
        node.setdata(GameManager.randomBCFight(boss, floor, difficulty));
        var run = Save.bosschallengesave;
        run.map = [node];
        run.equipList = MagicCards(card => card.bossChallengeFlag);
        run.usedEquipList = [];
        match.StartBossChallenge(node);
    }
}
