namespace Lampshore.Game;

/// <summary>What opening one kind of chest or summon gives. A draw that changes the odds works on a <see cref="Copy"/>.</summary>
public sealed class BoxInfo
{
    /// <summary>A <see cref="BoxType"/>.</summary>
    public int ID;

    public string des = "";

    /// <summary>The seconds that it takes to unlock.</summary>
    public int NeedTime;

    /// <summary>Both ends included. A summon pays its coins as crystals.</summary>
    public int MinCoin, MaxCoin, MinCrystal, MaxCrystal;

    /// <summary>Summons: the copies of one opening in all.</summary>
    public int CardCount;

    /// <summary>Summons: the copies that are certain.</summary>
    public Dictionary<Quality, int> Card = [];

    /// <summary>Summons: the quality of a rolled card, and the same during the first five openings.</summary>
    public Dictionary<Quality, RandInterval> Probability = [], beforeFiveProbability = [];

    /// <summary>Summons: the chance per mille of a hero that is new to the player.</summary>
    public Dictionary<Quality, int> NewCardProbability = [];

    /// <summary>Summons: the chance in percent of a whole hero.</summary>
    public Dictionary<Quality, int> Whole = [];

    /// <summary>Chests: how many card rewards are certain, and the chance in percent of one more.</summary>
    public Dictionary<Quality, int> itemQualityCount = [], itemQualityCountPro = [];

    /// <summary>Chests: the copies in each card reward.</summary>
    public Dictionary<Quality, int> QualityCardCount = [];

    /// <summary>Chests: the chance in percent of a hero that is new to the player.</summary>
    public Dictionary<Quality, int> ProbabilityForNewCard = [];

    /// <summary>Chests: the other rewards that are certain.</summary>
    public List<Reward> RewardCount = [];

    /// <summary>Chests: further rewards, each with its chance in percent.</summary>
    public Dictionary<Reward, int> RewardCountPro = [];

    public List<Reward> BoxRewards = [], VipRewards = [];

    /// <summary>Makes this record like another, with maps and lists of its own. The rewards in them stay shared.</summary>
    public void Copy(BoxInfo info)
    {
        ID = info.ID;
        des = info.des;
        NeedTime = info.NeedTime;
        CardCount = info.CardCount;
        MinCoin = info.MinCoin;
        MaxCoin = info.MaxCoin;
        MinCrystal = info.MinCrystal;
        MaxCrystal = info.MaxCrystal;
        Card = new(info.Card);
        NewCardProbability = new(info.NewCardProbability);
        Whole = new(info.Whole);
        Probability = new(info.Probability);
        beforeFiveProbability = new(info.beforeFiveProbability);
        itemQualityCount = new(info.itemQualityCount);
        itemQualityCountPro = new(info.itemQualityCountPro);
        QualityCardCount = new(info.QualityCardCount);
        ProbabilityForNewCard = new(info.ProbabilityForNewCard);
        RewardCount = [.. info.RewardCount];
        RewardCountPro = new(info.RewardCountPro);
        BoxRewards = [.. info.BoxRewards];
        VipRewards = [.. info.VipRewards];
    }

    internal static BoxInfo Read(DesignRow row)
    {
        var coins = row["Coin"].Ints(atLeast: 2);
        var crystals = row.Text("Crystal") == "0" ? [0, 0] : row["Crystal"].Ints(atLeast: 2);
        return new()
        {
            ID = row.Int("ID"),
            des = row.Text("Des"),
            NeedTime = row.Int("NeedTime"),
            MinCoin = coins[0],
            MaxCoin = coins[1],
            MinCrystal = crystals[0],
            MaxCrystal = crystals[1],
            CardCount = row.Int("CardCount"),
            Card = ByQuality(row["Card"]),
            Probability = Bands(row["Probability"]),
            beforeFiveProbability = Bands(row["BeforFiveProbability"]),
            NewCardProbability = ByQuality(row["NewCardProbability"]),
            Whole = ByQuality(row["Whole"]),
            itemQualityCount = ByQuality(row["CertainCard"].Unless("0")),
            itemQualityCountPro = PossibleCards(row),
            QualityCardCount = ByQuality(row["QualityCardCount"]),
            ProbabilityForNewCard = ByQuality(row["ProbabilityForNewCard"]),
            RewardCount = row["CertainItem"].Unless("0").Rewards(),
            RewardCountPro = PossibleItems(row),
            BoxRewards = row["ActivityBox"].Rewards(),
            VipRewards = row["VipBox"].Rewards(),
        };
    }

    static Dictionary<Quality, int> ByQuality(DesignCell cell)
    {
        Dictionary<Quality, int> values = [];
        foreach (int value in cell.Ints()) values[Quality.Green + values.Count] = value;
        return values;
    }

    static Dictionary<Quality, RandInterval> Bands(DesignCell weights)
    {
        Dictionary<Quality, RandInterval> bands = [];
        int end = 0;
        foreach (int weight in weights.Ints()) bands[Quality.Green + bands.Count] = new(end, end += weight);
        return bands;
    }

    static Dictionary<Quality, int> PossibleCards(DesignRow row)
    {
        var possible = row["PossibleCard"].Unless("0").Ints();
        var chances = possible.Count == 0 ? [] : row["CardProbability"].Ints(atLeast: possible.Count);
        Dictionary<Quality, int> cards = [];
        for (int i = 0; i < possible.Count; i++)
        {
            if (possible[i] > 0) cards[Quality.Green + i] = chances[i];
        }
        return cards;
    }

    static Dictionary<Reward, int> PossibleItems(DesignRow row)
    {
        var possible = row["PossibleItem"].Unless("0").Rewards();
        var chances = possible.Count == 0 ? [] : row["ItemProbability"].Ints('/', atLeast: possible.Count);
        Dictionary<Reward, int> items = [];
        for (int i = 0; i < possible.Count; i++) items[possible[i]] = chances[i];
        return items;
    }
}
