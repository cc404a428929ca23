namespace Lampshore.Game;

/// <summary>
/// The player's account: one row of the save. Features read the fields directly and change them through <see cref="SaveData"/>.
/// Fields without a column last for the run offline; online they travel to the server with the rest.
/// </summary>
public sealed partial class Account
{
    public const int GuideSlots = 32, FixedShopGoods = 6, DailyBoxStars = 4;

    /// <summary>The <see cref="uid"/> of a save that belongs to no account.</summary>
    public const string NoUid = "0";

    // Identity
    [Column("Version")] public string version = "";
    [Column("UID")] public string uid = NoUid;
    [Column("NickName")] public string nickname = "";
    /// <summary>The moment of the last day rollover, as text.</summary>
    [Column("LoginDate")] public string logindate = "";
    /// <summary>Offline: game time and the device's clock at one of the last moments of play.</summary>
    [Column("GameClock", None = "0")] public DateTime gameClock;
    [Column("DeviceClock", None = "0")] public DateTime deviceClock;
    /// <summary>Counters of paying and playing, as a JSON object: see <see cref="SaveData.GetAction"/>.</summary>
    [Column("Action")] public string action = "";
    /// <summary>The ids of the latest mails whose rewards have been granted, oldest first.</summary>
    [Column("TakenMails")] public List<long> takenMails = [];

    // Currencies and items
    [Column("Coin")] public int coin;
    [Column("Diamond")] public int diamond;
    [Column("Crystal")] public int crystal;
    [Column("RunePiece")] public int runepiece;
    /// <summary>Challenge coins, the boss tower's money.</summary>
    [Column("SilverCoin")] public int silvercoin;
    /// <summary>Sweep tickets.</summary>
    [Column] public int Sticket;
    [Column("ChallengeTicket")] public int challengeTicket;
    [Column("RewardCup")] public int rewardcup;
    [Column("Star")] public int star;
    [Column("MagicDrugCount")] public int MagicDrug;
    [Column("RageDrugCount")] public int RageDrug;
    /// <summary>Gift bags held, by their id as text.</summary>
    [Column("RuneGiftBags")] public Dictionary<string, int> runeGiftDic = [];
    [Column("MatGiftBags")] public Dictionary<string, int> matGiftDic = [];

    // Stamina
    [Column("Power")] public int power;
    [Column("PowerRecoverTime", None = "0")] public DateTime powerRecoverTime;
    [Column("PowerRecoverBeginTime", None = "0")] public DateTime powerRecoverBeginTime;
    [Column("BuyPowerCount")] public int buypowercount;

    // Level
    [Column("AccountLV")] public int accountlv = 1;
    [Column("Experience")] public double _Exp;
    [Column("MaxHistoryFightPower")] public int MaxHisFP;

    // What the account bar counts up from
    public int uselastcoin, uselastdiamond, uselastCrystal, uselastrunepiece, uselastaccountlv, lastsilvercoin, lastboxtaskactive;

    /// <summary>The level from which the player has risen without having seen the popup yet, or 0.</summary>
    [Column("UncelebratedLevel")] public int uncelebratedLevel;
    public double _uselastexperience;

    // Tutorials and hints
    [Column("Guide")] public List<int> guide = [.. new int[GuideSlots]];
    [Column("GuideStep")] public List<int> guidestep = [.. new int[GuideSlots]];
    [Column("MasterNoticeIndex")] public List<int> masternotind = [];
    [Column("FirstAutoHandle")] public int firstAutohandle;
    [Column("FirstBcHandle")] public int firstbchandle;
    [Column("FirstSendHandle")] public int firstsendhandle;

