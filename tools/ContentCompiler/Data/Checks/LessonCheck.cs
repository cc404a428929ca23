using Lampshore.Game;

namespace Lampshore.ContentCompiler.Data;

/// <summary>Lessons find their props, and no door of the main menu stays shut for ever.</summary>
sealed class LessonCheck : Check
{
    const int IdsOfALesson = 100, DuelIdOfTheFight = 50, ByLesson = 1, ByStage = 3;

    static readonly string[] DoorsByLesson = ["challenge", "MasterBtn"];

    static readonly string[] DoorsByStage =
    [
        "BattleBtn", "HeroBtn", "RuneOnBtn", "ChessPlayerBtn", "CallBtn", "ShopPanelBtn", "ChallengeEntrance", "BossFightBtn", "send",
        "TaskChooseBtn", "AchievementBtn", "BagBtn", "DicBtn", "SettingBtn", "GiftBtn",
    ];

    /// <summary>The doors that a lesson marks as finished.</summary>
    static readonly int[] FinishedDoors = [2, 7, 9, 12, 17, 19];

    public override void Run(Tables tables)
    {
        tables.Expect(tables["Guide"].Any(line => line.Int("ID") < DuelIdOfTheFight)
            && tables["Guide"].Any(line => line.Int("ID") is > DuelIdOfTheFight and < IdsOfALesson), tables["Guide"],
            "the opening duel needs a line before its fight and one after it");
        CheckDoors(tables, tables["GuideLock"]);
        CheckSummonedHero(tables, tables["ChallengeLevel"]);
        CheckForcedTeams(tables);
        CheckMerges(tables);
        CheckRuneSlots(tables);
        tables.Expect(tables["Tips"].Any(tip => (TipType)tip.Int("Type") == TipType.Global), tables["Tips"], "one tip must always apply");

        foreach (var line in tables["Guide"]) tables.ExpectGaps(line, "Dialog", 2);
        foreach (var line in tables["ChallengeDialog"].Concat(tables["HeroHelpSystemDialog"])) tables.ExpectGaps(line, "Context", 2);
    }

    /// <summary>A summoned hero who is new comes without copies, and the lesson would have nothing to level up.</summary>
    static void CheckSummonedHero(Tables tables, Table stages)
    {
        var first = stages.First(stage => stage.Int("ID") == 1 && stage.Int("IsHard") == 0);
        bool joins = first.Ints("RewardFirst").Chunk(3).Any(reward => reward is [(int)RewardType.Card, SummonGuide.heroid, > 0]);
        tables.Expect(joins, first, $"the first stage must bring hero {SummonGuide.heroid}, whom the summon lesson levels up");
    }

    /// <summary>
    /// The first lesson buys one hero and starts the fight. The lesson on formations buys two cards of cost 1: a coin more would start
    /// the lesson on deploying inside it, and a third place in the next round would keep that lesson from ever coming.
    /// </summary>
    static void CheckForcedTeams(Tables tables)
    {
        const int FormationStage = 4, Assassins = 2;
        var stage = Stages(tables).First(stage => stage.Int("ID") == FormationStage);
        tables.Expect(stage.Ints("InitCoin")[0] == Assassins, stage, $"the lesson on formations needs exactly {Assassins} coins");
        ExpectPlaces(1, round: 1, places: 1);
        ExpectPlaces(FormationStage, round: 2, places: Assassins);

        void ExpectPlaces(int id, int round, int places)
        {
            var fight = tables["LevelHero"].First(row => row.Int("ID") == id && row.Int("IsHard") == 0
                && row.Int("RoundID") / ChallengeRoundInfo.CodesPerRound == round);
            tables.Expect(fight.Int("HeroUpCount") == places, fight, $"a lesson counts on a board that is full with {places}");
        }
    }

    /// <summary>Two lessons running have three copies of a hero bought and merged, the first after a refresh.</summary>
    static void CheckMerges(Tables tables)
    {
        const int MergingStage = 3, Copies = 3;
        int price = Copies * tables["Hero"].First(hero => hero.Int("ID") == SummonGuide.heroid).Int("Cost");
        int withRefresh = BattleField.RefreshCost + price;
        var stage = Stages(tables).First(stage => stage.Int("ID") == MergingStage);
        bool suffices = stage.Ints("InitCoin") is [var first, var second, ..] && first >= withRefresh && second >= price;
        tables.Expect(suffices, stage, $"the lessons on merging need {withRefresh} coins, and then {price}");
    }

    /// <summary>For a player who has had no experience but that of the stages.</summary>
    static void CheckRuneSlots(Tables tables)
    {
        const int RunesOfTheLesson = 2;
        int opensAt = tables["GuideLock"].FirstOrDefault(door => door["Name"] == "RuneOnBtn")?.Int("UnLockCondition") ?? 0;
        int experience = Stages(tables).Where(stage => stage.Int("ID") <= opensAt).Sum(stage => stage.Int("Exp"));
        int slots = 0;
        foreach (var level in tables["LevelUpExp"])
        {
            experience -= level.Int("NeedExp");
            if (experience >= 0) slots += level.Int("UnlockRuneSlotCount");
        }
        tables.Expect(slots >= RunesOfTheLesson, tables["LevelUpExp"], $"the rune lesson fills {RunesOfTheLesson} slots, found {slots}");
    }

    static IEnumerable<TableRow> Stages(Tables tables) => tables["ChallengeLevel"].Where(stage => stage.Int("IsHard") == 0);

    static void CheckDoors(Tables tables, Table doors)
    {
        foreach (var (kind, names) in (ReadOnlySpan<(int, string[])>)[(ByLesson, DoorsByLesson), (ByStage, DoorsByStage)])
        {
            foreach (string name in names)
            {
                tables.Expect(doors.Any(door => door["Name"] == name && door.Int("LockType") == kind), doors,
                    $"'{name}' needs LockType {kind}");
            }
        }
        foreach (int id in FinishedDoors) tables.Expect(doors.Find(id) != null, doors, $"a lesson finishes row {id}");
        foreach (var door in doors)
        {
            tables.Expect(door.Int("HaveGuide") == 0 || FinishedDoors.Contains(door.Int("ID")), door,
                "no lesson finishes this door, so all later ones would wait for ever");
            if (door.Int("LockType") == ByStage) tables["ChallengeLevel"].Get(door.Int("UnLockCondition"), door);
        }
    }
}
