using System.Numerics;
using static Lampshore.Game.AttributeAddValueType;

namespace Lampshore.Game;

// What flies: orbs to heroes, magic cards to the bag, and their icons onto the units that they work on.
public sealed partial class BattlePanel
{
    const float PlateLift = 70;
    const float IconScale = .7f, IconLow = 80, IconHigh = 50, IconSeconds = .45f, IconFadeSeconds = .2f;

    /// <summary>A hero's middle in the screen's pixels, on the bench or on the board.</summary>
    public Vector2 PointOf(Hero hero) =>
        GetReadyHeroGrid(hero)?.HeroCenter ?? Camera.Main.WorldToScreen(hero.heroBone.GetCenterPosition());

    public void ShowEnergy(HeroEnergy orb)
    {
        var light = CardLight.Show(IsOfferOpen ? BattleChooseCardPanel.Existing.gcom : gcom, orb.Position, orb.Quality);
        light.Add<MonoComponent>().OnLateUpdate = () =>
        {
            if (orb.IsOver) light.Destroy();
            else light.XY = orb.Position;
        };
    }

    public void ShowStarUp(Hero hero)
    {
        GetReadyHeroGrid(hero)?.PlayUpStar();
        const string Gain = "技能效果<img src='ui://Lib/card_cha_arrow_up' width='70%' height='70%'/>";
        InitAttribteChange(Gain, up: true, PointOf(hero), isskill: false);
    }

    /// <summary>The plate stays over the box until that is picked up, or another field is shown.</summary>
    public void ShowEquipNameLabel(Drop drop)
    {
        var plate = Numbers.AddChild(UiPackages.Create("battle", "EquipNameLabel"));
        plate.Title = drop.equipName;
        plate.Controller("quality").Index = (int)drop.equipQuality - 1;
        battleWordLabelList.Add(plate);
        plate.Add<MonoComponent>().OnLateUpdate = Follow;
        Follow();

        void Follow()
        {
            if (drop.Exists() && plate.Visible)
            {
                plate.Center = gcom.FromWorld(drop.Owner.Position) - new Vector2(0, PlateLift);
                return;
            }
            battleWordLabelList.Remove(plate);
            plate.Destroy();
        }
    }

    /// <param name="taken">The bag had room for the box's card.</param>
    public void EquipPickUpEffect(Drop drop, bool taken)
    {
        var start = gcom.FromWorld(drop.Owner.Position);
        FlyInto(equipbtn, start, drop.equipQuality, taken, () => RefreshEquipButtonState(Viewed, forceNotGrayed: false), onComplete: null);
    }

    /// <summary>A light flies into a button, which bounces.</summary>
    /// <param name="defaultButton">None for that of the bag.</param>
    public void EquipPickUpEffect(Vector2 position, Quality quality, Action arrived, Action onComplete, UiObject? defaultButton = null) =>
        FlyInto(defaultButton ?? equipbtn, position, quality, celebrates: true, arrived, onComplete);

    public void EquipPickUpEffect(Vector2 position, Vector2 targetPosition, Quality equipQuality, Action? onComplete) =>
        CardLight.Fly(gcom, position, targetPosition, equipQuality, onComplete);

    /// <summary>Card after card, from that one on, for as long as the player's own field is shown.</summary>
    public void AddMagicCardIconEffect(List<EquipInfoVo> magicCards, int index)
    {
        if (index >= magicCards.Count || BattleField.current != Mine) return;
        List<Hero> targets = [];
        if (Data.GetMagicCard(magicCards[index].id) is { } card && HasIcons(card))
        {
            bool weakens = Weakens((AttributeAddValueType)card.addType);
            targets = GetMagicCardTargetList(card, weakens ? Mine.rivalherolist : Mine.myherolist);
            foreach (var unit in targets) FlashIcon(card, unit, weakens);
        }

        if (targets.Count == 0) AddMagicCardIconEffect(magicCards, index + 1);
        else mono.RunDelayedReal(IconSeconds + IconFadeSeconds, () => AddMagicCardIconEffect(magicCards, index + 1));
    }

    public static List<Hero> GetMagicCardTargetList(MagicCard magicCard, List<Hero> allList) =>
        allList.FindAll(unit => magicCard.Reaches(unit.heroinfo, unit.GetAttRange()) == true);

    static bool Weakens(AttributeAddValueType kind) =>
        kind is REDUCEDEF or REDUCEATT or REDUCEATTSPEED or DEFENCEREDUCEVALUE or ATTACKREDUCEVALUE;

    /// <summary>Not what is spent at once, nor what works on the participant and not on its units.</summary>
    static bool HasIcons(MagicCard card) =>
        card is { useType: not MagicCardUseType.Immediately } && (AttributeAddValueType)card.addType is >= ADDHP and <= SHIELDADDPER
            and not (MORECOINPERROUND or EQUIPPROB or CHESSPLAYERPOWERUP or (>= LASTDEADHEROREVIVE and <= RIVALHERODEADREPLYHP)
                or (>= ROUNDLOSEGAINCOIN and <= ROUNDWINREVIEWPLAYERHP) or (>= ADDCHESSPLAYERMAXHP and <= CHALLENGEDEADADDCOIN));

    void FlashIcon(MagicCard card, Hero unit, bool down)
    {
        var icon = Numbers.AddChild(UiPackages.Create("Lib", "MagicCardIconItem"));
        icon.Icon = card.GetIcon();
        icon.Controller("type").IsOn = down;
        icon.SetScale(IconScale);
        int life = unit.Life;
        Place(down ? IconHigh : IconLow);
        icon.TweenNumber(down ? IconHigh : IconLow, down ? IconLow : IconHigh, IconSeconds, Place);
        icon.TweenAlpha(0, IconFadeSeconds).Delayed(IconSeconds).OnComplete(icon.Destroy);

        void Place(float belowBar)
        {
            if (unit.Exists() && unit.Life == life) icon.Center = gcom.FromWorld(unit.heroBone.GetHpPosition()) + new Vector2(0, belowBar);
        }
    }

    void FlyInto(UiObject button, Vector2 start, Quality quality, bool celebrates, Action arrived, Action? onComplete)
    {
        // In a fight the bar is empty: the light then goes to where the buttons will be.
        var target = button.ActiveInScene ? button.RootCenter : gcom.Child("bagPlace").RootCenter;
        CardLight.Fly(gcom, start, target, quality, () =>
        {
            if (celebrates) Audio.PlaySound("battle/SFX_COMMON_LEVELUP");
            arrived();
            CardLight.Bounce(button, onComplete);
        });
    }
}
