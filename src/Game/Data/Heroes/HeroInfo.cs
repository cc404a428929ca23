using System.Numerics;

namespace Lampshore.Game;

/// <summary>A hero card, or one of its advanced forms. Monsters share what a fighting unit needs.</summary>
public class HeroInfo
{
    const int FormQualityStep = 100;

    static readonly Vector2 usualHeadOffset = new(0, 0.65f);

    public readonly int id;
    public readonly string icon, name, des;
    public readonly VocationType vocation;
    public readonly Quality quality;

    /// <summary>The hero's grade: the quality that it started from.</summary>
    public readonly int qualified;

    public readonly int gender, hp, att, def, attrange;
    public readonly float attackcd, attackDuration;
    public readonly float skillCd = 5;

    /// <summary>The projectile of each star; "0" for none.</summary>
    public readonly List<string> weapon;

    public readonly List<int> skilllist, fatelist;
    public readonly List<StarSkill> starskilllist;
    public readonly bool useLineSkill;

    /// <summary>Takes part in the game's pools and lists.</summary>
    public readonly bool canuse;

    /// <summary>The chance in percent of dropping equipment when killed as a rival monster.</summary>
    public readonly int dropprob;

    /// <summary>The adventure stage whose clearing unlocks it.</summary>
    public readonly int ChallengeUnLock;

    public readonly int skeletonID;
    public readonly float scale;
    public readonly Vector2 headoffste, stunoffste, hpoffset, rootoffset, centeroffset, fxscalestun, fxscaleshield;
    public readonly string hitfx, sound, skillsound;

    /// <summary>Empty for none.</summary>
    public readonly string deadvoice;

    // The rest belongs to heroes alone.
    public readonly string cardicon = "", locationDes = "";
    public readonly int cost;
    public readonly Vector2 piecePos;

    /// <summary>The five axes of the radar chart, from 0 to 1.</summary>
    public readonly float[] propertylist = [0.8f, 0.6f, 0.2f, 0.3f, 0];

    /// <summary>The id of its <see cref="PersonalEquip"/>.</summary>
    public readonly int personal;

    /// <summary>The ids of its <see cref="HeroAwaken"/> stages, in order.</summary>
    public readonly List<int> awakenlist = [];

    /// <summary>The projectile of a reflected attack. Where it is empty, that is its <see cref="weapon"/>.</summary>
    public readonly string reflectWeapon = "";

    internal HeroInfo(DesignRow row) : this(row, "HeadOffset", row.Real("Scale"))
    {
        cardicon = row.Text("CardIcon");
        locationDes = row.Text("LocationDes");
        cost = row.Int("Cost");
        piecePos = row.OptionalOrZero("piecePos").Point();
        personal = row.Int("Personal");
        awakenlist = row["Awaken"].Ints();
        reflectWeapon = row.Text("ReflectWeapon");

        var percents = row.OptionalOrZero("Property").Reals();
        if (percents.Count > propertylist.Length) throw new FormatException($"expected at most {propertylist.Length} numbers");
        for (int axis = 0; axis < percents.Count; axis++) propertylist[axis] = percents[axis] / 100;
    }

    private protected HeroInfo(DesignRow row, string headColumn, float scale)
    {
        id = row.Int("ID");
        icon = row.Text("Icon");
        name = row.Text("Name");
        des = row.Text("Des");
        vocation = (VocationType)row.Int("Vocation");
        quality = (Quality)row.Int("Quality");
        qualified = row.Int("Qualified");
        gender = row.Int("Gender");
        hp = row.Int("Hp");
        att = row.Int("Att");
        def = row.Int("Def");
        attrange = row.Int("AttRange");
        attackcd = row.Real("AttackCD");
        attackDuration = row.Real("AttackDuration");
        weapon = row["Weapon"].Texts();
        skilllist = row["Skill"].Ints();
        fatelist = row["Fate"].Ints();
        starskilllist = row.OptionalOrZero("StarSkill").Tuples('/', ',', 2, item => new StarSkill(item[0], item[1] == 1));
        useLineSkill = row.Flag("useLineSkill");
        canuse = row.Flag("CanUse");
        dropprob = row.Int("DropProb");
        ChallengeUnLock = row.Int("ChallengeUnLock");
        skeletonID = row.Int("SkeletonID");
        this.scale = scale;
        headoffste = row.OptionalOrZero(headColumn).Point(usualHeadOffset);
        stunoffste = row.OptionalOrZero("StunOffset").Point();
        hpoffset = row.OptionalOrZero("HpOffset").Point();
        rootoffset = row.OptionalOrZero("RootOffset").Point();
        centeroffset = row.OptionalOrZero("CenterOffset").Point();
        fxscalestun = row.OptionalOrZero("FxScaleStun").Point();
        fxscaleshield = row.OptionalOrZero("FxScaleShield").Point();
        hitfx = row.Text("HitFx");
        sound = row.Text("Sound");
        skillsound = row.Text("SkillSound");
        deadvoice = row.OptionalOrZero("DeadVoice").Text ?? "";
    }

    public bool IsAdvanced => GameManager.IsAdvancedHero(id);

    public string GetUbbColorNameByQuality() => $"[color={GameManager.GetQualityColor(quality)}]{name}[/color]";

    public string GetHeadIconUrl() => "ui://Lib/" + cardicon;

    /// <summary>The id of the next form; 0 for a hero that can advance no further.</summary>
    public int GetAdvancedHeroId() =>
        quality > Quality.Purple ? 0 : GameManager.GetBaseHeroId(id) + GameManager.HeroFormStep * ((int)quality + 1);

    public HeroInfo? GetAdvancedHeroInfo() => GetAdvancedHeroId() is not 0 and var next ? GameManager.localdata.GetHeroInfo(next) : null;

    /// <summary>The key under which <see cref="CardUpInfo"/> prices this card's levels.</summary>
    public int GetQuality() => (int)quality + (IsAdvanced ? FormQualityStep * qualified : 0);

    public Quality GetBaseQuality() => (GameManager.localdata.GetBaseHeroInfo(id) ?? this).quality;

    public bool NeedChangeSkin() => quality > Quality.Blue && IsAdvanced && qualified < (int)Quality.Purple;

    /// <summary>How many awaken stages are open at a card level (below 1: at the player's), but at least 1.</summary>
    public int GetAwakenOpenIndex(int level) =>
        Math.Max(1, awakenlist.TakeWhile(stage => GameManager.localdata.getHeroAwakenInfo(stage)?.IsOpen(this, level) == true).Count());
}

/// <summary>What a unit gains at a higher star: a skill, or else a <see cref="HeroTalent"/>.</summary>
public sealed record StarSkill(int id, bool isskill)
{
    public int GetRating() => isskill
        ? GameManager.localdata.GetSkillInfo(id)?.qualified ?? 0
        : GameManager.localdata.GetHeroTalentById(id)?.qualifiedList.ElementAtOrDefault(1) ?? 0;
}

/// <summary>Names a hero's row or a monster's.</summary>
public sealed record HeroMonster(int id, bool ishero)
{
    public HeroInfo GetInfo() => ishero ? GameManager.localdata.herolist.Known(id) : GameManager.localdata.monsterList.Known(id);
}
