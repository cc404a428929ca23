namespace Lampshore.Game;

public enum ChallengeType { Monster, Question, Event, Reward, MysteriousTrader, RandomEvent }

/// <summary>A node of a stage's round map. The tower's fights and the opening story fight are such rows too.</summary>
public sealed class ChallengeRoundInfo
{
    /// <summary>A round code is the round's number times this, plus a digit that tells the rows of one round apart.</summary>
    public const int CodesPerRound = 10;

    /// <summary>The id of its stage, tower fight or story fight.</summary>
    public readonly int id;

    /// <summary>Its round code.</summary>
    public readonly int roundid;

    public readonly bool ishard, showMagicCard;
    public readonly string name, Des;

    /// <summary>How many cards of the deck can be used from this round on.</summary>
    public readonly int cardcount;

    /// <summary>How many heroes the player may field, before the commander's bonus.</summary>
    public readonly int heroUpCount;

    /// <summary>0 when no helper joins.</summary>
    public readonly int heroHelpSystemConfigId;

    // The enemy team: its units, and by position their levels, stars, treasure levels and awaken levels.
    public readonly List<HeroMonster> herolist;
    public readonly List<int> herolvlist, herostarlist, heroperequiplist;
    public readonly List<List<int>> allAwakeLvList = [];
    public readonly int formation;

    public readonly List<Reward> rewardlist;
    public readonly List<int> dropList;
    public readonly ChallengeType type;

    /// <summary>The icon of a monster node.</summary>
    public readonly string? guaiicon;

    /// <summary>What a reward node gives.</summary>
    public readonly Reward? reward;

    /// <summary>The weights of a random-event node's events, by event id.</summary>
    public readonly Dictionary<int, int> RandomEventlist = [];

    /// <summary>The question, event or trader of any other node.</summary>
    public readonly int TypeID;

    internal ChallengeRoundInfo(DesignRow row)
    {
        id = row.Int("ID");
        roundid = row.Int("RoundID");
        ishard = row.Flag("IsHard");
        showMagicCard = row.Flag("ShowMagicCard");
        name = row.Text("Name");
        Des = row.Text("RoundDes");
        cardcount = row.Int("CardCount");
        heroUpCount = row.Int("HeroUpCount");
        heroHelpSystemConfigId = row.Int("HeroHelpSystemConfigId");
        herolist = row["HeroID"].Tuples(',', '-', 2, unit => new HeroMonster(unit[0], unit[1] == 1));
        herolvlist = row["Lv"].Ints();
        herostarlist = row["Star"].Ints();
        heroperequiplist = row["PersonalLv"].Ints();
        formation = row["Pos"].Int();
        rewardlist = row["Reward"].Rewards();
        dropList = row.OptionalOrZero("Drop").Ints();
        type = (ChallengeType)row.Int("Type");

        if (type == ChallengeType.Monster) guaiicon = row.Text("TypeDes");
        else if (type == ChallengeType.Reward) reward = row.OptionalOrZero("TypeDes").Reward();
        else if (type == ChallengeType.RandomEvent) AddRandomEvents(row.OptionalOrZero("TypeDes"));
        else TypeID = row["TypeDes"].Int();
    }

    public bool IsBoss => guaiicon == "boss";

    public int GetCurrentRound() => roundid / CodesPerRound;

    public List<int> GetAwakeLvList(int index) => allAwakeLvList.Nth(index + 1) ?? [];

    void AddRandomEvents(DesignCell cell)
    {
        foreach (var pair in cell.Tuples('*', ',', 2, eventAndWeight => eventAndWeight))
        {
            if (!RandomEventlist.TryAdd(pair[0], pair[1])) throw new FormatException($"event {pair[0]} is listed twice");
        }
    }
}
