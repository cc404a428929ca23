namespace Lampshore.Game;

// The use area, in which potions are drunk, gift bags are opened and a material leads to where it is found.
public sealed partial class BagPanel
{
    /// <summary>The pages of "DetailType".</summary>
    enum Use { None, Potion, Gift = 3, Material }

    ControlUITVG detailControl;

    /// <summary>The area is open only while something is chosen.</summary>
    Reward Item => Chosen!.reward;

    int PotionPower => Item.type == RewardType.MagicDrug ? GameConfig.GetInstance().powerMagicDrug : GameConfig.GetInstance().powerRageDrug;

    /// <summary>Opens the use area, if the chosen thing has a use.</summary>
    public void ClickItem()
    {
        var (use, tip) = Item.type switch
        {
            RewardType.RuneGiftBag => (Use.Gift, "点击确定开启符文礼包"),
            RewardType.MaterialGift => (Use.Gift, "点击确定开启材料盒"),
            RewardType.MagicDrug or RewardType.RageDrug =>
                (Use.Potion, $"是否花费 [size=38][color=#fbf30e]{Item.GetName()}[/color] [/size]兑换{PotionPower}体力？"),
            RewardType.Material => (Use.Material, ""),
            _ => (Use.None, ""),
        };
        if (use == Use.None) return;
        gcom.Text("n30.Tip").Text = tip;
        SetControllerState("DetailType", (int)use);
        GetController("ShowDetail").IsOn = true;
        RefreshPowerCount();
        detailControl.Fill(2, [gcom.Child("n30.ConfirmBtn"), gcom.Child("n30.CancelBtn")], startX: use == Use.Material ? 1 : 0).Focus();
    }

    void BindUseArea()
    {
        Bind("n30.ConfirmBtn", ConfirmEvent);
        Bind("n30.CancelBtn", CancelEvent);
        gcom.Child("shade").SetClick(DetailBackEvent);
        detailControl = ControlUITVG.On(gcom.Component("n30"));
        detailControl.fromUI = control;
        detailControl.backAction = DetailBackEvent;
        detailControl.onPanelBack = PanelBack;
    }

    void RefreshPowerCount()
    {
        if (Item.type is not (RewardType.MagicDrug or RewardType.RageDrug)) return;
        var area = gcom.Component("n30");
        area.Text("CurrentPower").Text = $"{Save.account.power}";
        area.Text("AfterAddPower").Text = $"{Save.account.power + PotionPower}";
        area.Text("MaxPower0").Text = area.Text("MaxPower1").Text = $"/{Data.CurrentMaxPower()}";
    }

    void ConfirmEvent()
    {
        int id = Item.id;
        switch (Item.type)
        {
            case RewardType.RuneGiftBag when Save.GetRuneGiftCount(id) > 0:
                OpenRuneBag(id);
                break;
            case RewardType.MaterialGift when Save.GetMaterialGiftCount(id) > 0:
                RewardPubPanel.Claim(Data.GetMaterialGiftRewardList(id), _ => Save.DeleteMaterialGiftBag(id), ConfirmFinishEvent);
                break;
            case RewardType.MagicDrug when Save.account.MagicDrug > 0:
                Drink(Save.UseMagicDrugCount);
                break;
            case RewardType.RageDrug when Save.account.RageDrug > 0:
                Drink(Save.UseRageDrugCount);
                break;
        }
    }

    void Drink(Action<int> useUp)
    {
        RewardPubPanel.Claim([new(RewardType.Power, 0, PotionPower)], _ => useUp(1), ConfirmFinishEvent);
        RefreshPowerCount();
    }

    /// <summary>A bag that the tables no longer know is kept: a later version may know it again.</summary>
    void OpenRuneBag(int id)
    {
        if (Data.GetRuneGiftBagInfoByID(id)?.GetRewardRuneList() is not { Count: > 0 } runes)
        {
            Ui.Notice("这个袋子打不开");
            return;
        }
        Save.Atomically(() =>
        {
            Save.DeleteRuneGiftBag(id);
            Grant.Give(runes.ConvertAll(rune => new Reward(RewardType.Rune, rune.ID, 1)));
        });
        RewardRunePanel.GetInstance().Refresh(runes, onComplete: ConfirmFinishEvent);
    }

    void CancelEvent()
    {
        if (Item.type == RewardType.Material) MaterialGainWayPanel.GetInstance().Open(Item.id, MaterialNeed.None);
        else DetailBackEvent();
    }

    /// <summary>The use area stays open for as long as there is another of the kind.</summary>
    void ConfirmFinishEvent()
    {
        if (Current != this || Chosen == null) return;
        if (!Restock())
        {
            DetailBackEvent();
            return;
        }
        RefreshPowerCount();
    }

    /// <summary>Sweeping on the screen of the gain ways may have brought materials.</summary>
    void PanelBack()
    {
        if (pagIndex != BagPage.Materials) return;
        Restock();
        DetailBackEvent();
    }

    /// <summary>Reads the page from the save again and stays with the chosen thing. False when that is gone.</summary>
    bool Restock()
    {
        int place = BagContents.Of(pagIndex).FindIndex(reward => reward.type == Item.type && reward.id == Item.id);
        UpdataList(select: Math.Max(place, 0));
        RefreshButtonNewState();
        if (place >= 0) ChooseItem(Slots[place]);
        return place >= 0;
    }

    void DetailBackEvent()
    {
        GetController("ShowDetail").IsOn = false;
        (Slots.Count > 0 ? listcontrol : control).Focus();
    }
}
