/*
 * Explains the ladder by filling numbers into the rules text and listing the battle feats by
 * grade, from 3 down to 0. Init adds one section for each grade, and ShowGrade fills it and fits
 * its height. The scores for rising and falling and the days of the week only feed the text here.
 */
namespace Lampshore.Game;

/// <summary>The rules of the ladder, and the feats that add to a match's score.</summary>
public sealed class RankDescriptionPanel() : ScreenPanel<RankDescriptionPanel>("battleready", "RankDescriptionPanel")
{
    const int HighestGrade = 3, WeekDays = 7, ScoreToRise = 100, ScoreToFall = 0, ScoreOfEmptyGrade = 5;
    const float ScrollPixels = 250, GuideZoom = 250;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        var close = Bind("closeBtn", Close);
        SetFocusRow(close).backBtn = close;
        gcom.Graph("npcGraph").Host(GameManager.InitNpcSkeletonAnimation().Owner, GuideZoom);

        var page = gcom.Component("rankDescriptionLabel");
        var rules = page.Text("n173.text");
        rules.SetVar("count1", ScoreToRise);
        rules.SetVar("count2", ScoreToFall);
        page.Text("week.text").SetVar("count", WeekDays);
        for (int grade = HighestGrade; grade >= 0; grade--) ShowGrade(page.List("achievementLabelList").AddItem(), grade);
        RankedLooks.ScrollByKeys(control, page.Scroll, ScrollPixels);
    }

    static void ShowGrade(UiComponent section, int grade)
    {
        var feats = Data.GetBattleAchievementInfoListByGrade(grade);
        // The first feat's score stands in the title for the whole grade, and 5 for a grade
        // without feats.
        int usual = feats.FirstOrDefault()?.score ?? ScoreOfEmptyGrade;
        section.Text("title").SetVar("value", RankedLooks.Signed(usual));
        section.Controller("type").Index = grade;

        var list = section.List("descriptionList");
        list.ReturnItems();
        foreach (var feat in feats)
        {
            var item = list.AddItem();
            item.Title = feat.name;
            // Under a title of 10, a feat worth 15 has its own score added in brackets, and one
            // worth 10 does not.
            item.Text("des").Text = feat.score == usual ? feat.des : $"{feat.des}（{RankedLooks.Signed(feat.score)}）";
            item.Controller("c1").Index = grade;
        }
        // Comes after the list is filled, since the list's height decides that of the section.
        section.Size = section.Size with { Y = list.Y + list.Height };
    }
}