    // Decks, commander and runes
    [Column("CardGroup1Name")] public string cg1name = "";
    [Column("CardGroup2Name")] public string cg2name = "";
    [Column("CardGroup3Name")] public string cg3name = "";
    [Column("RuneGroup1Name")] public string rg1name = "";
    [Column("RuneGroup2Name")] public string rg2name = "";
    [Column("RuneGroup3Name")] public string rg3name = "";
    [Column("ChessPlayerID")] public int ChessPlayerId = 1;
    [Column("DeckID")] public int DeckId = 1;
    [Column("RuneID")] public int RuneId = 1;
    [Column("FormationId")] public int formationId;
    [Column("CardGroupChange")] public bool cardGroupChange;
    /// <summary>Rune draws since the last guaranteed one, paid with coins and with crystals.</summary>
    [Column("BuyTimesCoin")] public int btcoin;
    [Column("BuyTimesNewCoin")] public int btnewcoin;
    /// <summary>When the next free rune draw is due.</summary>
    [Column("BuyTimeFreeCoin", None = "0")] public DateTime buytimefreecoin;

    // Ranked mode
    public int rank = 1, score, protect;
    [Column("HighestRank")] public int highestRank = 1;
    /// <summary>The place of the last match and whether it has been settled.</summary>
    [Column("MidQuitPositionInfo")] public List<int> midQuitPositionInfo = [];
    [Column("MidQuitInfo")] public BattleRecordInfo? midQuitInfo;
    public int rankDailyBoxRStar = DailyBoxStars, rankDailyBoxType;
    public DateTime rankDailyBoxReTime;
    /// <summary>The rank at the start of the weekly reward period, and that period's end.</summary>
    public int rankDan;
    public DateTime rankTime;
    [Column("RankCount")] public int rankCount;
    [Column("RankGain")] public int rankGain;
    [Column("RankCardIds")] public List<int> rankCardIds = [];
    /// <summary>For each big rank, whether its reward has been claimed.</summary>
    [Column("BigReward")] public List<bool> bigReward = [];
    /// <summary>The kind of the last defeat, and whether it came twice in a row.</summary>
    public int pushType;
    public bool pushLoseTwice;

    // Chests and summons
    /// <summary>Chests opened, by kind - 1.</summary>
    [Column("Box")] public List<int> box = [];
    [Column("CallHero")] public List<int> callhero = [];
    [Column("FreeCallHero", None = "0")] public DateTime freeCallHero;
    [Column] public int TCallRew, CallRewID;
    [Column("CoinCall1")] public int coinCall1;
    [Column("CoinCall10")] public int coinCall10;
    [Column("DiaCall1")] public int diaCall1;
    [Column("DiaCall10")] public int diaCall10;
    [Column("FirstLTD", None = "0")] public DateTime firstLTD;
    [Column("VocLTD")] public int vocLTD;
    [Column("BuyFirst")] public int buyfirst;

    // Shop and membership
    [Column("NewMysteryMatInfo")] public string newMysMat = "";
    /// <summary>Which of the shop's fixed goods have been bought today.</summary>
    public int[] newMysFix = new int[FixedShopGoods];
    [Column("NewMysteryLastedUpdateTime")] public DateTime newMysLUTime;
    [Column("MonthlyPassBuyTime")] public DateTime monPassExpTime;
    [Column("MemberBoxBuyTime")] public DateTime memberBoxBuyTime;
    [Column("RankShopUpdate")] public int rankShopUpdate;
    [Column("MysteryShopUpdate")] public int mysteryShopUpdate;

    // Tower, training and dispatch
    [Column] public int BcReset;
    [Column("BcCount")] public int bcCount;
    [Column("TrainChoose")] public int trainChoose;
    [Column("SendTaskCount")] public int SendTask;

    /// <summary>
    /// <see cref="SaveData.trainHeroSave"/> on its way to the server and back, which has no table for it. The game never reads this.
    /// </summary>
    public List<TrainSave>? trainSlots;

    public double Experience() => _Exp;

    public double lastexperience() => _uselastexperience;

    public int GetCallHeroCount(int index) => callhero.ElementAtOrDefault(index);

    /// <summary>Makes the account bar show the present values without counting up.</summary>
    internal void ForgetPreviousValues()
    {
        uselastcoin = coin;
        uselastdiamond = diamond;
        uselastCrystal = crystal;
        uselastrunepiece = runepiece;
        lastsilvercoin = silvercoin;
        uselastaccountlv = accountlv;
        _uselastexperience = _Exp;
        lastboxtaskactive = boxtaskactive;
    }
}
