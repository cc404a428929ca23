using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Lampshore.Game;

/// <summary>Where a field stands in its round, in the order in which it passes through.</summary>
public enum RoundProgress
{
    PREPARE,
    READY,

    /// <summary>The opponent comes in and the opening skills are cast.</summary>
    FIGHTING1,

    /// <summary>The units fight.</summary>
    FIGHTING2,

    /// <summary>The last unit of a side is falling.</summary>
    FIGHTEND1,

    /// <summary>The survivors strike the beaten commander.</summary>
    FIGHTEND2,

    /// <summary>The round is settled.</summary>
    FIGHTEND3,
}

/// <summary>Invincible is the last participant standing, whom the monsters that finished all others cannot finish too.</summary>
public enum FieldState { Alive, Dead, Invincible }

/// <summary>What automatic play or a computer player is doing.</summary>
public enum HandleType { Null, BuyCard, RefreshCard, AutoTeam, UpStar, SellCard, Ready, SellOver, CloseChooseCardPanel }

/// <summary>
/// One participant's side of a match: board, bench, coins, health and the state of its round. All fields stand side by side in one
/// scene, and the camera shows one of them. In a round the participant buys and places heroes, the opponent's team comes onto the
/// right half, the units fight until one side has fallen, and the survivors strike the loser's commander. Two fields that are each
/// other's rival fight once, on the board of the <i>host</i>; the other one is <i>mirrored</i> and takes over the result.
/// This file holds the state; each of the other files holds one concern.
/// </summary>
public sealed partial class BattleField : Component
{
    /// <summary>The coins that a computer player keeps after refreshing its offer, and the price of a refresh.</summary>
    public const int CallCost = 3, RefreshCost = 2;

    /// <summary>The field on the screen, and the player's own.</summary>
    public static BattleField? current, mine;

    /// <summary>The cells at the back of the own half, as row and column, in the order in which they are preferred.</summary>
    public static readonly IReadOnlyList<Vector2>
        Firstline = [new(3, 1), new(2, 0), new(4, 0), new(1, 1), new(5, 1)],
        SecondLine = [new(2, 1), new(4, 1), new(0, 1), new(6, 1)];

    static BattleField() => Runtime.Stopped += () => current = mine = null;

    // The participant.

    /// <summary>Counted from 1, which is the player's.</summary>
    public int posid;

    public Player player;
    public int coin, hp, maxhp;
    public FieldState fieldState;
    public int winroundcount, loseroundcount, serialwincount, seriallosecount;

    /// <summary>The round in which it was eliminated; 0 until then.</summary>
    public int deadround;

    /// <summary>The streak coins and the damage of the last round.</summary>
    public int rewardcoin, losehp;

    /// <summary>The coins that its bonuses have added to this round's income. What is drafted now pays from the next round on.</summary>
    public int extracoin;

    /// <summary>Coins that deaths have brought in this adventure round.</summary>
    public int allAddCoin;

    // What stands on the board.

    /// <summary>The bench: a fixed number of slots, each a hero or none.</summary>
    public readonly List<Hero?> readyherolist = [];

    public readonly List<Hero> myherolist = [], mySummonList = [], rivalherolist = [], rivalSummonList = [];

    /// <summary>Heroes for whom there is no room, and who exist only to complete a merge.</summary>
    public readonly List<Hero> tempherolist = [];

    /// <summary>Faint previews of the coming opponent's units.</summary>
    public readonly List<Hero> monsterGhostList = [];

    /// <summary>All that chance decides on this board, so that its fight goes its own way whatever happens on the others.</summary>
    public Dice Dice { get; set; } = Rng.Branch();

    [AllowNull] public ChessPlayer chess;
    public ChessPlayer? rivalchessplayer;
    public readonly List<Weapon> weaponlist = [];
    public readonly List<Drop> droplist = [];
    public readonly List<HeroEnergy> heroenergylist = [];

    // The preparation.

    /// <summary>The cards on offer.</summary>
    public List<CardGroup> list = [];

    public FormationInfoVo formationInfoVo;

    /// <summary>Since the formation was last applied.</summary>
    public bool teamHasChanged = true;

    /// <summary>Whom the player has sent to the bench, while the places that they have left are free.</summary>
    readonly List<Hero> resting = [];

    /// <summary>The vocations among the own heroes on the board.</summary>
    public readonly List<int> vocationList = [];

    /// <summary>How many different heroes of each vocation stood on the board when they were last counted.</summary>
    public readonly Dictionary<VocationType, int> vocdic = [];

    /// <summary>The bench slot chosen with the remote, from 1.</summary>
    public int heroposid = -1;

    /// <summary>False while the camera is on its way back from the card offer.</summary>
    public bool ClosePanelEndEffect = true;

    // Automatic play and computer players.

    public HandleType handletype;

    /// <summary>Nothing is left to buy: it only places its heroes and gets ready.</summary>
    public bool OnlyReady;

    /// <summary>A computer player's offer for this round has been drawn.</summary>
    public bool SystemRefreshOver;

    /// <summary>Cards that a computer player has bought unseen, and that have no figure yet.</summary>
    public readonly List<HandCard> AIIDs = [];

    // The fight.

    /// <summary>This round's opponent: another field, or monsters.</summary>
    public BattleField? rival;

    public MonsterRoundInfo? monsterround;

    /// <summary>It hosts its fight. Otherwise that takes place on the rival's board.</summary>
    public bool usingSelfField = true;

    /// <summary>The fight clock is armed.</summary>
    public ref bool timeCountingSwitch => ref clock.timeCountingSwitch;

    /// <summary>Seconds until all units are enraged.</summary>
    public ref float timeCounting => ref clock.timeCounting;

    /// <summary>Seconds that the fight has run.</summary>
    public ref float timeCountingDps => ref clock.timeCountingDps;

    /// <summary>Summons that are still on their way. A side that waits for one has not lost yet.</summary>
    public int selfWaitCallSummon, rivalWaitCallSummon;

    /// <summary>The ratings of those who stand, and of all who entered the fight.</summary>
    public int selfCurrentRating, rivalCurrentRating, selfHighestRating, rivalHighestRating;

    /// <summary>A magic card has saved the commander from its last defeat.</summary>
    public bool wasRescued;

    /// <summary>The fight waits for a helper's dialogue.</summary>
    public bool pauseFight;

    /// <summary>The hero whom the camera follows.</summary>
    public Hero? specialHero;

    public RoundProgress progress
    {
        get;
        set
        {
            if (IsCurrentOrMirror()) BattleManager.GetInstance().SetFightingShow(value == RoundProgress.FIGHTING2);
            field = value;
        }
    }

    public bool isSelf() => posid == 1;
}
