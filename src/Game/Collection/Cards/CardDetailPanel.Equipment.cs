/*
 * Runs the equipment slots, the comparison with the next form and the one button that composes
 * missing pieces or leads to the advance. BindEquipment must come before the first Refresh, which
 * draws into the cards, slots and radar map made there. Focus on a slot previews its piece, and a
 * press composes it or shows where to get it. Changes to the save go through CardGrowth, and the
 * page is then redrawn from the save.
 */
namespace Lampshore.Game;

// The four slots around the hero, and the advance that they lead to.
public sealed partial class CardDetailPanel
{
    const int Slots = 4;

    List<HeroEquipItem> heroEquipItems;
    CardItem beforeUpHeroCard, afterUpHeroCard;
    AttributeRadarMap afterAttributeRadarMap;

    UiComponent upBtn => gcom.Button("UpBtn");

    /// <summary>
    /// The list holds null for an empty slot.
    /// </summary>
    bool IsFullyEquipped => !cardsave.GetHeroEquips().Contains(null);

    /// <summary>
    /// True only if the materials suffice for all missing pieces together; a single slot may be
    /// ready while this is false.
    /// </summary>
    bool CanComposeAll => HasHero() && !IsFullyEquipped && CardGrowth.CanCompose(CardGrowth.MissingPieces(cardsave));

    public void RefreshEquipItems()
    {
        heroEquipItems.ForEach(slot => slot.RefreshState(cardsave));
        RefreshUpBtnState();
    }

    /// <summary>The card has its new form in the save: the show follows, and then the page.</summary>
    public void HeroAdvancedSuccess(AdvancePlan plan) => CardUpAnimationPanel.GetInstance().Open(plan.Before, plan.After, () =>
    {
        RefreshDecks();
        OfferTreasure();
    });

    void BindEquipment()
    {
        beforeUpHeroCard = CardItem.On(gcom.Component("BeforeUpHeroCard"));
        afterUpHeroCard = CardItem.On(gcom.Component("AfterUpHeroCard"));
        beforeUpHeroCard.gcom.ClearClicks();
        afterUpHeroCard.gcom.ClearClicks();
        afterAttributeRadarMap = new(gcom.Component("AfterAttributeRadarMap"));

        heroEquipItems = HeroEquipItem.AllOn(gcom);
        foreach (var slot in heroEquipItems)
        {
            slot.button.SetClick(() => PressSlot(slot));
            slot.TvBtnG.Preview(() => RefreshSelectEquipItem(slot));
            slot.TvBtnG.tvchoosefalse = () => RefreshSelectEquipItem(null);
        }
        var advance = UIManager.AddTvBtnG(Bind("UpBtn", HeroAdvancedEvent));
        advance.Preview(() => CompareForms(true));
        advance.tvchoosefalse = () => CompareForms(false);
    }

    void RefreshUpInfo()
    {
        var next = heroInfo.GetAdvancedHeroInfo();
        // On means that there is no next form; the second card is then left undrawn and the radar
        // map gets no second shape.
        GetController("CanUpState").IsOn = next == null;
        ShowCard(beforeUpHeroCard, heroInfo);
        if (next != null) ShowCard(afterUpHeroCard, next);
        afterAttributeRadarMap.SetAttribute(heroInfo.propertylist, next?.propertylist);

        static void ShowCard(CardItem card, HeroInfo form)
        {
            card.Refush(form, noshow: true, showHavent: false, level: 1, showProgress: false);
            card.GetController("c6").Page = "shown";
        }
    }

    void CompareForms(bool compare)
    {
        GetController("UpBtnState").IsOn = compare && heroInfo.GetAdvancedHeroInfo() != null;
        if (compare) afterAttributeRadarMap.ShowSecondRadarMap();
    }

    void RefreshUpBtnState()
    {
        bool hasNextForm = heroInfo.GetAdvancedHeroInfo() != null;
        // Composing takes precedence and needs no next form, so a hero at its top form can still
        // fill its slots here.
        bool isReady = CanComposeAll || IsFullyEquipped && hasNextForm;
        upBtn.Title = CanComposeAll ? "一键合成" : hasNextForm ? "进  阶" : "已是最高阶";
        upBtn.Grayed = !isReady;
        gcom.Text("topFormNote").Text = IsFullyEquipped ? "装备也齐了，放心出战。" : "穿上装备，还能更强。";
        GameManager.SetRedPointState(upBtn, isReady);
    }

