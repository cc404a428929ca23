/*
 * Shows two offers side by side, one level or as many as the copies cover, and buys the one
 * pressed through CardGrowth.LevelUp. Focusing a button previews the values it would bring,
 * without touching the save. After a purchase CardUpPanel opens with the card's former state, and
 * this panel either refreshes for the next level or closes when the copies no longer suffice.
 */
namespace Lampshore.Game;

/// <summary>Sells a card its next level, or all that its copies cover. The right column shows the offer that has the focus.</summary>
public sealed class CardLevelUpPanel() : ScreenPanel<CardLevelUpPanel>("Card", "CardLevelUpPanel")
{
    /// <summary>
    /// Open sets it before Show, because Init and the offers read it.
    /// </summary>
    HeroSave heroSave;

    /// <summary>The levels that the copies held cover.</summary>
    int autoUpLevel => heroSave.ReachableLevel - heroSave.Level;

    UiComponent levelUp1 => gcom.Button("levelUp1");
    UiComponent levelUpAuto => gcom.Button("levelUpAuto");

    /// <summary>Does nothing for a card that cannot have a level.</summary>
    public void Open(HeroSave heroSave)
    {
        this.heroSave = heroSave;
        if (heroSave.HasCopiesForNextLevel) Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        WaitsForLevelUp = true;
        Ui.AddAccountBar(gcom.Component("account"));
        gcom.Graph("hero").Stand(heroSave.GetInfo());
        UIManager.AddTvBtnG(Bind("levelUp1", () => LevelUp(1))).Preview(() => RefreshUpLevel(1));
        // Both lambdas read autoUpLevel when they run, so the button follows the card after each
        // purchase instead of keeping the number from Init.
        UIManager.AddTvBtnG(Bind("levelUpAuto", () => LevelUp(autoUpLevel))).Preview(() => RefreshUpLevel(autoUpLevel));
        SetFocusRow(levelUp1, levelUpAuto).backBtn = Bind("CloseBtn", Close);
        control.onPanelBack = RefreshChangeShow;
        control.ActsAtOnce = true;
        RefreshChangeShow();
    }

    public void LevelUp(int upLevel)
    {
        // The purchase changes heroSave itself, so the former state has to be copied first for
        // CardUpPanel to compare with. The account level and the experience below are likewise
        // read beforehand.
        var before = new HeroSave(heroSave);
        int accountLevel = Save.account.accountlv, experience = LevelPrice.Of(heroSave, upLevel).Experience;
        if (!CardGrowth.LevelUp(heroSave, upLevel)) return;

        bool accountRose = Save.account.accountlv > accountLevel, stays = heroSave.HasCopiesForNextLevel;
        // The experience effect starts from a button that will still be on screen: this panel's
        // own if it stays, otherwise the detail panel's, with levelUp1 as fallback when no detail
        // panel is open.
        var start = (stays ? levelUp1 : CardDetailPanel.Current?.levelUpButton ?? levelUp1).RootCenter;
        CardUpPanel.GetInstance().Open(before, () => CardDetailPanel.Current?.ShowAddExp(accountRose, experience, start));
        if (stays) RefreshChangeShow();
        else Close();
    }

    void RefreshChangeShow()
    {
        // With a single level in reach both offers would be the same, so only one is shown.
        GetController("state").Page = autoUpLevel > 1 ? "both" : "single";
        gcom.Text("level").Text = $"等级{heroSave.Level}";
        gcom.Text("curPieceCount").Text = $"x{heroSave.Count}";
        gcom.Text("levelUpAutoText").Text = $"升{autoUpLevel}级";
        HeroShow.ShowValues(gcom, "", heroSave.GetInfo(), heroSave.Level);
        ShowOffer("1", 1);
        ShowOffer("Auto", autoUpLevel);
        // Moves the focus off the second offer when only one level is left, before the line below
        // reads which button has it.
        if (autoUpLevel == 1) control.ChangeChooseBtn(levelUp1.Get<TVBtnG>());
        RefreshUpLevel(control.nowBtn?.gobj == levelUpAuto ? autoUpLevel : 1);
    }

    /// <param name="offer">How the names of its children end.</param>
    void ShowOffer(string offer, int levels)
    {
        var price = LevelPrice.Of(heroSave, levels);
        // Only coins are compared, since neither offer goes beyond the levels that the copies
        // cover.
        bool affordable = Save.account.coin >= price.Coins;
        RewardItem.On(gcom.Component("piece" + offer), new(RewardType.Card, heroSave.ID, price.Copies), RewardForm.Picture);
        gcom.Text("costPieceCount" + offer).Text = $"x{price.Copies}";
        gcom.Text("exp" + offer).Text = $"+{price.Experience}";
        var coins = gcom.Component("costCoin" + offer);
        coins.Title = GameManager.ConvertNumberToLegalUnit(price.Coins, false);
        coins.Controller("short").IsOn = !affordable;
        GameManager.SetRedPointState(gcom.Button("levelUp" + offer), affordable);
    }

    /// <summary>
    /// Previews the level and values after upLevel more levels: a card at level 4 with an offer of
    /// 3 shows level 7.
    /// </summary>
    void RefreshUpLevel(int upLevel)
    {
        gcom.Text("newLevel").Text = $"等级{heroSave.Level + upLevel}";
        HeroShow.ShowValues(gcom, "new", heroSave.GetInfo(), heroSave.Level + upLevel, before: "");
    }
}
