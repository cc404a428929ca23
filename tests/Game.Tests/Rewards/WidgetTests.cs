/*
 * Opens reward and card widgets one by one, without the panels that normally hold them, and checks
 * what they display. It also checks that picture addresses written in the game's source or built
 * from its data exist in the UI packages. Make binds a widget to its package item, and AllOf finds
 * valid rewards by trying ids, so both reward checks follow the data instead of a fixed list. The
 * address check reads source text from disk and needs src/Game somewhere above the test's output
 * folder.
 */
using System.Text.RegularExpressions;
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Rewards;

public partial class WidgetTests : GameTest
{
    static T Make<T>(string item) where T : GPanelBase, new()
    {
        var widget = new T();
        widget.Init(UiRoot.Open("Lib", item));
        return widget;
    }

    /// <summary>One of the kind for every id that it can have.</summary>
    static List<Reward> AllOf(RewardType type) => Enumerable.Range(0, 1000).Select(id => new Reward(type, id, 3))
        .Where(reward => GameManager.CheckRewardIsCorrect(reward) && reward.GetName() != "未知奖励")
        .DistinctBy(reward => reward.GetIconUrl()).ToList();

    [Fact]
    public void Every_kind_of_reward_shows_a_picture_and_a_name()
    {
        var item = Make<RewardItem>("RewardItem");
        foreach (var type in Enum.GetValues<RewardType>())
        {
            // Without this, a kind with no valid id would pass, since the loop below would have
            // nothing to check.
            Assert.NotEmpty(AllOf(type));
            foreach (var reward in AllOf(type))
            {
                item.Refresh(reward);
                // Single fails both when no picture shows and when one left from the previous
                // reward is still visible, which matters because one widget is reused throughout.
                var picture = Assert.Single(new[] { "icon1", "icon2", "RuneItem.icon" }.Select(item.gcom.Loader),
                    loader => loader.ActiveInScene && loader.Source != "");
                Assert.True(UiPackages.Exists(picture.Source) && item.Name != "" && item.Description != "", reward.ToSaveStr());
            }
        }
        // A value outside the enum must give the fallback texts instead of throwing.
        item.Refresh(new((RewardType)77, 0, 1));
        Assert.Equal(("未知奖励", "未定义的奖励类型"), (item.Name, item.Description));
    }

    [Fact]
    public void Every_picture_that_the_code_names_or_builds_exists()
    {
        // Climbs from the output folder; if no ancestor holds src/Game, Parent ends as null and
        // the test fails here.
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(root.FullName, "src", "Game"))) root = root.Parent!;
        var sources = Directory.EnumerateFiles(Path.Combine(root.FullName, "src", "Game"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(File.ReadLines).Where(line => !line.TrimStart().StartsWith("//", StringComparison.Ordinal));

        const string Characters = "0123456789+-%./xkm";
        IEnumerable<string> texts =
        [
            .. sources,
            .. new[] { true, false }.Select(white => GameManager.ConvertStringToImageHtmlString(Characters, white, 60, true)),
        ];
        // The pattern takes only finished literals: an address that ends in an underscore, runs
        // into a brace or is followed by " +" is a prefix. Addresses put together at run time are
        // therefore rebuilt here from the data.
        IEnumerable<string> addresses =
        [
            .. texts.SelectMany(text => WholeAddress().Matches(text)).Select(match => match.Groups[1].Value),
            .. Enum.GetValues<RewardType>().SelectMany(AllOf).Select(reward => reward.GetIconUrl(box: true)).Where(url => url != ""),
            .. Enumerable.Range(0, 6).Select(vocation => "ui://Lib/" + GameManager.GetVocationIconUrl(vocation)),
            .. Data.chessplayerlist.Select(commander => GameManager.GetHeadIcon($"{commander.id}")),
            "ui://Lib/card_cha_arrow_up", "ui://Lib/card_cha_arrow_down",
        ];
        // Joining the missing addresses makes a failure name them all at once.
        Assert.Equal("", string.Join(' ', addresses.Distinct().Where(address => !UiPackages.Exists(address))));
    }

    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(1, 26, false)]
    [InlineData(4, 74, false)]
    [InlineData(5, 100, true)]
    public void A_cards_bar_shows_the_copies_against_the_need(int copies, int bar, bool canLevelUp)
    {
        var card = Make<CardItem>("HeroCard");
        card.Refush(Data.GetHeroInfo(101)!, cardsave: new() { ID = 101, Level = 1, Count = copies });
        Assert.Equal((bar, "/5", canLevelUp), ((int)card.Bar.Value, card.Bar.Text("count").Text, card.GetController("c1").IsOn));

        // The same widget is refreshed again, so at the top level it must also drop the count and
        // level-up mark of the first call, whatever the copies.
        card.Refush(Data.GetHeroInfo(101)!, cardsave: new() { ID = 101, Level = Config.MaxCardLevel, Count = copies });
        Assert.Equal((100, "", false), ((int)card.Bar.Value, card.Bar.Text("t").Text, card.GetController("c1").IsOn));
    }

    /// <summary>An address in quotes to which nothing is appended.</summary>
    [GeneratedRegex("""(ui://\w+/[^'"{ \]]*[^'"{ _\]])['"\]](?! \+)""")]
    private static partial Regex WholeAddress();
}
