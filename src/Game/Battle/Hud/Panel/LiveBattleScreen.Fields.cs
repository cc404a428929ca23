/*
 * Carries what happens to fields and units over to the BattlePanel. The panel shows one field at a
 * time, so calls that concern the round note, coins, bench slots and hero count pass through
 * IsShown first and are dropped for a field that is not current. Others go straight on, either
 * because the panel holds something for other fields too or because they name no field. A few
 * adapt their arguments on the way, such as slot numbers or positions in the world.
 */
using System.Numerics;

namespace Lampshore.Game;

// What the fields and their units show.
public sealed partial class LiveBattleScreen
{
    /// <summary>
    /// The order matters: open windows and the words over the old field's board go before the panel
    /// is refreshed for the new one, and the arrow is settled last, on the refreshed state. On the
    /// first field there is no preparation to close.
    /// </summary>
    public override void ChangeField(BattleField field, bool first, bool showTipArrow)
    {
        if (!first) ClosePreparation();
        CloseBag();
        Panel.ClearBattleWordLabels();
        Panel.ChangeFieldRefresh(field, first);
        if (showTipArrow) Panel.RefreshTipArrowState();
        else Panel.HideTipArrow();
    }

    /// <summary>
    /// The buttons are set for the field being viewed, whichever field is passed in.
    /// </summary>
    public override void ChangeFieldBtns(BattleField field) => Panel.ChangeFieldBtns(BattleManager.Viewed);

    /// <summary>
    /// Not filtered by IsShown, because the list at the side has entries for fields that are not on
    /// the screen. An entry that is not found is passed over.
    /// </summary>
    public override void RefreshFieldStatus(BattleField field)
    {
        Panel.RefreshFieldStatus(field);
        Panel.RefreshCorner(); // who has no health left has no field to go back to
        LookOtherPanel.Current?.RefreshFieldStatus(field);
    }

    public override void RefreshRoundNote(BattleField field)
    {
        if (IsShown(field)) Panel.RefreshRoundNote(field);
    }

    public override void RefreshCoin(BattleField field, int change)
    {
        if (IsShown(field)) Panel.RefreshCoin(field, change);
    }

    public override void RefreshReadyHero(BattleField field, int slot)
    {
        if (IsShown(field)) Panel.RefreshReadyHero(field, slot);
    }

    public override void RefreshHeroCount(BattleField field)
    {
        if (IsShown(field)) Panel.RefreshHeroCount(field);
    }

    /// <summary>
    /// A single fight passes an empty streak, whatever the caller gives.
    /// </summary>
    public override void RefreshSerial(string streak) => Panel.RefreshSerial(Match.IsSingleFight ? "" : streak);

    /// <summary>
    /// The duration is not passed on; the panel gets only the side and the rating.
    /// </summary>
    public override void RefreshRatingText(bool isSelf, int rating, float seconds) => Panel.RefreshRatingText(isSelf, rating);

    public override void HideStatusList(bool hide) => Panel.HideStatusList(hide);

    public override void HideReadyList(bool hide) => Panel.HideReadyList(hide);

    public override void ShowBattleTopInfo() => Panel.ShowBattleTopInfo();

    public override void HideBattleTopInfo() => Panel.HideBattleTopInfo();

    public override void EnableTeamButtons() => Panel.EnableTeamButtons();

    public override void ChooseReadyBtn() => Panel.ChooseReadyBtn();

    public override void FocusBenchSlot(int slot) => Panel.FocusBenchSlot(slot);

    public override void ShowHeroDetial(Hero? hero) => Panel.ShowHeroDetial(hero);

    public override void AddMagicCardIconEffect(BattleField field) => Panel.AddMagicCardIconEffect(field.GetAllEquip(), 0);

    public override void StartPK() => Panel.StartPK();

    public override void ShowTip(string tip) => Panel.ShowTip(tip);

