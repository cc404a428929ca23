/*
 * Checks the written notation of figures: which animation or piece wins, what the compiler
 * refuses, how the running game bears a damaged file, and what shape words cover. Recipe writes a
 * figure on the doll's rig. From there Load reads it as the game does, while Compile runs the
 * content compiler's step over the folder and returns its complaints. The shape tests parse single
 * lines and need no figure.
 */
using Lampshore.ContentCompiler;
using Lampshore.Engine.Art;
using Lampshore.Engine.Figures;

namespace Lampshore.Tests.Figures;

public sealed class FigureFormatTests : FigureContentTest
{
    /// <summary>Writes the figure "test/a"; the lines start at line 3 of its file.</summary>
    static void Recipe(string lines) => Write("units/a.txt", $"test a\n  rig doll\n  {lines}");

    static Skeleton Load() => FigureLibrary.Shared.Load("test/a");

    string[] Compile()
    {
        var build = new Build(Host.UserFolder, Path.Join(Host.UserFolder, "resources"));
        build.Try(() => new FiguresStep().Run(build));
        // Sorted, so that the expected lists do not depend on the order in which the step finds
        // its errors.
        return [.. build.Errors.Select(error => error.Message).Order()];
    }

    /// <summary>
    /// The rig's attack lasts .8 s, its quick style .4 and the sword's 2. The sword wins over the
    /// style, sword/none takes it off again, and a part under a condition such as lv2 leaves the
    /// skeleton's attack alone. The last case sets 3 s itself and keeps the hit through its "like".
    /// </summary>
    [Theory]
    [InlineData("", .8f)]
    [InlineData("style quick", .4f)]
    [InlineData("style quick\n  parts sword/slow", 2)]
    [InlineData("parts sword/slow sword/none", .8f)]
    [InlineData("lv2 parts sword/slow", .8f)]
    [InlineData("anim attack 3 like attack\n  parts sword/slow", 3)]
    public void The_recipe_s_animation_wins_over_its_parts_and_theirs_over_the_rig_s(string lines, float length)
    {
        Write("parts/swords.txt", "part sword/slow\n  anim attack 2\n    on 1 hit");
        Recipe(lines);
        var attack = Load().FindAnimation("attack")!;

        Assert.Equal(length, attack.Length);
        Assert.Contains(attack.Events, happening => happening.Name == "hit");
        // The rig is shared with the doll, whose attack must not change with the recipe.
        Assert.Equal(.8f, Doll().Duration("attack"));
    }

    /// <summary>
    /// Gold sets level 3 and so gets the spark as lv3 does, but its hat hides the body. Wood sets
    /// no level and wears the ground like lv1. At lv5 both the body of lv2 and the hand of form lv2
    /// are worn, without the spark of lv3.
    /// </summary>
    [Theory]
    [InlineData("gold", "hand spark")]
    [InlineData("wood", "ground hand")]
    [InlineData("lv1", "ground")]
    [InlineData("lv3", "body spark")]
    [InlineData("lv5", "body hand")]
    public void Conditions_choose_what_a_skin_wears(string skin, string slots)
    {
        Recipe("""
            skin gold,wood piece hand
              skin gold
                level 3
                parts hat/wide
              lv1 piece ground
              lv2 piece body
              lv3 piece spark
              form lv2 piece hand
            """);
        Write("parts/hats.txt", "part hat/wide\n  hides body");

        Assert.Equal(slots, string.Join(' ', new Blueprint(Load().Outfit(skin), large: true).Pieces.Select(piece => piece.Slot.Name)));
        // A new figure starts with the first skin that its recipe names.
        Assert.Equal("gold", Figure.Create("test/a").Skin);
    }

    [Theory]
    [InlineData("parts hat/tall", 3, "there is no part 'hat/tall'")]
    [InlineData("like test/a", 1, "like itself")]
    [InlineData("rig horse", 3, "there is no rig 'horse'")]
    [InlineData("colors cloth red", 3, "expected a colour")]
    [InlineData("hold lance", 3, "no hold 'lance'")]
    [InlineData("colours cloth ff0000", 3, "no line 'colours'")]
    [InlineData("form lv3 piece wing", 3, "no slot 'wing'")]
    [InlineData("piece body\n    fill mauve o 0,0 9", 4, "no colour 'mauve'")]
    [InlineData("piece body\n    big lv3 fill ffffff o 0,0", 4, "expected 'o x,y radius")]
    [InlineData("piece body\n    flat ffffff 0,0 5,5 9 + o 0,0 3", 4, "expected x,y, found '9'")]
    [InlineData("anim hop 1\n    foot.y 0:0", 4, "no bone 'foot'")]
    [InlineData("anim hop 1\n    body.y .5:0 .2:9", 4, "in the order of their times")]
    [InlineData("anim attack .5 like attack", 3, "'done' at 0.8 s lies outside")]
    [InlineData("lv2 anim attack 1", 3, "takes no condition")]
    public void The_compiler_names_the_line_that_is_wrong(string lines, int line, string problem)
    {
        Recipe(lines);
        string error = Assert.Single(Compile());
        Assert.StartsWith($"figures/units/a.txt:{line}: ", error);
        Assert.Contains(problem, error);
    }

