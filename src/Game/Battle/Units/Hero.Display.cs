using System.Collections;
using System.Numerics;
using Lampshore.Engine.Effects;

namespace Lampshore.Game;

// What is shown and heard around the figure: bars, words, numbers, auras and effects. None of it changes the fight.
public partial class Hero
{
    /// <summary>How far each further name stands above the one before.</summary>
    const float NameLineHeight = .25f;

    const float SameMarkPause = .5f, SameMarkHold = .1f;

    /// <summary>The aura of the adventure's enemy heroes; and the one that tells whether its buffs strengthen or weaken it.</summary>
    Effect? evilFx, buffAura;

    string? buffAuraName;
    Sequence? sameMarkSequence;

    public void Hide(bool hide)
    {
        skeleton.Owner.Active = !hide;
        status.Show(!hide);
    }

    /// <summary>It hops now and then, because a card on offer is of its kind.</summary>
    public void StartSameMark()
    {
        sameMarkSequence?.Stop();
        sameMarkSequence = StartSequence(HopNowAndThen());
    }

    public void StopSameMark()
    {
        sameMarkSequence?.Stop();
        if (fall == Fall.Standing) skeleton.Play(Idle, loop: true);
    }

    IEnumerator HopNowAndThen()
    {
        while (true)
        {
            yield return Wait.RealSeconds(SameMarkPause);
            while (BattleScreen.Current.HoldsSameHeroMarks) yield return Wait.NextFrame;
            if (field.progress > RoundProgress.READY) yield break; // a hop would cut a blow short, or the fall that ends the fight
            float hop = getAnimationLength(Jumping);
            skeleton.Play(Jumping);
            AddAniamtion(Idle, hop + SameMarkHold);
            yield return Wait.RealSeconds(hop + SameMarkPause);
        }
    }

    void RefreshBars()
    {
        RefreshHpBar();
        RefreshSpBar();
    }

    void RefreshHpBar() => status.RefreshHp(attribute.GetHpPercent());

    void RefreshSpBar(bool animated = false) => status.RefreshSp(attribute.GetSpPercent(), animated);

    void ShowNumber(int amount, DamageType type, bool hasCrit = false, bool rebound = false, bool percenthit = false)
    {
        if (field.IsCurrentOrMine()) BattleScreen.Current.InitDamage(amount, this, type, hasCrit, rebound, percenthit);
    }

    /// <summary>A word about what has happened to it.</summary>
    void Say(string word, bool isskill = false)
    {
        if (field.IsCurrentOrMine()) BattleScreen.Current.InitAttribteChange(word, up: true, heroBone.GetCenterPosition(), field, isskill);
    }

    /// <summary>The name of a star skill or a talent, above so many others.</summary>
    void Announce(string name, int line = 0)
    {
        if (field.IsCurrentOrMine()) ShowName(name, heroBone.GetCenterPosition() + line * NameLineHeight * Vector3.UnitY);
    }

    void AnnounceSkill()
    {
        if (currentskill != null) ShowName(currentskill.name, heroBone.GetHpPosition());
    }

    void ShowName(string name, Vector3 position) =>
        BattleScreen.Current.InitAttribteChange(name, up: teamtype == TeamType.SELF, position, field, isskill: true);

    /// <summary>None on a field that nobody looks at.</summary>
    /// <param name="above">How far in front of the figure it is drawn.</param>
    Effect? PlayEffect(string name, Vector3 position, int above = 1) =>
        field.IsCurrentOrMirror() ? BattleManager.InitFx(name, position, skeleton.SortingOrder + above) : null;

    /// <summary>The effect moves with the unit from now on.</summary>
    void Carry(Effect? effect) => effect?.Owner.Add<FollowBone>().Init(this, effect.Owner.Position - heroBone.GetRootPosition());

    static void PlaySound(string name) => AudioManager.GetInstance().PlaySound(name);

    void PlayVoice() => AudioManager.GetInstance().PlaySound("hero/" + heroinfo.sound, stopcurrent: true);

    Effect? MakeAura(string name) => BattleManager.InitFx(name, Position, skeleton.SortingOrder + 1);

    /// <summary>For heroes that have no other aura.</summary>
    void ShowBuffAura(int strengthening, int weakening)
    {
        string? name = strengthening + weakening == 0 || !isHero || evilFx != null || !field.IsCurrentOrMirror() ? null
            : strengthening >= weakening ? "abup"
            : "abdown";
        if (name == buffAuraName) return;
        buffAura?.Owner.Destroy();
        buffAuraName = name;
        buffAura = name == null ? null : MakeAura(name);
    }

    void MoveAuras()
    {
        if (evilFx.Exists())
        {
            evilFx.Owner.Position = heroBone.GetRootPosition();
            evilFx.SortingOrder = skeleton.SortingOrder + 1;
        }
        if (buffAura.Exists())
        {
            buffAura.Owner.Position = heroBone.GetCenterPosition();
            buffAura.SortingOrder = skeleton.SortingOrder + 1;
        }
    }

    void DestroyAuras()
    {
        evilFx?.Owner.Destroy();
        buffAura?.Owner.Destroy();
        evilFx = null;
        buffAura = null;
        buffAuraName = null;
    }
}
