using System.Diagnostics.CodeAnalysis;

namespace Lampshore.Game;

/// <summary>A match is READY until its first round begins.</summary>
public enum BattleProgress { READY, FIGHTING, WIN, LOSE }

/// <summary>
/// The match: it makes one field for each participant, pairs them, counts the preparation time, and waits until all living fields
/// have come to the same point of the round before it moves them on together. It also answers the rules' questions about caps, odds
/// and prices. One lives from the start of a battle to <see cref="EndBattle"/>, so nobody keeps it.
/// This file holds the state; each of the other files holds one concern.
/// </summary>
public sealed partial class BattleManager
{
    /// <summary>So many share a ranked match, the player among them; the first to fall gets the last place.</summary>
    public const int RankedPlayers = 5;

    static BattleManager? _instance;

    // What is played.

    public BattleType battletype;

    /// <summary>The rank whose monsters and pairing rules apply.</summary>
    public RankInfo rank;

    public int playercount;

    /// <summary>The enemies of an adventure or tower fight.</summary>
    [AllowNull]
    public ChallengeRoundInfo rounddetail
    {
        get => fixedEnemies ?? throw new InvalidOperationException("This battle has no fixed enemies");
        set => fixedEnemies = value;
    }

    /// <summary>The tower's node from which the fight was started.</summary>
    public BCRoundSave currentround
    {
        get => field ?? throw new InvalidOperationException("This battle is no fight of the tower");
        set;
    }

    /// <summary>The ids of the adventure's round, of the practice challenge, and of the wave of a monster battle.</summary>
    public int challengeindex, TrainID, testmonsterroundID;

    /// <summary>The hero who comes to the player's help in this adventure round, if any.</summary>
    public HeroHelpSystemConfig? heroHelpSystemConfig;

    /// <summary>Which of the rank's groups of monster waves this match goes through.</summary>
    public int monsterRoundIndex;

    /// <summary>The computer players that can still be drawn.</summary>
    public List<AIInfo> ailist = [];

    // Where it stands.

    /// <summary>The living fields by their number, and the eliminated ones in the order in which they fell.</summary>
    public readonly List<BattleField> fieldlist = [], deadfieldlist = [];

    /// <summary>The order in which the last report has shown the fields; empty before the first.</summary>
    public List<BattleField> fieldlistlast = [];

    public BattleProgress battleprogress;
    public int round;

    /// <summary>The preparation timer runs, and the real seconds left on it.</summary>
    public bool preparetimeCountingSwitch;

    public float timeCounting;

    /// <summary>Computer players may act: they wait for the player's card offer to open.</summary>
    public bool aiCanHandle;

    /// <summary>A computer player is in the middle of a pass. Only one acts at a time.</summary>
    public bool aiHandling;

    /// <summary>A draft of magic cards is due at the start of the next round.</summary>
    public bool showSupply;

    /// <summary>How often magic cards will still be handed out.</summary>
    public int magicCardFightCount;

    /// <summary>The eliminations of this round for which the player's magic cards pay.</summary>
    public int roundDeadCount;

    // The player's choices.

    /// <summary>The speed of fights; 0 for normal.</summary>
    public float speedup;

    /// <summary>The switch for automatic play.</summary>
    public bool auto;

    /// <summary>Automatic play is running; it may take its next step; it is on offer.</summary>
    public bool AutoHandle, cannext, canauto = true;

    // The player's feats.

    public readonly List<BattleAchievementType> battleAchievementList = [];

    /// <summary>The winning streak has been reported to the tasks.</summary>
    public bool ishave;

    /// <summary>Paid refreshes of the card offer.</summary>
    public int cardRefreshCount;

    /// <summary>No hero of the player has fallen to monsters.</summary>
    public bool monsterHunter = true;

    /// <summary>The player has been ten points of health behind somebody.</summary>
    public bool backwardTenHp;

    /// <summary>Whole real minutes, counted as far as a feat asks.</summary>
    public int battleDuration;

    // Switches for developers.

    /// <summary>Makes the participant of each field, by its number, in place of the usual one.</summary>
    public Func<int, Player>? Seating;

    /// <summary>Computer players act in every type of battle.</summary>
    public bool isAI;

    /// <summary>No unit loses health; the rival's units neither act nor lose any; the player keeps at least 1.</summary>
    public bool LockHeroHp, isHeroStop, LockPlayerHp;

    /// <summary>The next elimination is not shown.</summary>
    public bool shipLoseEffect;

    ChallengeRoundInfo? fixedEnemies;
    MonoComponent? relay;

    static BattleManager() => Runtime.Stopped += () =>
    {
        _instance = null;
        AttributeAdd.StrongestRankedHero = null;
    };

    BattleManager() => auto = Lessons.TeamDeck.IsOver;

    /// <summary>Ticks the match and runs its sequences, which all end with it.</summary>
    public MonoComponent mono => relay.Exists() ? relay : relay = NewRelay();

    static BattleScreen Hud => BattleScreen.Current;
    static Account Account => Save.account;
    static GameConfig Config => GameConfig.GetInstance();

    /// <summary>One field against the enemies of a table, for one round.</summary>
    public bool IsSingleFight => battletype is BattleType.BattleChallenge or BattleType.BOSSCHALLENGE or BattleType.BattleTeamTrain;

    /// <summary>The teams stand before the battle begins: nothing is bought.</summary>
    public bool HasFixedTeam => battletype is BattleType.BOSSCHALLENGE or BattleType.BattleTeamTrain;

    public bool IsRanked => battletype == BattleType.BattleRank;
    public bool IsAdventure => battletype == BattleType.BattleChallenge;

    /// <summary>The player's field, and the one on the screen. A match has both from its first round on.</summary>
    public static BattleField Mine => BattleField.mine ?? throw NoField();

    public static BattleField Viewed => BattleField.current ?? throw NoField();

    public static BattleManager GetInstance() => _instance ??= new();

    static InvalidOperationException NoField() => new("There is no match");

    MonoComponent NewRelay() => new SceneObject(nameof(BattleManager)).Add(new MonoComponent { OnUpdate = Update });
}
