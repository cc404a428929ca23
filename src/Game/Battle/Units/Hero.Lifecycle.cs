using System.Numerics;

namespace Lampshore.Game;

// Being placed, made ready for the next round, and removed.
public partial class Hero
{
    /// <summary>A giant is drawn between its two cells.</summary>
    const float GiantShift = .4f;

    const float LingerBeforeRemoval = .5f;

    float awakenStarUp, talentStarUp;
    bool isDisposed;

    /// <summary>The percent that its awakening and its star talents add to the worth of its stars.</summary>
    public float OwnStarUpPer => awakenStarUp + talentStarUp;

    /// <summary>The row of a hero or a monster; none, and a line in the log, for an id that the tables lack.</summary>
    public static HeroInfo? DefinitionOf(int id, bool isHero)
    {
        var row = isHero ? GameManager.localdata.GetHeroInfo(id) : GameManager.localdata.GetMonsterInfo(id);
        if (row == null) Log.Error($"heroinfo 为空: {id}");
        return row;
    }

    /// <summary>Makes it the unit of that id. An unknown one changes nothing.</summary>
    /// <param name="isGhost">A preview: it stands on the cell without taking it, and has no status bar.</param>
    /// <param name="ghostSkeletonSortingOrder">Added to a preview's place in the drawing order.</param>
    public void Init(
        int id, int s, int lv, List<int>? AwakenLvList, int personallv, int personaluse, TeamType type, Grid? grid, BattleField bf,
        bool ishero = true, Hero? parent = null, bool helpHero = false, bool isGhost = false, int ghostSkeletonSortingOrder = 0,
        bool ismirror = false, List<int>? advancedEquips = null)
    {
        if (DefinitionOf(id, ishero) is not { } definition) return;
        heroinfo = definition;
        (giant, isBoss) = heroinfo is MonsterInfo monster ? (monster.giant, monster.boss) : (false, false);
        field = bf;
        teamtype = type;
        this.parent = parent;
        isHero = ishero;
        isHelpHero = helpHero;
        isMirror = ismirror;
        star = s;
        this.lv = lv;
        this.personallv = personallv;
        this.personaluse = personaluse;
        this.AwakenLvList = [.. AwakenLvList ?? []];
        advancedEquipIds = [.. advancedEquips ?? []];
        attribute = new();
        status = new(this);
        cell = null;
        home = isGhost ? null : grid;
        isDisposed = false;
        atttimecounting = LongAgo;
        movetimecounting = LongAgo;
        ForgetFight();

        PrepareFigure();
        LearnSkills();
        GatherBonuses();
        CheckStarSkill();
        InitAttribute();
        RefreshRating(false);

        if (!isGhost) AddStatusBar();
        else if (grid != null) StandAsPreview(grid, ghostSkeletonSortingOrder);
        SelfStart();
    }

    public void RefreshRating(bool refreshUpStar) => rating = GameManager.GetRating(this, refreshUpStar);

    /// <summary>Between two rounds: whole again, and back on the cell where it was placed. A revival that is still owed stays.</summary>
    public void Reset()
    {
        CheckIngoreTimeScale();
        ClearBattleBuff();
        if (beforeShapeShiftingSkinName != "") skeleton.SetSkin(beforeShapeShiftingSkinName);
        ForgetFight();
        foreach (var skill in attribute.cdskilllist.Concat(attribute.extracdskilllist)) skill.timecounting = 0;
        InitAttribute();
        ChangeGrid(home, movenow: true);

        isMirror = false;
        RefreshMatColor();
        StandUp();
        FaceToRight(true);
        status.InFight = false;
    }

    /// <summary>Back to that slot of the bench, as a card.</summary>
    public void Down(int index)
    {
        field.HeroOff(this, index);
        Dispose(false);
    }

    /// <summary>Leaves the board and goes to the pool. Who it was, and its numbers, stay readable.</summary>
    /// <param name="wait">It frees its cell at once, but is seen for a moment longer.</param>
    public void Dispose(bool wait = false)
    {
        if (isDisposed) return;
        CheckIngoreTimeScale();
        LeaveCurrentGrid();
        Life++;
        if (wait && Owner.ActiveInHierarchy) After(Wait.Seconds(LingerBeforeRemoval), Remove);
        else Remove();
    }

    void Remove()
    {
        isDisposed = true;
        DropBuffs();
        status.Dispose();
        ResetValue();
        skeleton.Owner.Active = false;
        GameManager.ReturnSceneObject(Owner);
    }

