/*
 * Lists held equipment in a grid and shows the details of one piece, either beside the grid or in
 * a second panel. Refresh picks the source, the saved run or the viewed participant, and rebuilds
 * the list, whose items lead to ShowOnKeg and to BagEquipDetailPanel.Open. AddForDeveloper gives
 * the viewed participant a piece and then refreshes. The focus grid relies on the back button that
 * Init has set.
 */
namespace Lampshore.Game;

/// <summary>The pieces of equipment of a run or a participant. Magic cards have taken their place, so nothing opens it.</summary>
public sealed class EquipBagPanel() : ScreenPanel<EquipBagPanel>("Lib", "EquipBagPanel")
{
    const int Columns = 4;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var close = Bind("CloseBtn", Close);
        SetFocusRow(close).backBtn = close;
        Bind("getRandomEquip", AddForDeveloper);
        // The test controls appear only in a test battle that has a current field.
        GetController("test").IsOn = BattleManager.GetInstance().battletype == BattleType.BattleTest && BattleField.current != null;
    }

    public void Refresh(bool isChallengeRoundInfo, bool needShow)
    {
        if (needShow) Show(true);
        // With needShow false this only updates a panel that is already open; a closed one stays
        // closed.
        if (!IsShow()) return;
        var held = isChallengeRoundInfo ? Save.levelplayerinfo.equipList : BattleManager.Viewed.player.equipBagList;
        var list = gcom.List("n106");
        list.ReturnItems();
        // An id without an entry in the equipment table gives null, which OfType drops. That is
        // why the empty state below goes by the items listed and not by the pieces held.
        foreach (var piece in held.Select(entry => Data.GetLocalEquipById(entry.id)).OfType<LocalEquipInfo>())
        {
            var item = EquipItem.On(list.AddItem());
            item.Refresh(piece, EquipItem.AsInBag, state: true, () => BagEquipDetailPanel.GetInstance().Open(piece), () => ShowOnKeg(piece));
            item.gcom.Text("lvText").Text = "lv1";
        }
        GetController("empty").IsOn = list.ItemCount == 0;
        // The close button fills the whole top row, so it can be reached from each column, and the
        // focus starts one row lower. Six pieces make ten cells: four for the button, then rows of
        // four and two.
        control.Fill(Columns, [.. Enumerable.Repeat(control.backBtn, Columns), .. list.Items], startY: 1);
    }

    void ShowOnKeg(LocalEquipInfo piece)
    {
        // Needs a piece with at least one icon and one value, as the first of each is read below.
        SetControllerState("quality", (int)piece.quality - 1);
        gcom.Loader("chosen").Source = "ui://Lib/" + piece.icons[0];
        gcom.Text("chosenName").Text = piece.name;
        gcom.Text("chosenDes").Text = piece.attribute.GetDescribe(usenumberfont: false, customvalue: piece.values[0]);
        gcom.Text("chosenNote").Text = piece.introduce;
    }

    void AddForDeveloper()
    {
        // A typed 12 adds piece 12; text that is no number, 0 or a negative number leads to a
        // random piece of any quality.
        bool isTyped = int.TryParse(gcom.Input("n29.title").Text, out int id) && id > 0;
        BattleManager.Viewed.player.TakeMagicCard(isTyped ? id : Rng.Pick(Data.GetLocalEquipIdListByQuality(Quality.All)));
        Refresh(isChallengeRoundInfo: false, needShow: true);
    }
}

/// <summary>One piece of the <see cref="EquipBagPanel"/>.</summary>
public sealed class BagEquipDetailPanel() : ScreenPanel<BagEquipDetailPanel>("Lib", "BagEquipDetailPanel")
{
    const int VocationIconScale = 70;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        OpenAlphaAnim = true;
        var ok = Bind("ok", Close);
        SetFocusRow(ok).backBtn = ok;
    }

    public void Open(LocalEquipInfo equipInfo)
    {
        Show(true);
        gcom.Text("name").Text = equipInfo.GetUbbNameByQuality(needIcon: false);
        // The target is described first, with its icons, so the effect text is asked for without
        // it.
        gcom.Text("equipDes").Text =
            equipInfo.attribute.GetTargetDes(VocationIconScale, "") + equipInfo.GetUbbEffectDes(0, iswhite: false, havetarget: false);
        gcom.Text("n114").Text = equipInfo.introduce;
        gcom.Text("rating").Text = $"+{equipInfo.rating}";
        SetControllerState("c1", (int)equipInfo.quality - 1);
        EquipItem.On(gcom.Component("equip")).Refresh(equipInfo, EquipItem.WithName, state: true);
    }
}
