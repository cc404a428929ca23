using System.Numerics;
using Lampshore.Engine.Effects;

namespace Lampshore.Game;

// How a field is built, driven frame by frame, and taken down.
public sealed partial class BattleField
{
    /// <summary>When a fight has lasted this long, all units are enraged, so that it comes to an end.</summary>
    public const float FightSeconds = 45;

    /// <summary>Healers can outlast even rage. From here on nobody is healed, and every second costs more health.</summary>
    public const int ExhaustionSeconds = 90;

    /// <summary>An unwatched fight that waits for the player's goes on in every nth frame only: this, plus its field's number.</summary>
    const int UnwatchedFrames = 10;

    BoardView boardView;
    FightClock clock;
    int firstFrame;

    static BattleManager Match => BattleManager.GetInstance();
    static BattleScreen Hud => BattleScreen.Current;

    /// <summary>Builds the board and the bench of the field with that number.</summary>
    public void Init(int id)
    {
        posid = id;
        firstFrame = Time.Frame;
        computer = new(this);
        autoPlay = new(this);
        clock = new(this);
        if (isSelf()) mine = this;

        Owner.Position = BoardLayout.FieldOrigin(id);
        BuildBoard();
        readyherolist.AddRange(new Hero[GameConfig.GetInstance().HeroGridNum()]);

        bool keepsFormation = Match.battletype is BattleType.BattleChallenge or BattleType.BattleRank;
        formationInfoVo = keepsFormation ? new(Save.account.formationId, Formation.ByRating) : new(-1, Formation.NoPriority);
    }

    /// <summary>The player's cells stay unseen until the match has opened.</summary>
    public void StareShowGrid() => boardView.Enabled = true;

    /// <summary>A new list of the own heroes and then their summons; with <paramref name="checkDead"/> only the living.</summary>
    public List<Hero> GetAllMyHeroes(bool checkDead) => Gather(myherolist, mySummonList, checkDead);

    public List<Hero> GetAllRivalHeroes(bool checkDead) => Gather(rivalherolist, rivalSummonList, checkDead);

    /// <param name="count">Below 0 to spend.</param>
    /// <param name="refreshCoin">The player sees the change of the own coins at once.</param>
    public void AddCoin(int count, bool refreshCoin)
    {
        coin += count;
        if (this != mine) Hud.RefreshCoin(this, 0);
        else if (refreshCoin) Hud.RefreshCoin(this, count);
        if (current == mine) Match.canauto = true;
        Hud.RefreshFieldStatus(this);
        Hud.RefreshOfferCoins(this);
    }

    /// <summary>Shows an effect at a unit's feet. None when nobody looks at the unit's board.</summary>
    public Effect? InitFx(string name, Hero target, int order, bool followbone)
    {
        var effect = target.field.ShowEffect(name, target.heroBone.GetRootPosition(), order);
        if (followbone) effect?.Owner.Add<FollowBone>().Init(target);
        return effect;
    }

    /// <summary>Shows an effect on this field. None when nobody looks at it.</summary>
    public Effect? ShowEffect(string name, Vector3 place, int order) =>
        IsCurrentOrMirror() ? BattleManager.InitFx(name, place, order) : null;

    public void Dispose()
    {
        EndPauses();
        Hud.Eye.Stop();
        Owner.Destroy();
        foreach (var orb in heroenergylist.ToArray()) orb.Dispose();
        foreach (var drop in droplist) drop.Owner.Destroy();
        ClearWeapon();
        Dismiss(
            myherolist, mySummonList, rivalherolist, rivalSummonList, tempherolist, [.. readyherolist.OfType<Hero>()], monsterGhostList);
        readyherolist.Clear();
        heroenergylist.Clear();
        droplist.Clear();
    }

    public void ClearWeapon()
    {
        foreach (var weapon in weaponlist.ToArray())
        {
            if (weapon.Exists()) weapon.Dispose();
        }
        weaponlist.Clear();
    }

    protected override void Update()
    {
        if (specialHero != null && IsCurrent()) Hud.Eye.Follow(specialHero);
        if (hp < 1) return;

        if (this == mine && Match.AutoHandle && Match.battletype == BattleType.BattleChallenge) SelfUpdate();
        if (IsPlayedByComputer() && SystemRefreshOver && Match.aiCanHandle) AIUpdate();
    }

    protected override void FixedUpdate()
    {
        if (hp < 1 || WaitsForPlayer() && (Time.Frame - firstFrame) % (posid + UnwatchedFrames) != 0) return;
        Tick(myherolist);
        Tick(mySummonList);
        Tick(rivalherolist);
        Tick(rivalSummonList);
        clock.Step();
    }

    /// <summary>By index, since a unit's step may add summons to the list.</summary>
    static void Tick(List<Hero> units)
    {
        for (int i = 0; i < units.Count; i++)
        {
            if (units[i].Exists()) units[i].FixedUpdateCustom();
        }
    }

    static List<Hero> Gather(List<Hero> heroes, List<Hero> summons, bool onlyLiving)
    {
        List<Hero> units = [.. heroes, .. summons];
        if (onlyLiving) units.RemoveAll(unit => unit.HasDead(true, true));
        return units;
    }

    /// <summary>Sends the units back to their pool and empties the lists.</summary>
    static void Dismiss(params ReadOnlySpan<List<Hero>> lists)
    {
        foreach (var units in lists)
        {
            foreach (var unit in units.ToArray())
            {
                if (unit.Exists()) unit.Dispose(false);
            }
            units.Clear();
        }
    }

    /// <summary>A new list of all who are on the board, living or dead, the own side first.</summary>
    internal List<Hero> AllUnits() => [.. myherolist, .. mySummonList, .. rivalherolist, .. rivalSummonList];

    void BuildBoard()
    {
        boardView = BoardView.Create(Owner);
        boardView.Enabled = !isSelf();
        board = new(this, boardView);
        ways = new(board);
    }

    bool IsPlayedByComputer() =>
        !isSelf() && (Match.battletype is BattleType.BattleRank or BattleType.MonsterRound or BattleType.BattleTrain || Match.isAI);

    /// <summary>Nobody watches this computer players' fight, and the player's own is not over: there is no hurry.</summary>
    bool WaitsForPlayer() => this != mine && progress == RoundProgress.FIGHTING2
        && BattleManager.Mine is { hp: > 0, progress: <= RoundProgress.FIGHTING2 } && !IsCurrentOrMirror();
}
