using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>
/// One unit of a battle: a hero, a monster, a summon or a copy. It sits on the holder of its figure and goes to the pool with it, so
/// <see cref="Init"/> runs for every placing. In a round the field calls <see cref="StartBeforeFight"/>, <see cref="StartFight"/> and
/// <see cref="StartMove"/>, then <see cref="FixedUpdateCustom"/> in every step, and at last <see cref="Reset"/> or <see cref="Dispose"/>.
/// On a field that is shown, blows land on the events of its animations; elsewhere they land at once. A death has two moments:
/// <see cref="CheckDead"/> when the health is gone, and <see cref="DeadEvent"/> when the fall has been played.
/// </summary>
public sealed partial class Hero : Component
{
    /// <summary>In the tables: no projectile, effect, sound or animation.</summary>
    internal const string None = "0";

    // Who it is.
    public BattleField field;
    public TeamType teamtype;
    public HeroInfo heroinfo;
    public int star, lv, personallv, personaluse, rating;
    public bool isHero = true, isBoss, isHelpHero, isMirror;

    /// <summary>It also takes the next cell of its row, and never moves.</summary>
    public bool giant;

    /// <summary>Who called it; none for a unit that was placed.</summary>
    public Hero? parent;

    public List<int> AwakenLvList = [], advancedEquipIds = [];

    // What it can do.
    public HeroAttribute attribute;
    public SkillInfo? currentskill;
    public readonly List<BattleBuff> battlebufflist = [];
    public readonly List<FateInfo> fatelist = [];
    public readonly List<HeroEquip> advancedEquipList = [];
    public readonly List<HeroAwaken> HeroAwakenList = [];

    /// <summary>Star skills that follow the main skill onto its targets, and those cast as a fight starts.</summary>
    public readonly List<SkillInfo> currentExtraBuff = [], extraskill = [];

    /// <summary>Star talents for its whole side, and those for itself.</summary>
    public readonly List<HeroTalent> StarSkillList = [], startalentList = [];

    // Where it is.
    Grid? cell, home;

    /// <summary>
    /// Steps from here to every cell, by row and column: -1 on its own cells, 0 on those that are no part of the board. On the bench,
    /// where nobody asks, there may be none.
    /// </summary>
    [AllowNull] public int[,] marks;

    /// <summary>The cells to its target, the next one on top.</summary>
    public Stack<Grid> path = [];

    // The running fight.
    public Hero? target;
    public List<Hero> targetlist = [];
    public bool canMove, isAnimal;

    /// <summary>False for a while after each cast that was paid with skill points.</summary>
    public bool canUseSkill = true;

    /// <summary>How often it has taken another target.</summary>
    public int FindTargetCount;

    /// <summary>An assassin's opening jump is still to come.</summary>
    public bool isFirstJumpTarget = true;

    /// <summary>It will rise again: with all its health, or with so many percent of it; each after so many seconds.</summary>
    public bool needRevive;
    public float needReviveWaitTime, reviveHpRate, reviveHpRateWaitTime;

    /// <summary>Its death calls the story's helper.</summary>
    public bool heroHelpLoseType, heroHelpDeadCountType;

    // For the end of the round.
    /// <summary>It has been counted among the survivors whose stars fly at the loser.</summary>
    public bool hasChangeStar;

    /// <summary>Its kills, and the deeds that count for its hero's own achievement.</summary>
    public int roundKillCount, roundCheckCount;

    /// <summary>Whole seconds on the fight's clock when it fell.</summary>
    public int deadtime;

    // What shows it.
    public Figure skeleton;
    public HeroBone heroBone;

    /// <summary>A preview's shows nothing.</summary>
    public StatusBar status;

    /// <summary>The damage numbers that are still rising from it.</summary>
    public readonly List<Tween> damageUI = [];

    /// <summary>Changes with every placing and round. What was set off for the unit in an earlier one must not reach it.</summary>
    public int Life { get; private set; }

    public Vector3 Position
    {
        get => Owner.Position;
        set => Owner.Position = value;
    }

    /// <summary>A unit on the bench, a preview and a copy of a fight that is over have none.</summary>
    public bool HasCell => cell != null;

    /// <summary>The cell on which it stands, and the one to which it returns after a fight.</summary>
    public Grid currentgrid => cell ?? throw NoCell();

    public Grid initgrid
    {
        get => home ?? throw NoCell();
        set => home = value;
    }

    /// <summary>It has health left. One that waits for its revival has none, but is not dead either: see <see cref="HasDead"/>.</summary>
    public bool HasHp => attribute.hp > 0;

    public TeamType OtherTeam => teamtype == TeamType.SELF ? TeamType.RIVAL : TeamType.SELF;

    /// <summary>The hero whose achievement it may earn. An advanced form is still the same hero, and a monster is none.</summary>
    public int BaseHeroId => isHero ? GameManager.GetBaseHeroId(heroinfo.id) : 0;

    static BattleManager Match => BattleManager.GetInstance();

    /// <summary>It fights for the local player.</summary>
    public bool IsPlayerHero() => field == BattleField.mine && teamtype == TeamType.SELF;

    protected override void OnCreated()
    {
        skeleton = Owner.GetAllWithin<Figure>().First();
        skeleton.Event += HandleEvent;
        ownFigure = skeleton.Skeleton.Name;
    }

    protected override void Update()
    {
        if (attribute == null) return;
        MoveAuras();
        tint.FadeFlash();

        // Whatever has cut the cast short, its blow will not come, and the game must not wait for it.
        if (holdsSkillPause && skeleton.Current != cast) CheckIngoreTimeScale();
    }

    protected override void OnDeactivated() => DestroyAuras();

    /// <summary>Runs the action after the wait, unless the unit has been reset or removed by then.</summary>
    void Later(Wait wait, Action action)
    {
        int life = Life;
        After(wait, () =>
        {
            if (life == Life) action();
        });
    }

    InvalidOperationException NoCell() => new($"{heroinfo.name} stands on no cell");

    internal bool Chance(float percent) => percent > 0 && field.Dice.Range(0, 100) < percent;
}
