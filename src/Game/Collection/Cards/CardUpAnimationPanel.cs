/*
 * Shows a hero passing from its old form to its advanced one. Open fills in the old figure, its
 * worn equipment and both sets of values before the transition "t0" starts. The label "up" runs
 * Transform, which changes skin and quality in mid-show, and the end of the transition brings the
 * button through OpenOver.
 */
namespace Lampshore.Game;

/// <summary>A hero has advanced: its equipment flies into it, and it steps out of the light in its new form.</summary>
public sealed class CardUpAnimationPanel() : Celebration<CardUpAnimationPanel>("Card", "CardUpAnimationPanel", "OkBtn")
{
    public void Open(HeroInfo beforeHeroInfo, HeroInfo? newHeroInfo, Action? onComplete)
    {
        // Ends before closeAct is set or the screen is shown, so onComplete does not run in this
        // case.
        if (newHeroInfo == null)
        {
            Ui.Notice("进阶失败,没有找到进阶后的英雄");
            return;
        }
        SetUIAttribute(fullUI: true, canbeHiden: true);
        checkPay = true;
        closeAct = onComplete;
        Show(true);

        var figure = gcom.Graph("hero").Stand(beforeHeroInfo, Hero.MostStars);
        SetControllerState("Quality", (int)beforeHeroInfo.quality - 1);
        HeroEquipItem.AllOn(gcom).ForEach(slot => slot.ShowWorn(beforeHeroInfo));
        HeroShow.ShowValues(gcom, "BeforeUp", beforeHeroInfo, level: 1);
        // Must follow the "BeforeUp" call, because ShowValues compares each new text with the one
        // already written there to switch "grows" on.
        HeroShow.ShowValues(gcom, "AfterUp", newHeroInfo, level: 1, before: "BeforeUp");
        gcom.Text("lv").Text = $"{Save.KnownCard(newHeroInfo.id).Level}";
        var radar = new AttributeRadarMap(gcom.Component("AfterAttributeRadarMap"));
        radar.SetAttribute(beforeHeroInfo.propertylist, newHeroInfo.propertylist);

        gcom.Transition("t0")
            .OnLabel("start", () => Audio.PlaySound("ui/Char_Level_Up"))
            .OnLabel("up", Transform)
            .OnLabel("second", () => radar.ShowSecondRadarMap())
            .Play(OpenOver);

        void Transform()
        {
            GameManager.ChangeHeroSkin(figure, Hero.MostStars, newHeroInfo.NeedChangeSkin());
            figure.Perform("victory");
            SetControllerState("Quality", (int)newHeroInfo.quality - 1);
            gcom.Graph("effectgraph").Beam();
            Audio.PlaySound("ui/board_ronghe_02");
        }
    }
}
