using Lampshore.Engine.Figures;
using SkiaSharp;

namespace Lampshore.Game;

// The cut-in: the game stands still, and a skill is cast alone before a grey board.
public sealed partial class BattleField
{
    const float CutInSeconds = .5f;

    /// <summary>The image that grows out of a caster: its seconds, its size from first to last, and its opacity likewise.</summary>
    const float AfterImageSeconds = .6f, AfterImageStart = .8f, AfterImageEnd = 1.6f,
        AfterImageOpacity = .94f, AfterImageLastOpacity = .29f;

    /// <summary>This hero's image shows the start of its victory pose rather than the middle.</summary>
    const int EarlyPoseHero = 501;

    /// <summary>A caster has not come to its blow yet. Seen or not, the cast leaves the others' swings at their plain speed.</summary>
    bool isCuttingIn;

    /// <summary>The wait before the caster goes on.</summary>
    Sequence? cutIn;

    /// <summary>Each field has its own, so that none ends another's pause.</summary>
    string CutInReason => $"skill on field {posid}";

    public void UseSkill(Hero hero) => BeginCutIn(hero, () =>
    {
        hero.SetIngoreTimeScale();
        if (hero.heroinfo.skillsound != Hero.None) AudioManager.GetInstance().PlaySound("skill/" + hero.heroinfo.skillsound);
    });

    public void UseSkill(ChessPlayer cp) => BeginCutIn(null, cp.SetIngoreTimeScale);

    public void SkillOver()
    {
        if (!isCuttingIn) return;
        isCuttingIn = false;
        cutIn?.Stop();
        TimeScale.Resume(CutInReason);
        foreach (var unit in AllUnits()) unit.ToGray(InColour);
        Match.BGToDark(false);
    }

    /// <summary>A growing, fading image of the caster in its victory pose.</summary>
    public void SkillHeroCopy(Hero h)
    {
        var image = h.skeleton.Copy(Owner);
        image.Play("victory").MixTime = 0;
        image.Advance(h.BaseHeroId == EarlyPoseHero ? 0 : image.Duration("victory") / 2);
        image.Speed = 0;
        image.HasShadow = false;
        image.TakesAnyLook = true;
        image.SortingOrder = h.skeleton.SortingOrder - 1;
        image.Owner.Position = h.skeleton.Owner.Position;

        void Grow(float share)
        {
            image.Owner.LocalScale = new(float.Lerp(AfterImageStart, AfterImageEnd, share) * BoardLayout.UnitScale);
            image.Tint = Tint.None with { Color = new SKColorF(1, 1, 1, float.Lerp(AfterImageOpacity, AfterImageLastOpacity, share)) };
        }
        Grow(0);
        Tween.To(0, 1, AfterImageSeconds, Grow).On(image.Owner).InRealTime().OnComplete(image.Owner.Destroy);
    }

    /// <summary>The cells that a returning projectile passes: to the end of the row that the thrower faces, and all the way back.</summary>
    public Queue<Grid> GetLineReturnGrids(Grid grid, bool flipX)
    {
        var row = UpHeroGrids.FindAll(cell => cell.yindex == grid.yindex && !cell.hidden);
        if (flipX) row.Reverse();
        return new([.. row.Skip(row.IndexOf(grid) + 1), .. Enumerable.Reverse(row).Skip(1)]);
    }

    /// <summary>The first of that hero's summons that still lives.</summary>
    public Hero? GetFirstSummon(Hero filterHero) =>
        ListOf(filterHero.teamtype, filterHero).Find(summon => summon.parent == filterHero && !summon.HasDead(true, true));

    /// <summary>The game does not stand still for what nobody sees: there the caster hurries.</summary>
    void BeginCutIn(Hero? caster, Action goOn)
    {
        isCuttingIn = true;
        if (!IsCurrentOrMirror()) return;
        TimeScale.Pause(CutInReason);
        foreach (var unit in AllUnits().Where(unit => unit != caster)) unit.ToGray(DeepGrey);
        Match.BGToDark(true);
        cutIn?.Stop();
        cutIn = After(Wait.RealSeconds(CutInSeconds), goOn);
    }

    void EndPauses()
    {
        TimeScale.Resume(CutInReason);
        TimeScale.Resume(HelpReason);
    }
}
