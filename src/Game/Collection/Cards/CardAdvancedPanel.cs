/*
 * Puts the two forms of an advance side by side with the price and what is given back, and carries
 * the advance out after a confirmation. All figures come from the plan handed to Open, except the
 * present level, which is read from the save.
 */
namespace Lampshore.Game;

/// <summary>Shows a fully equipped hero beside its next form, and sells the advance.</summary>
public sealed class CardAdvancedPanel() : ScreenPanel<CardAdvancedPanel>("Card", "CardAdvancedPanel")
{
    const float BeforeZoom = 160, AfterZoom = 190;
    const int MoneyIconScale = 90;

    AdvancePlan plan;

    HeroSave Card => Save.KnownCard(plan.Before.id);

    public void Open(AdvancePlan plan)
    {
        this.plan = plan;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        Ui.AddAccountBar(gcom.Component("account"));
        SetFocusRow(Bind("ConfirmBtn", AdvanceEvent), Bind("CancelBtn", Close)).backBtn = Bind("CloseBtn", Close);
        PriceButton.Show(gcom.Button("ConfirmBtn"), plan.Price);
        // The controller's pages count from 0, the qualities from 1.
        SetControllerState("Quality", (int)plan.Before.quality - 1);
        ShowForm("Before", plan.Before, Card.Level, BeforeZoom);
        ShowForm("After", plan.After, plan.Level, AfterZoom);
        GetController("ReturnState").IsOn = plan.Returns.Count > 0;
        RewardItem.Fill(gcom.List("ReturnRewardList"), plan.Returns);
    }

    void ShowForm(string side, HeroInfo form, int level, float zoom)
    {
        // The side is part of the child names, and only the awakening text starts in lower case:
        // "Before" gives BeforeHeroGraph, BeforeLevelText and beforeAwakeText.
        gcom.Graph(side + "HeroGraph").Stand(form, zoom: zoom);
        gcom.Text(side + "LevelText").Text = $"{level}级";
        gcom.Text(side.ToLowerInvariant() + "AwakeText").SetVar("level", form.GetAwakenOpenIndex(level));
    }

    void AdvanceEvent()
    {
        string money = GameManager.GetIconUbb(plan.Price.type == MoneyVo.Diamond ? RewardType.Diamond : RewardType.Coin, MoneyIconScale);
        Wallet.Ask($"是否花费{money}{GameManager.Digits($"x{plan.Price.count}")}进阶", plan.Price, () =>
        {
            // A refused advance leaves this panel open; a successful one opens the animation
            // before it closes.
            if (!CardGrowth.Advance(Card, plan)) return;
            CardDetailPanel.Current?.HeroAdvancedSuccess(plan);
            Close();
        });
    }
}