    void ResetValue()
    {
        ForgetFight();
        isHelpHero = false;
        isMirror = false;
        needRevive = false;
        continueAttack = false;
        notAddSp = false;
        canUseSkill = true;
        needReviveWaitTime = 0;
        reviveHpRate = 0;
        reviveHpRateWaitTime = 0;
        reviveTime = 0;
        reviveTimeFixed = 0;
        rating = 0;
    }

    void ForgetFight()
    {
        Life++;
        target = null;
        targetlist = [];
        fall = Fall.Standing;
        isFirstJumpTarget = true;
        canMove = false;
        isAnimal = false;
        readytouseskill = false;
        skillOnlyDamage = false;
        hasChangeStar = false;
        heroHelpLoseType = false;
        heroHelpDeadCountType = false;
        FindTargetCount = 0;
        roundKillCount = 0;
        roundCheckCount = 0;
        deadtime = 0;
        suckBloodValue = 0;
        beforeShapeShiftingSkinName = "";
        tint.Redden(paleness: 1);
        path.Clear();
        damageUI.Clear();
    }

    /// <summary>The figure may come from the pool in any state.</summary>
    void PrepareFigure()
    {
        heroBone = new(heroinfo, skeleton);
        skeleton.Owner.LocalPosition = giant ? GiantShift * Vector3.UnitX : Vector3.Zero;
        skeleton.Owner.Active = skeleton.Enabled = true;
        skeleton.ClearTracks();
        SetAniamtion(Idle, r: true, l: true);
        skeleton.Advance(.1f);
        FaceToRight(teamtype == TeamType.SELF);
        tint.Reset();
    }

    /// <summary>From epic quality on, a hero that wears its treasure casts the treasure's skill in place of its own.</summary>
    void LearnSkills()
    {
        var data = GameManager.localdata;
        bool wearsTreasure = personallv > 0 && personaluse == 1 && heroinfo.quality > Quality.Blue;
        var treasure = wearsTreasure ? data.GetPersonalEquipById(heroinfo.personal) : null;
        currentskill = (treasure == null ? null : data.GetSkillInfo(treasure.skill)) ?? data.GetSkillInfo(heroinfo.skilllist.Nth(1));
        if (currentskill?.usetype == UseType.CD) attribute.cdskilllist.Add(new(currentskill));

        string? ownAnimation = heroinfo is MonsterInfo { skillani: not None } monster ? monster.skillani : null;
        skillani = ownAnimation ?? SkillAnimation;
        skilllength = isHero || ownAnimation != null ? Math.Max(AnimationLength(skillani), 1) : 1;
        attacklength = Math.Max(AnimationLength(AttackAnimation), 1);
    }

    void GatherBonuses()
    {
        var data = GameManager.localdata;
        fatelist.Clear();
        fatelist.AddRange(heroinfo.fatelist.Select(data.GetFateInfo).OfType<FateInfo>());
        advancedEquipList.Clear();
        advancedEquipList.AddRange(advancedEquipIds.Select(data.GetHeroEquipById).OfType<HeroEquip>());

        HeroAwakenList.Clear();
        awakenStarUp = 0;
        foreach (var (id, level) in heroinfo.awakenlist.Zip(AwakenLvList))
        {
            if (level <= 0 || data.getHeroAwakenInfo(id)?.Copy() is not { } stage) continue;
            if (level <= stage.addValueList.Count) stage.attributeAdd.addvalue = stage.addValueList[level - 1];
            if (stage.attributeAdd.addtype == AttributeAddValueType.STARUP) awakenStarUp += stage.attributeAdd.addvalue;
            else HeroAwakenList.Add(stage);
        }
    }

    void InitAttribute() => attribute.Init(this, field.player.starupPer);

    void AddStatusBar()
    {
        status = BattleScreen.Current.AddHeroStatusUi(this);
        status.Side = parent?.status.Side ?? teamtype;
    }

    void StandAsPreview(Grid grid, int order)
    {
        SynToGridLayer(grid, order);
        Position = grid.Position;
    }

    void SelfStart()
    {
        ChangeGrid(home, movenow: true);
        RefreshBars();
        status.RefreshStar(attribute.star);
        RefreshSkin();
        if (isHero && teamtype == TeamType.RIVAL && Match.battletype == BattleType.BattleChallenge) evilFx = MakeAura("2D_Evil");
    }

    /// <summary>Seen and idle, as if it had stood there for a while.</summary>
    void StandUp()
    {
        skeleton.Owner.Active = skeleton.Enabled = true;
        SetAniamtion(Idle, r: true, l: true);
        skeleton.Advance(1);
        status.Show(true);
        RefreshBars();
    }
}