    /// <summary>The level-up lies above the slots and the advance below them, between the two lower ones.</summary>
    void RefreshAttributeControl()
    {
        var slots = heroEquipItems.ConvertAll(slot => slot.button);
        bool hasFourth = cardsave.GetHeroEquips().Count == Slots;
        // Two columns, read row by row. Without a fourth piece the third slot fills both
        // right-hand cells, and buttons listed twice span their row.
        List<UiObject> cells = [slots[0], slots[2], slots[1], slots[hasFourth ? 3 : 2], upBtn, upBtn];
        if (!cardsave.IsAtTopLevel) cells.InsertRange(0, [levelUpButton, levelUpButton]);
        // Refresh runs whenever the focus returns, so an unchanged layout must not be filled
        // again.
        if (cells.SequenceEqual(attributeControl.buttons.Select(button => button.gobj))) return;

        // Keeps the focus on its button when rows shift: once the top level removes the first row,
        // UpBtn moves from cell 6 to cell 4, column 0, row 2. A button no longer in the table
        // gives -1, raised to 0.
        int focus = Math.Max(0, cells.FindIndex(cell => cell == attributeControl.nowBtn?.gobj));
        attributeControl.Fill(columns: 2, cells, focus % 2, focus / 2);
        attributeControl.buttons.ForEach(button => button.ShowV = false);
        heroEquipItems[1].TvBtnG.AppointRightBtn = heroEquipItems[3].TvBtnG.AppointLeftBtn = CellOf(upBtn);
        UIManager.AddTvBtnG(upBtn).AppointLeftBtn = CellOf(slots[1]);
        // Without a fourth piece the fourth slot is not among the cells, and CellOf would give 0.
        UIManager.AddTvBtnG(upBtn).AppointRightBtn = hasFourth ? CellOf(slots[3]) : TVBtnG.Blocked;

        // Appointed cells count from 1, and a button listed twice gives its first cell.
        int CellOf(UiObject button) => cells.IndexOf(button) + 1;
    }

    /// <summary>Tells of the slot's piece, and of what it would add; none closes that.</summary>
    void RefreshSelectEquipItem(HeroEquipItem? slot)
    {
        if (slot?.heroEquip is not { } piece)
        {
            SetControllerState("equipDetail", 0);
            RefreshAttributeStringShow(null);
            return;
        }
        // Positions start at 1, which leaves 0 for the closed details.
        SetControllerState("equipDetail", slot.pos);
        RefreshAttributeStringShow(slot.State == SlotState.Worn ? null : piece.attributeadd);
        gcom.Loader("UpItemSelectIcon").Source = piece.GetIconUrl();
        gcom.Text("UpItemSelectName").Text = piece.name;
        gcom.Text("UpItemSelectDes").Text = piece.des;
        gcom.Text("UpItemSelectAttribute").Text = piece.attributeadd.GetDescribe(usenumberfont: false, havetarget: false);
        SetControllerState("UpSelectQuality", (int)piece.quality - 1);
        GetController("UpSelectState").Page = slot.State switch { SlotState.Worn => "worn", SlotState.Ready => "ready", _ => "short" };
    }

    void PressSlot(HeroEquipItem slot)
    {
        // A worn piece or a slot without one ignores the press. Missing materials are dealt with
        // before ownership, so their sources can be looked up for a hero not yet owned.
        if (slot.State == SlotState.Worn || slot.heroEquip is not { } piece) return;
        if (slot.State != SlotState.Ready) MaterialGainWayPanel.GetInstance().Open(piece.id, MaterialNeed.Equipment);
        else if (!HasHero()) Ui.Notice("获取英雄后才能合成装备");
        else Ui.AddNoticePanel("是否消耗碎片合成装备", showno: true, () => ComposeHeroEquip([piece]));
    }

    void HeroAdvancedEvent()
    {
        // Follows the precedence of RefreshUpBtnState, then names the first obstacle. If no plan
        // can be made, nothing opens.
        if (CanComposeAll) Ui.AddNoticePanel("是否一键合成所有装备", showno: true, ComposeAll);
        else if (!HasHero()) Ui.Notice("获取英雄后才能进阶");
        else if (heroInfo.GetAdvancedHeroInfo() == null) Ui.Notice("当前英雄无法进阶");
        else if (!IsFullyEquipped) Ui.Notice("缺少升阶装备，无法进阶");
        else if (AdvancePlan.Of(cardsave) is { } plan) CardAdvancedPanel.GetInstance().Open(plan);
    }

    /// <summary>
    /// The missing pieces are read when the player agrees, not when the question is put.
    /// </summary>
    void ComposeAll() => ComposeHeroEquip(CardGrowth.MissingPieces(cardsave));

    void ComposeHeroEquip(List<HeroEquip> pieces)
    {
        if (!CardGrowth.Equip(cardsave, pieces)) return;
        Audio.PlaySound("ui/board_ronghe_01");
        Refresh();
        pieces.ForEach(piece => heroEquipItems[piece.pos - 1].Burst(piece.quality));
        figure.Perform("victory");
        // The details still describe the piece as unworn; this draws them anew, or closes them if
        // no slot has the focus.
        RefreshSelectEquipItem(heroEquipItems.Find(slot => slot.TvBtnG.isOnChoose));
    }
}
