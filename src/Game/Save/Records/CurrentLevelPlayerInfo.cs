using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>The adventure run: the stage being played, or the last one played, with all that is carried from battle to battle.</summary>
public sealed partial class CurrentLevelPlayerInfo
{
    [Column] public int SceneID;

    /// <summary>The stage.</summary>
    [Column("Level")] public int BigLevel;

    /// <summary>The id of the node completed last; 0 on the start node.</summary>
    [Column("Round")] public int RoundLevel;

    [Column] public int Coin, MaxHp, Hp;

    /// <summary>What the last battle brought and cost, for the round map to show.</summary>
    public int ChangeCoin, ChangeHp;

    [Column("WinCount")] public int SerialWinCount;
    [Column("LoseCount")] public int SerialLoseCount;
    [Column] public int RewardCoin;

    /// <summary>The newest node has still to make its entrance.</summary>
    [Column] public bool NeedAin;

    [Column] public bool IsHard, Isstart;
    [Column("HandHero")] public List<RoundHeroInfo> handlist = [];
    [Column("TeamHero")] public List<RoundHeroInfo> teamlist = [];
    [Column("EquipInfo")] public List<EquipInfoVo> equipList = [];
    [Column("UsedEquipList")] public List<int> usedEquipList = [];

    /// <summary>1 after a won battle, 0 after a lost one.</summary>
    [Column("SupplyState")] public int supplyState;

    /// <summary>The random event of each step, 0 for none; entry 0 stands for the start node.</summary>
    [Column("RandomEventIdList")] public List<int> randomEventIdList = [];

    /// <summary>The heroes on offer.</summary>
    [Column("CardList")] public List<int> cardlist = [];

    /// <summary>The run's deck as JSON text: see <see cref="getcardgroup"/>.</summary>
    [Column("CardGroup", None = "0")] public string _cardgroup = "";

    [Column("ChessPlayer")] public int chessplayer = 1;
    [Column("RunePage")] public int runepage;

    /// <summary>The round map has shown the last battle's changes: it may go on reading them, but they are gone after a restart.</summary>
    internal bool ChangesShown { get; set; }

    /// <summary>The round of the node completed last, as the player counts them.</summary>
    internal int Round => RoundLevel / ChallengeRoundInfo.CodesPerRound;

    [Column("ChangeCoin")]
    int UnshownCoin
    {
        get => ChangesShown ? 0 : ChangeCoin;
        set => ChangeCoin = value;
    }

    [Column("ChangeHp")]
    int UnshownHp
    {
        get => ChangesShown ? 0 : ChangeHp;
        set => ChangeHp = value;
    }

    public List<int> GetEquipList() => equipList.ConvertAll(card => card.id);

    /// <summary>A new array of the deck's hero ids; none when the run has no deck of its own.</summary>
    public JsonArray? getcardgroup() => Documents.Parse(_cardgroup) as JsonArray;

    public void setcardgroup(JsonArray deck) => _cardgroup = deck?.ToJsonString() ?? "";
}
