/*
 * Lists the cards of the viewed player and rebuilds that list whole at each refresh. Opened on
 * one's own field during preparation, it also puts the battle into card choosing and clears space
 * on the battle panel; Closed takes that back. In a test battle Init also fills a catalogue, whose
 * entries go through Add into the player's bag, after which ShowNewBag redraws what depends on it.
 */
namespace Lampshore.Game;

/// <summary>The magic cards that the participant on the screen holds. In a test battle any card can be added here.</summary>
public sealed class EquipListPanel() : ScreenPanel<EquipListPanel>("battle", "EquipListPanel")
{
    const int CatalogueColumns = 4;

    /// <summary>The battle's own displays have made room for it.</summary>
    bool hasMadeRoom;

    /// <summary>
    /// True only while the player's own field is on the screen and its round has not gone past
    /// READY.
    /// </summary>
    static bool IsPreparing => BattleField.current == BattleField.mine && BattleManager.Mine.progress <= RoundProgress.READY;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var back = Bind("BackBtn", Close);
        SetFocusRow(back).backBtn = back;
        // In a test battle clicks are needed for the catalogue, so only elsewhere does a click
        // anywhere close the panel.
        if (BattleManager.GetInstance().battletype == BattleType.BattleTest) FillCatalogue(back);
        else BackByClick = BackByClick.Anywhere;
    }

    /// <param name="isChallenge">Shows the cards of the adventure run.</param>
    /// <param name="compel">The match closes it, and does not wait for it to fade.</param>
    public void Open(bool open, bool isChallenge, bool compel)
    {
        if (open)
        {
            Show(true);
            if (IsPreparing) MakeRoom(true);
            RefreshCurrent(isChallenge);
        }
        else if (compel)
        {
            CloseAtOnce();
        }
        else
        {
            Close();
        }
    }

    public void RefreshCurrent(bool isChallenge)
    {
        var held = BattleManager.Viewed.player.equipBagList;
        var values = isChallenge ? MagicCardSelectType.Challenge : MagicCardSelectType.Rank;
        var list = gcom.List("cardlist");
        list.DestroyChildren();
        foreach (var entry in held)
        {
            // An id that the table doesn't know is passed over without leaving an empty place.
            if (Data.GetMagicCard(entry.id) is { } card) _ = new MagicCardItem(list.AddItem(), card, values, entry.IsBoss());
        }
    }

    protected override void Closed()
    {
        // Only what Open has really changed is undone; a panel opened over a running fight or
        // another's field made no room.
        if (hasMadeRoom) MakeRoom(false);
    }

    void MakeRoom(bool made)
    {
        hasMadeRoom = made;
        // The fight may have begun, or the view moved to another field, while the panel was open.
        // Then card choosing is not quit here, but the battle panel still gets its layout back.
        if (made) BattleManager.Mine.EnterChooseCard(refreshgrid: false);
        else if (IsPreparing) BattleManager.Mine.QuitChooseCard();

        BattlePanel.Existing.ChangeUnderBtnsState(made, act: null);
        BattlePanel.Existing.MakeRoom(made);
    }

    void FillCatalogue(UiObject back)
    {
        GetController("c1").Page = "test";
        var list = gcom.List("n120");
        foreach (var card in Data.magicCardList)
        {
            var entry = new EquipDetailItem(list.AddItem());
            entry.Renderer(card, MagicCardSelectType.Rank);
            entry.button.SetClick(() => Add(card));
        }
        // The back button fills the whole first row, so it lies above each of the four columns and
        // the cards start in the second row.
        SetFocusGrid(CatalogueColumns, [.. Enumerable.Repeat(back, CatalogueColumns), .. list.Items]);
    }

    void Add(MagicCard card)
    {
        var player = BattleManager.Mine.player;
        // With a full bag the card is not taken. The player is asked about emptying the bag, and
        // has to pick the card again afterwards.
        if (player.equipBagList.Count >= Player.BagSize)
        {
            Ui.AddNoticePanel("是否清空装备?", showno: true, EmptyBag);
            return;
        }
        player.TakeMagicCard(card.id);
        ShowNewBag();
    }

    static void EmptyBag()
    {
        var field = BattleManager.Mine;
        field.player.SetEquipList([]);
        // The attributes are worked out again after the list is emptied, so that they no longer
        // count the cards that are gone.
        field.RefreshAllHeroAttributeAdd();
        field.player.RefreshPlayerAttribute();
        ShowNewBag();
    }

    static void ShowNewBag()
    {
        // The panel may have been closed before the notice was answered, and then there is no list
        // to redraw.
        Current?.RefreshCurrent(isChallenge: false);
        BattlePanel.Existing.RefreshEquipButtonState(BattleManager.Viewed, forceNotGrayed: false);
        BattleManager.Mine.RefreshRating(isSelf: true, reset: true, ani: true);
    }
}
