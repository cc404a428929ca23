namespace Lampshore.Game;

/// <summary>The test kind of a build. With <see cref="GameType"/> it decides the network mode.</summary>
public enum TestType { Kaldor, GameTest, NormalPlay }

/// <summary>The kind of build: with item purchases, with a monthly total, or for remotes that act on key release.</summary>
public enum GameType { ITEMPAY, MONTHTOTAL, QUORL }

/// <summary>The tuning constants and the build's switches. The values here are defaults, for what the shipped file leaves out.</summary>
public sealed partial class GameConfig
{
    static GameConfig? instance;

    // The build. A file that is missing must not switch the cheats on.
    public TestType testType = TestType.NormalPlay;

    /// <summary>Gift codes that switch test payments on, in test builds only.</summary>
    public List<string> payTestCodes = ["kirvandomel", "ludrawicken5"];

    public GameType gametype;
    public string activityVer = "1.0", releaseVer = "1.0", resname = "";
    public bool touchable, skipguide, skiploading, SkipQuickJumpLogic;
    public bool isHaveEffects = true, showBulletTip = true;

    /// <summary>A development desktop starts with the title screen only when this is set.</summary>
    public bool openstartpanel;

    // Units
    public int MaxSp = 1000, heromaxstar = 3;

    /// <summary>How many equal heroes merge into one of the next star.</summary>
    public int ComposeNum = 3;

    /// <summary>In seconds.</summary>
    public float skillCommonCD = 5;

    /// <summary>The skill points gained by being attacked and by attacking, for each vocation.</summary>
    public List<int> spListDef = [], spListAtt = [];

    // Matches
    public int GridNum = 6, chessplayerMaxHP = 50;

    /// <summary>The seconds of the search for opponents, and of a round's preparation.</summary>
    public int matchWaitTime = 300, RankHandleTime = 20;

    /// <summary>The opponent of a test battle.</summary>
    public int AIID = 1;

    /// <summary>The coins of each round, in ranked matches and elsewhere.</summary>
    public List<int> RoundCoinListRank = [], RoundCoinList = [];

    /// <summary>The size of each round's card offer.</summary>
    public List<int> RoundCardNumRank = [];

    /// <summary>How many heroes may stand on the board in each round; the second list is the adventure's.</summary>
    public List<int> RoundHeroCount = [], RoundHeroCount2 = [];

    /// <summary>The odds of each round's card offer; the second list is the adventure's.</summary>
    public List<CallProp> callheroProp1 = [], callheroProp2 = [];

    /// <summary>The bonus coins for each length of a streak.</summary>
    public List<int> SerialWinList = [], SerialLoseList = [];

    // The collection
    public int MaxCardLevel = 10;

    /// <summary>How health, attack and defence grow with a card's level, for each vocation, and a factor for each quality.</summary>
    public List<float> growthHp = [], growthAtt = [], growthDef = [], growthByQuality = [];

    /// <summary>The copies that a whole hero is worth, from green to orange.</summary>
    public int[] wholeToPiece = new int[4];

    /// <summary>"count/price" of hero pieces for crystals, from green to orange.</summary>
    public string[] pieceCrystalCountPrice = [.. Enumerable.Repeat(PieceCrystalCountPrice.ToDefaultString(), 4)];

    /// <summary>Multiplies the copies that a change of version turns into pieces.</summary>
    public int cardConvert = 1;

    /// <summary>The prices of one and of five rune draws: in coins, and the "new" ones in crystals.</summary>
    public int CoinOne = 500, CoinFive = 2500, NewCoinOne = 50, NewCoinFive = 250;

    // Stamina
    public int initPower = 45, powerBuy = 100, powerMagicDrug = 30, powerRageDrug = 50;

    /// <summary>Every so many minutes, so much stamina returns. The minutes are never 0: the recovery divides by them.</summary>
    public int recoverPowerSpace = 1, recoverPowerCount;

    // The shop and its offers
    /// <summary>"kind,id,count,price" of each of the fixed goods.</summary>
    public string[] shopFixedItems = [];

    /// <summary>After so many days without a purchase, a player counts as one who does not pay.</summary>
    public int NoPayDay = 7;

    public List<int> PuepleCard = [], OrangeCard = [];

    // The tower
    public int BCReviveDiamond = 10;

    /// <summary>The list of rewards of each difficulty.</summary>
    public List<string> BCDegreeReward = [];

    /// <summary>The rating that each difficulty recommends.</summary>
    public List<int> BCRating = [];

    // Part of the file's format, but read by no rule
    public int MaxTalentLevel = 10, MaxPersonalEquipLevel = 15, CallCardNum = 8, StarUpDefValue1, StarUpDefValue2, BCLevelCount = 12;
    public int LuckyWholeProbability = 10, equipmaxlevel = 3, ChallengeHp = 3, ChallengeLoseNum = 4, CardProp = 15, PayNum = 200;
    public int DailyTaskLimit = 1;
    public float StayingTime = 3.5f;

    static GameConfig() => Runtime.Stopped += () => instance = null;

    public static GameConfig GetInstance() => instance ??= new();

    /// <summary>Loads the file of that name; without one, the defaults hold.</summary>
    /// <exception cref="DesignDataException">The file is damaged.</exception>
    public static void Init(string url)
    {
        instance = ConfigAsset.Load<GameConfig>(url) ?? new();
        instance.recoverPowerSpace = Math.Max(instance.recoverPowerSpace, 1);
    }
}