    /// <summary>
    /// Ends the round on the screen for the shown field only. The chooser of participants is closed
    /// first, then note and equipment button are refreshed, and a player who was watching someone
    /// else is taken back to the own field. A player without health stays where the view is, since
    /// LookAt is then skipped.
    /// </summary>
    public override void ShowRoundEnd(BattleField field)
    {
        if (!IsShown(field)) return;
        LookOtherPanel.Current?.CloseAtOnce();
        Panel.RefreshRoundNote(field);
        Panel.RefreshEquipButtonState(field, forceNotGrayed: false);
        if (field != BattleField.mine && BattleManager.Mine.hp > 0) Panel.LookAt(BattleManager.Mine); // here nothing more happens
    }

    /// <summary>
    /// Index 0 puts the status before the panel's other children, and the caller gets the object to
    /// keep it up to date.
    /// </summary>
    public override ChessPlayerStatusUI CreateCommanderStatus(ChessPlayer commander)
    {
        var status = new CommanderStatus(commander);
        status.Init(Panel.gcom.AddChild(UiPackages.Create("Lib", "chessplayerhp"), index: 0));
        return status;
    }

    public override StatusBar AddHeroStatusUi(Hero unit) => Panel.AddHeroStatusUi(unit);

    public override void InitDamage(int amount, Hero unit, DamageType type, bool hasCrit, bool rebound, bool percenthit) =>
        Panel.InitDamage(amount, unit, type, hasCrit, rebound, percenthit);

    public override void InitSp(int sp, Vector3 position, BattleField field) => Panel.InitSp(sp, position, field);

    public override void InitChessDamage(int damage, Vector3 position, BattleField field, Action done) =>
        Panel.InitChessDamage(damage, position, field, done);

    public override void InitAttribteChange(string text, bool up, Vector3 position, BattleField field, bool isskill) =>
        Panel.InitAttribteChange(text, up, position, field, isskill);

    /// <summary>
    /// Slots count from 1 and readyherolist from 0, so slot 1 is cell 0; a slot of 0 would be out
    /// of range. The cell plays its sale, and the text appears at the centre of its hero.
    /// </summary>
    public override void InitAttribteCoinReward(string text, int slot)
    {
        var cell = Panel.readyherolist[slot - 1];
        cell.PlaySold();
        Panel.InitAttribteCoinReward(text, cell.HeroCenter);
    }

    /// <summary>
    /// The panel's method works in screen coordinates, so a position in the world is converted
    /// here, while the overload for slots hands over the cell's own point.
    /// </summary>
    public override void InitAttribteCoinReward(string text, Vector3 position) =>
        Panel.InitAttribteCoinReward(text, Camera.Main.WorldToScreen(position));

    /// <summary>
    /// Direction, duration and callback keep their defaults: the line runs from right to left in
    /// twelve seconds, and nobody is told when it ends or is dropped.
    /// </summary>
    public override void ShowBulletTip(string message, HeroInfo? hero, int star) => Panel.ShowBulletTip(message, hero, star);

    public override void OpenSkillGuide(Hero unit, Action done)
    {
        Panel.StopChangeFieldTrans(); // the lesson points at the hero, so he has to stay in sight
        SkillGuide.GetInstance().Open(unit, done);
    }

    public override void ShowEnergy(HeroEnergy orb) => Panel.ShowEnergy(orb);

    /// <summary>
    /// The panel finds the point from the hero alone; onBoard is not used, and ShowStarUp below
    /// does likewise.
    /// </summary>
    public override Vector2 PointOf(Hero hero, bool onBoard) => Panel.PointOf(hero);

    public override void ShowStarUp(Hero hero, bool onBoard) => Panel.ShowStarUp(hero);

    public override void ShowEquipNameLabel(Drop drop) => Panel.ShowEquipNameLabel(drop);

    public override void EquipPickUpEffect(Drop drop, bool taken) => Panel.EquipPickUpEffect(drop, taken);

    static bool IsShown(BattleField field) => field == BattleField.current;
}
