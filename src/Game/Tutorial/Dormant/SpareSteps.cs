/*
 * Builds single lesson steps, grouped by the screen they light, for a lesson to place in its
 * Steps. Each property makes a new step at each read, so a caller may change one without touching
 * another. Targets are lambdas that look the screen up when they run and give null while it is
 * closed. A Spot only lights its target, while most Press steps also carry a Then that does what
 * the button leads to.
 */
using static Lampshore.Game.BattleSights;

namespace Lampshore.Game;

/// <summary>Ready-made steps that stand in no table at present. Each needs its screen open.</summary>
public static class SpareSteps
{
    /// <summary>
    /// RedSlot and BlueSlot are indexes into runelist. ShownHero serves both the detail step and
    /// GiveCopies, so a change moves the two together.
    /// </summary>
    const int ShownHero = 102, SoldCopies = 20, ChosenHero = 311, RedSlot = 0, BlueSlot = 1;
    const float PauseSeconds = .8f, Snug = 1.05f;

    public static Do WaitContinue => new() { Delay = PauseSeconds };

    // The hub, the heroes and the shop.
    public static Press GiftHoleText => new(() => MainMenu.Current?.ButtonOf(MainMenu.Entries.GiftCode));

    public static Press BattleHeroHoleText => new(() => MainMenu.Current?.ButtonOf(MainMenu.Entries.Cards))
    { Then = () => CardMenuPanel.GetInstance().Open() };

    /// <summary>
    /// The target is the last card with the id of ShownHero, or null if the list has none. Then
    /// opens the detail by id, so it does not depend on that card having been found.
    /// </summary>
    public static Press BattleHerodetialHoleText => new(() => AllCardPanel.Current?.cards.FindLast(card => card.id == ShownHero)?.gcom)
    {
        Before = () => AllCardPanel.Current?.pagonclick(1),
        Then = () => CardDetailPanel.GetInstance().Open(ShownHero, isguide: true),
    };

    public static Spot BattleUpNumberHoleText => On(() => CardDetailPanel.Current, "heroProgress");

    public static Spot NewCardHoleText => new(() => CardChoosePanel.Current?.itemlist.FindLast(card => card.id == ChosenHero)?.gcom);

    /// <summary>
    /// The null check covers a closed shop only: fixedItemList must already hold an item when the
    /// target is looked up.
    /// </summary>
    public static Press BattleChooseCardHoleText => new(() => ShopPanel.Current?.fixedItemList[0]) { Then = GiveCopies };

    // The ranked lobby and the battle.
    public static Spot RulerHoleText => On(() => BattleReadyPanel.Current, "RankNoteBtn");
    public static Spot RankHoleText => On(() => BattleReadyPanel.Current, "rankInfo");
    public static Spot teamHoleText => On(() => BattleReadyPanel.Current, "startMatchBtn");
    public static Spot confirmBtnHoleText => new(() => Panel?.readybtn);
    public static Spot DirectionHoleText => new(() => Menu?.up) { Before = LightMenu };

    // The activities and the master tasks.
    public static Spot HoleleftText => On(() => ActivityPanel.Current, "listbutton");
    public static Spot HolerightText => On(() => ActivityPanel.Current?.Page, "booth");
    public static Spot AllHoleText => On(() => MasterNoticePanel.Current, "letter");
    public static Spot MasterHoleText => On(() => MasterNoticePanel.Current, "content");
    public static Spot RewardHoleText => On(() => TaskTestPanel.Current, "rewards");
    public static Spot GetHoleText => new(() => TaskTestPanel.Current?.taskbtn);

    // The runes.
    public static Press RuneHoleText => new(() => RuneMenuPanel.Current?.RuneDrawBtn)
    { Then = () => RuneDrawPanel.GetInstance().Show(true) };

    /// <summary>
    /// Index 0 of RuneBtnList goes with the 1 handed to Open.
    /// </summary>
    public static Press AllRuneHoleText => new(() => RuneMenuPanel.Current?.RuneBtnList[0])
    { Then = () => RuneGroupPanel.GetInstance().Open(1, ismainopen: true) };

    public static Press CoinHoleText => new(() => RuneDrawPanel.Current?.CoinBtn1)
    { HandOver = HandOver.ToPlayer, Then = () => RuneDrawPanel.Existing.RuneDrawCoin(1, guide: true) };

    public static Press NewCoinHoleText => new(() => RuneDrawPanel.Current?.NewCoinBtn1)
    { HandOver = HandOver.ToPlayer, Then = () => RuneDrawPanel.Existing.RuneDrawNewCoin(1, guide: true) };

    public static Press RuneGridHoleText => RuneSlot(ColorRune.red, RedSlot);
    public static Press RuneGridOtherHoleText => RuneSlot(ColorRune.blue, BlueSlot);
    /// <summary>
    /// The first rune is looked up afresh for the light and again for the click, and an empty list
    /// makes the click do nothing.
    /// </summary>
    public static Press ChooseRuneHoleText => new(() => FirstRune) { Then = () => FirstRune?.Click() };
    public static Spot RightHoleText => On(() => RuneGroupPanel.Current, "n151");

    static UiObject? FirstRune => RunePanel.Current?.alllist.FirstOrDefault()?.gcom;

    /// <summary>
    /// Takes the screen as a function, not a value, so that it is found when the light is placed
    /// and not when the step is built.
    /// </summary>
    static Spot On(Func<GPanelBase?> screen, string child) => new(() => screen()?.gcom.Child(child), Snug);

    /// <summary>
    /// The same slot number picks the lit button and is handed to RunePanel, so light and choice
    /// cannot drift apart.
    /// </summary>
    static Press RuneSlot(ColorRune colour, int slot) => new(() => RuneGroupPanel.Current?.runelist[slot].gcom)
    { Then = () => RunePanel.GetInstance().Open(colour, slot) };

    static void GiveCopies()
    {
        // The shop closes before the reward opens. No price is taken here: the 20 copies are
        // simply handed to the reward panel.
        ShopPanel.Current?.CloseAtOnce();
        RewardCardPanel.GetInstance().Open([new(RewardType.Card, ShownHero, SoldCopies)]);
    }
}