    [Fact]
    public void The_compiler_refuses_a_figure_without_what_rules_wait_for_and_a_name_that_is_taken()
    {
        Write("needs.txt", """
            for test/*
              anims idle dead
              event attack done|over
              event run hit
              bones hand tou
              skins lv3 gold
            for hero/*
              anims victory
            """);
        Write("units/twin.txt", "test doll");

        Assert.Equal([
            "figures/units/doll.txt:1: test/doll needs the animation 'dead'",
            "figures/units/doll.txt:1: test/doll needs the bone 'tou'",
            "figures/units/doll.txt:1: test/doll needs the event 'hit' in 'run'",
            "figures/units/doll.txt:1: test/doll needs the skin 'gold'",
            "figures/units/twin.txt:1: 'test/doll' exists already, at figures/units/doll.txt:1",
        ], Compile());
    }

    [Theory]
    [InlineData("test/nobody", "", "there is no figure 'test/nobody'")]
    [InlineData("test/a", "anim hop soon", "figures/units/a.txt:3")]
    [InlineData("test/a", "size 0", "figures/units/a.txt:3")]
    [InlineData("test/a", "anim idle 1\n  piece body\n    flat ffffff blob", "figures/units/a.txt:5")]
    public void A_missing_or_damaged_figure_is_one_line_in_the_log_and_the_game_goes_on(string name, string lines, string said)
    {
        Recipe(lines);
        int completed = 0;
        // Three figures are made of the same name, one of them as a copy, and yet the log may hold
        // one line. Changing the skin, playing and finding the root must work on all that is left
        // of a damaged figure.
        foreach (var figure in (Figure[])[Figure.Create(name), Figure.Create(name).Copy()])
        {
            figure.SetSkin("lv2");
            figure.Play("idle").Completed += () => completed++;
            Assert.Equal(figure.Owner.Position, figure.RootBone.Position);
        }
        Host.Run(1);
        // Drawing belongs to the trial, as a complaint that came from there would count against
        // the single line too.
        Host.Draw(.1f).Dispose();

        // Completed has to fire even where the animation is missing, or code that waits for it
        // would hang.
        Assert.Equal(2, completed);
        Assert.Contains(said, Assert.Single(TakeLog()));
    }

    /// <summary>
    /// The ellipse turned by 90 degrees is tall, so 0,25 is inside and 25,0 is not. A tube has
    /// round ends and covers -8,0, where a band is cut off flat. Minus takes away, a later plus
    /// fills in again, and the star keeps what both shapes cover: x 20 to 30 in the last case.
    /// </summary>
    [Theory]
    [InlineData("box 0,0 40,20", "5,5 35,15", "45,5 5,25")]
    [InlineData("o 0,0 30,5 90", "0,25", "25,0")]
    [InlineData("both o 20,0 5", "20,0 -20,0", "0,0")]
    [InlineData("sym 0,0! 20,20! 0,40!", "15,20 -15,20", "15,2")]
    [InlineData("tube 0,0,20 40,0,2", "-8,0 5,7", "38,5")]
    [InlineData("band 0,0,20 40,0,2", "5,7", "-8,0")]
    [InlineData("box 0,0 30,10 - box 10,0 10,10 + o 15,5 2", "5,5 15,5 25,5", "11,1")]
    [InlineData("box 0,0 30,10 * M20 0 h20 v20 h-20 z", "25,5", "5,5 35,15")]
    public void Shape_words_cover_what_they_say(string words, string inside, string outside)
    {
        var line = DataLine.Parse($"flat {words}", "shapes.txt")[0];
        using var shape = Shape.Parse(line, 0);
        Assert.All(inside.Split(' ').Select(line.Point), at => Assert.True(shape.Contains(at.X, at.Y)));
        Assert.All(outside.Split(' ').Select(line.Point), at => Assert.False(shape.Contains(at.X, at.Y)));
    }

    [Fact]
    public void A_mirrored_open_line_stays_two_open_lines()
    {
        using var shape = Shape.Parse(DataLine.Parse("flat both open 10,0! 20,10! 10,20!", "shapes.txt")[0], 0);
        using var measure = new SkiaSharp.SKPathMeasure(shape);
        // The mirrored half must be a contour of its own; joined to the first or closed, it would
        // gain edges that nobody wrote. The left bound of -20 shows that it really lies on the
        // other side.
        Assert.False(measure.IsClosed);
        Assert.True(measure.NextContour());
        Assert.False(measure.IsClosed);
        Assert.Equal(-20, shape.TightBounds.Left, 1e-3);
    }
}
