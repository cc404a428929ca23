/*
 * Lists the difficulties of the tower and starts a run on the one chosen. Init fills one row per
 * name through ShowDegree, with its rating, kinds of reward and last keeper, and puts the focus on
 * the recommended one. A click goes through Click, which may ask a weak player to confirm, and
 * ends in StartBC, where the run is started before the floor panel opens to show it.
 */
namespace Lampshore.Game;

/// <summary>The six difficulties, each with its last keeper. Choosing one opens its first floor, which asks for the team.</summary>
public sealed class BcDegreePanel() : ScreenPanel<BcDegreePanel>("ChallengeEntrance", "BcDegreePanel")
{
    /// <summary>A first attempt above the lowest difficulty wants so many heroes better than green, or green ones of that level.</summary>
    const int FitHeroes = 6, FitGreenLevel = 10;

    const float KeeperZoom = 80, TallestKeeper = 185;

    public List<UiComponent> items = [];

    /// <summary>The hardest difficulty whose rating the player's best twelve cards exceed.</summary>
    public static int Recommended => Math.Max(0, GameConfig.GetInstance().BCRating.FindLastIndex(rating => rating < OwnRating));

    /// <summary>
    /// Added up anew at each read, so it follows changes to the cards. With fewer cards than deck
    /// slots it is the sum of those there are.
    /// </summary>
    static int OwnRating => Save.cardsaves.Select(card => card.GetRat()).OrderDescending().Take(SaveData.DeckSlots).Sum();

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var list = gcom.List("list");
        list.ItemCount = TowerRun.DegreeNames.Length;
        items = [.. Enumerable.Range(0, list.ItemCount).Select(degree => ShowDegree(list[degree], degree))];
        gcom.Text("own").SetVar("rat", OwnRating);
        control = ControlUITVG.On(gcom).Fill(items.Count, items, startX: Recommended);
        control.backBtn = Bind("CloseBtn", Close);
    }

    static UiComponent ShowDegree(UiComponent item, int degree)
    {
        var config = GameConfig.GetInstance();
        item.Title = TowerRun.DegreeNames[degree];
        item.Controller("c1").Index = degree;
        item.Controller("c2").IsOn = degree == Recommended;
        item.Text("rat").SetVar("rat", config.BCRating.ElementAtOrDefault(degree));
        TowerLooks.ShowKinds(item.List("list"), config.GetBCRewardList().ElementAtOrDefault(degree) ?? []);
        // Rows count from 0 but FloorCode takes difficulties from 1, so row 0 asks for the last
        // floor of difficulty 1.
        int lastFloor = BossChallengeSave.FloorCode(degree + 1, BossChallengeSave.FloorsPerDifficulty);
        // The last entry of that floor is its keeper. With no entries the pattern fails and the
        // place stays without a figure.
        if (Data.GetBcCurrentRoundInfoList(lastFloor, true) is [.., var keeper])
            AdventureLooks.StandLeader(item.Graph("keeper"), keeper, KeeperZoom, TallestKeeper);
        item.SetClick(() => Click(degree));
        return item;
    }

    static void Click(int degree)
    {
        // Any one of the three is enough: the lowest difficulty, an earlier count above zero, or
        // six fit heroes. With five fit heroes and no count, row 1 leads to the warning, which the
        // player can still overrule.
        if (degree == 0 || Save.account.bcCount > 0 || Save.cardsaves.Count(IsFit) >= FitHeroes)
        {
            StartBC(degree);
            return;
        }
        Save.UpdateBcCount();
        Ui.AddNoticePanel("您当前实力并不足以挑战，推荐您强化后再来哦", showno: true, () => StartBC(degree), defaultno: true,
            yesStr: "继续挑战", noStr: "返 回");
    }

    static bool IsFit(HeroSave card) => card.IsHaveHero() && (card.GetInfo().quality > Quality.Green || card.Level >= FitGreenLevel);

    static void StartBC(int degree)
    {
        TowerRun.Start(degree);
        BCRoundPanel.GetInstance().Show(true);
    }
}
