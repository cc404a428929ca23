/*
 * Tests how figures are made, pooled, dressed in skins and loaded. GameManager hands out a figure
 * through its Init methods and takes it back through ReturnSkeleton, after which the next request
 * for the same hero may get the same object. The tests therefore compare references as well as
 * looks. Host.Run lets animations play out, and TakeLog fetches the warnings that a test expects.
 */
using System.Numerics;
using Lampshore.Engine.Figures;

namespace Lampshore.Tests.Core;

public class FigureMakerTests : GameTest
{
    [Fact]
    public void APooledFigureComesBackAsNew()
    {
        var figure = GameManager.InitHero(101, 1, needparent: true);
        Assert.Equal("hero_101", figure.Owner.Parent?.Name);
        figure.FlipX = true;
        figure.Speed = 0;
        figure.Tint = Tint.None with { GrayPhase = 1 };
        figure.Owner.LocalScale = new(100);
        // The handler outlives the return unless the pool drops it; attack1, played further down
        // by the next owner, would then set it off.
        figure.Event += (_, _) => Assert.Fail("The last owner is still listening");
        GameManager.ReturnSkeleton(figure);
        // The second return must only warn. If it pooled the figure twice, two later requests
        // would share one object, which the NotSame at the end rules out.
        GameManager.ReturnSkeleton(figure);
        Assert.Equal(["池里已经存在此元素"], TakeLog(LogLevel.Warning));

        Assert.Same(figure, GameManager.InitHero(101, 3));
        Assert.Equal(("lv3", "idle", null), (figure.Skin, figure.AnimationName, figure.Owner.Parent));
        Assert.Equal((false, 1f, Tint.None, Vector3.One), (figure.FlipX, figure.Speed, figure.Tint, figure.Owner.LocalScale));
        figure.Play("attack1");
        Host.Run(2);
        Assert.NotSame(figure, GameManager.InitHero(101, 3));
    }

    /// <summary>
    /// The figure is made with level 2. An advanced 3 finds lv6, an advanced 4 has to make do with
    /// lv4, and a plain 7 ends at lv2.
    /// </summary>
    [Theory]
    [InlineData(3, true, "lv6")]
    [InlineData(4, true, "lv4")]
    [InlineData(7, false, "lv2")]
    public void ASkinThatIsMissingGivesWayToTheNextBest(int lv, bool advanced, string skin)
    {
        var figure = GameManager.InitHero(101, 2);
        GameManager.ChangeHeroSkin(figure, lv, advanced);
        Assert.Equal(skin, figure.Skin);
    }

    [Fact]
    public void EveryMakerFindsItsFigure()
    {
        Figure[] made =
        [
            GameManager.InitHero(-1), GameManager.InitMonster(1001), GameManager.InitChessPlayer(2, needAppear: true),
            GameManager.InitChest(BoxType.GoldBox), GameManager.InitNpcSkeletonAnimation(),
        ];
        Assert.Equal(["hero/998", "monster/1001", "commander/2", "chest", "npc/npc01"], made.Select(figure => figure.Skeleton.Name));
        Assert.Equal(("appear", "3"), (made[2].AnimationName, made[3].Skin));
        Host.Run(2);
        Assert.All(made, figure => Assert.Equal("idle", figure.AnimationName));
    }

    [Fact]
    public void AMissingFigureIsReportedAndTakesEveryCall()
    {
        var figure = GameManager.InitUISkeleton("nothing", "idle", 100, skin: "1");
        GameManager.ReturnSkeleton(figure);
        Assert.False(figure.Exists());
        Assert.Contains("ui/nothing", Assert.Single(TakeLog()));
    }

    [Fact]
    public void APathIsLoadedOnceAndEveryWaitingActionIsQueued()
    {
        foreach (string path in (string[])[FigurePaths.Hero(101), FigurePaths.Hero(101), FigurePaths.Hero(1), "tessar/fx/skill/god"])
            ResourcesMgr.LoadRes(path, () => { });
        Assert.False(ResourcesMgr.IsOver());
        Host.RunUntil(ResourcesMgr.IsOver);
        // Four requests name three different paths: the repeated one is logged as a duplicate, yet
        // its action is queued too, or its caller would wait in vain.
        Assert.Equal(4, ResourcesMgr.overActQue.Count);
        Assert.Single(TakeLog(LogLevel.Info), "加载了重复资源");
    }
}
