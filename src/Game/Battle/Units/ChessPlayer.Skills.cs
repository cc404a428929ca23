using System.Numerics;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

// A commander's skills. On the screen a cast stops the game until its animation strikes; elsewhere that takes no time.
public sealed partial class ChessPlayer
{
    /// <summary>The animation, and the event in it.</summary>
    const string Cast = "attack";

    static readonly Vector3 glowLift = new(0, .5f, 0), labelLift = new(0, 1, 0);

    /// <summary>Those that come again after a time, and all others.</summary>
    public readonly List<CDSkill> cdskilllist = [];

    public readonly List<SkillInfo> driveSkillList = [];

    /// <summary>What goes out with the next cast.</summary>
    public readonly List<SkillInfo> currentskills = [];

    /// <summary>The fight's clock when it last looked.</summary>
    float fightSeconds;

    bool IsCasting => skeleton.SortingOrder == Hero.CasterOrder;

    /// <summary>The unit from which its skills take aim, dead or alive; none when its side is empty.</summary>
    Hero? Origin => (teamtype == TeamType.SELF ? this.field.GetAllMyHeroes(false) : this.field.GetAllRivalHeroes(false)).FirstOrDefault();

    public void StartFight()
    {
        var opening = driveSkillList.FindAll(skill => skill.usetype == UseType.BATTLESTART);
        currentskills.AddRange(opening);
        if (opening.Count > 0 && Origin != null) SkillAttack();
        else canMove = true;
    }

    public void SkillAttack()
    {
        if (field.IsPlayedOut && skeleton.HasAnimation(Cast))
        {
            PlayCast();
            return;
        }
        if (field.IsPlayedOut) Log.Warning("没有技能动画所以放不了");
        UseSkill();
        canMove = true;
    }

    /// <summary>While the game stands still, the skills' names rise and the cast plays on.</summary>
    public void SetIngoreTimeScale()
    {
        if (!this.Exists() || !IsCasting)
        {
            field.SkillOver();
            return;
        }
        bool own = teamtype == TeamType.SELF;
        var above = Owner.Position + labelLift;
        foreach (var skill in currentskills) BattleScreen.Current.InitAttribteChange(skill.name, own, above, field, isskill: true);
        PlayOwnSound("skill");
        skeleton.Clock = FigureClock.Real;
    }

    /// <summary>Ends the pause of its cast, if there is one.</summary>
    public void CheckIngoreTimeScale()
    {
        if (!IsCasting) return;
        skeleton.Clock = FigureClock.Game;
        skeleton.SortingOrder = SortingOrder;
        field.SkillOver();
    }

    public void UseSkill()
    {
        List<SkillInfo> skills = [.. currentskills];
        currentskills.Clear();
        if (Origin is not { } origin) return;
        foreach (var skill in skills) field.SkillAttack(this, skill, field.GetSkillTarget(origin, skill, playerlv), playerlv);
    }

    /// <summary>When all others have had the whole frame, so that it does not matter to them whether the game then stands still.</summary>
    protected override void LateUpdate()
    {
        if (field.progress != RoundProgress.FIGHTING2 || TimeScale.IsPaused || isSilenced) return;
        float passed = field.timeCountingDps - fightSeconds;
        fightSeconds = field.timeCountingDps;
        int queued = currentskills.Count;
        foreach (var cooldown in cdskilllist)
        {
            cooldown.Update(passed);
            if (cooldown.CanUse()) currentskills.Add(cooldown.skillinfo);
        }
        if (currentskills.Count > queued) SkillAttack();
    }

    /// <summary>Those of its talents as far as its level has opened them, and always its own.</summary>
    void LearnSkills()
    {
        var data = GameManager.localdata;
        var talents = info.talentSkills.Select(data.GetChessSkill).Where(skill => skill?.activeLv <= playerlv);
        foreach (var skill in talents.Append(data.GetChessSkill(info.skill)).OfType<SkillInfo>())
        {
            if (skill.usetype == UseType.CD) cdskilllist.Add(new(skill));
            else driveSkillList.Add(skill);
        }
    }

    /// <summary>Lets a cast that nobody sees come to its blow at once.</summary>
    internal void HurryCast()
    {
        while (IsCasting && skeleton.AnimationName == Cast) skeleton.Advance(Time.FrameLength);
    }

    void PlayCast()
    {
        skeleton.SortingOrder = Hero.CasterOrder;
        field.UseSkill(this);
        if (field.IsCurrentOrMirror()) ShowCast();
        SetAniamtion(Cast, r: true, l: false, () =>
        {
            if (IsCasting) Strike(); // an animation without its event must not leave the game standing
            canMove = true;
        });
        AddAniamtion(Idle, getAnimationLength(Cast));
        if (!field.IsCurrentOrMirror()) HurryCast();
    }

    void ShowCast()
    {
        BattleManager.InitFx($"MagicEnchant0{(int)info.quality}-c", Owner.Position + glowLift, Hero.CasterOrder + 1)?.RealTime = true;
        AudioManager.GetInstance().PlaySound("battle/skill_touch");
        PlayOwnSound("hero");
    }

    void PlayOwnSound(string folder) => AudioManager.GetInstance().PlaySound($"{folder}/commander{Math.Max(info.id, 1)}");

    void Strike()
    {
        UseSkill();
        CheckIngoreTimeScale();
    }
}
