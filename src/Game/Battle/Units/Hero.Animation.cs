using Lampshore.Engine.Figures;

namespace Lampshore.Game;

// The figure's animations, and the events in them on which blows land.
public partial class Hero
{
    const string Idle = "idle", Jumping = "jump", Stunned = "stun", Victory = "victory", Dying = "dead";
    const string AttackAnimation = "attack1", SkillAnimation = "attack2";

    enum Cue { Nothing, Rest, Hit, SkillHit, FrontHit, LastSkillHit, Blood, Dead, Shake }

    /// <summary>The shares into which a skill's and a normal attack's damage is divided, one for each event of the animation.</summary>
    public int skilllength = 1, attacklength = 1;

    string skillani = SkillAnimation;

    /// <summary>The figure to go back to after a time in another shape.</summary>
    string ownFigure;

    public string currentanim => skeleton.AnimationName;

    /// <summary>A unit that is down plays nothing but its fall: the fight cannot end before that has reached its end.</summary>
    /// <param name="r">Starts it again when it is playing already.</param>
    /// <param name="l">In a loop.</param>
    public void SetAniamtion(string n, bool r = false, bool l = false, Action? complete = null)
    {
        if (fall != Fall.Standing) return;
        if (n != AttackAnimation || skeleton.Speed == 0) skeleton.Speed = 1;
        if (r || (skeleton.Current != null && currentanim != n)) skeleton.Play(n, l).Completed += complete;
    }

    /// <summary>Lets a loop follow when the running animation has played so many of its own seconds.</summary>
    public TrackEntry AddAniamtion(string n, float time) => skeleton.Queue(n, loop: true, time);

    public float getAnimationLength(string n) => skeleton.Duration(n);

    /// <summary>The number of its events that take a share of the damage.</summary>
    public int AnimationLength(string name) => skeleton.EventsOf(name).Count(e => CueOf(e) is not (Cue.Blood or Cue.FrontHit));

    public bool AnimationIsTransitioning() => skeleton.IsMixing;

    public bool IsUsingSkill() => currentanim == SkillAnimation;

    public bool HasSkillEvent(string eventName) => skeleton.EventsOf(SkillAnimation).Any(e => e.Name == eventName);

    public void WinEffect() => SetAniamtion(Victory, r: true, l: true);

    /// <summary>Takes another figure's shape, facing as before.</summary>
    /// <param name="skeletonType">What the path is: 0 a hero's figure number, 1 a monster's, 2 any figure's folder and file.</param>
    /// <param name="skin">For a hero, its stars.</param>
    /// <param name="addEvent">The new figure's events make it strike and fall.</param>
    public void ChangeSkeletonAnimation(int skeletonType, string path, string skin, bool addEvent, string animation)
    {
        string? address = skeletonType switch
        {
            0 => FigurePaths.Hero(int.Parse(path)),
            1 => FigurePaths.Monster(int.Parse(path)),
            2 => FigurePaths.Of(path),
            _ => null,
        };
        if (address == null || FigurePaths.FigureName(address) is not { } figure)
        {
            Log.Error("骨骼类型出错" + skeletonType);
            return;
        }
        Become(figure, addEvent, animation);
        if (skeletonType == 0) GameManager.ChangeHeroSkin(skeleton, int.Parse(skin), heroinfo.NeedChangeSkin());
        else if (skeleton.HasSkin(skin)) skeleton.SetSkin(skin);
    }

    public void RecoverSkeletonAnimation()
    {
        Become(ownFigure, addEvent: true, Idle);
        RefreshSkin();
    }

    /// <summary>The skin of its stars, unless it is a monster with a skin of its own.</summary>
    public void RefreshSkin()
    {
        if (heroinfo is MonsterInfo { skin: var own } && !own.StartsWith("lv") && skeleton.HasSkin(own)) skeleton.SetSkin(own);
        else GameManager.ChangeHeroSkin(skeleton, attribute.star, heroinfo.NeedChangeSkin());
    }

    void Become(string figure, bool addEvent, string animation)
    {
        skeleton.SetSkeleton(figure);
        if (addEvent) skeleton.Event += HandleEvent;
        skeleton.Play(animation, loop: true);
        skeleton.Advance(.1f);
    }

    /// <summary>Plays it once, then idles.</summary>
    /// <returns>The idling that follows.</returns>
    TrackEntry Perform(string animation, Action? complete = null)
    {
        SetAniamtion(animation, r: true, l: false, complete);
        return AddAniamtion(Idle, getAnimationLength(animation));
    }

    static Cue CueOf(AnimationEvent e) => e.Name switch
    {
        "idle" => Cue.Rest,
        "attack" or "attack1" => Cue.Hit,
        "attack2" or "attack2_1" or "attack2_2" or "attack3" or "attack4" => Cue.SkillHit,
        "attack2%" => Cue.FrontHit,
        "attack2#" or "attack3#" => Cue.LastSkillHit,
        "blood" => Cue.Blood,
        "dead" => Cue.Dead,
        "shake" => Cue.Shake,
        _ => Cue.Nothing,
    };

    /// <summary>How often the animation strikes; at least once.</summary>
    int BlowsOf(string animation)
    {
        var events = skeleton.EventsOf(animation);
        int blows = 0;
        for (int i = 0; i < events.Count; i++)
        {
            if (CueOf(events[i]) is Cue.Hit or Cue.SkillHit or Cue.LastSkillHit) blows++;
        }
        return Math.Max(blows, 1);
    }

    /// <summary>An event's text is the bone from which a projectile leaves, or the number of columns that a thrust reaches.</summary>
    void HandleEvent(TrackEntry entry, AnimationEvent e)
    {
        var cue = CueOf(e);
        if (cue is Cue.SkillHit or Cue.FrontHit or Cue.LastSkillHit) CheckIngoreTimeScale();
        switch (cue)
        {
            case Cue.Rest:
                readytouseskill = false;
                targetlist = [];
                break;
            case Cue.Hit:
                AttackEvent(isskill: false, isatt: true, e.Text);
                StrikeAgainIfDue();
                break;
            case Cue.SkillHit when attribute.callMonsterCount >= 1:
                ThreeStarCallMonster();
                if (CallingTalent is { } talent) Announce(talent.name);
                break;
            case Cue.SkillHit:
                UseSkillEffect();
                AttackEvent(isskill: true, isatt: false, e.Text);
                break;
            case Cue.FrontHit:
                UseSkillEffect();
                AttackEventFront(int.Parse(e.Text));
                break;
            case Cue.LastSkillHit:
                UseSkillEffect();
                AttackEvent(isskill: false, isatt: false, e.Text);
                if (target is not { HasHp: true }) SetAniamtion(Idle, r: true, l: true);
                break;
            case Cue.Blood when suckBloodValue > 0:
                SuckBlood(suckBloodValue);
                suckBloodValue = 0;
                break;
            case Cue.Dead:
                DeadEvent(false);
                break;
            case Cue.Shake when field.IsCurrentOrMirror():
                Camera.Main.Shake(new());
                break;
        }
    }
}
