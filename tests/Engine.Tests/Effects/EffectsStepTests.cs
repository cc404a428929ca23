/*
 * Runs the content compiler's effects step over one faulty file at a time and checks the
 * complaint. A case writes its file beside a valid effect, runs the step on a fresh build and
 * reads the errors that the build has collected.
 */
using Lampshore.ContentCompiler;

namespace Lampshore.Tests.Effects;

public sealed class EffectsStepTests : EffectContentTest
{
    [Theory]
    [InlineData("particles/bad.txt", "effect bad on feet\n  block life 60", "to end")]
    [InlineData("particles/bad.txt", "effect bad on feet\n  block size 4000", "too much to draw")]
    [InlineData("particles/bad.txt", "effect bad on feet\n  block n 900 size 1", "quads")]
    [InlineData("particles/bad.txt", "effect bad on feet\n  block fade 0", "ever seen")]
    [InlineData("particles/bad.txt", "effect bad on feet\n  block size 3e38 long 9", "no number")]
    [InlineData("particles/bad.txt", "effect bad on flight\n  flight line speed .6\n  block hold 1", "speed")]
    [InlineData("particles/bad.txt", "effect bad on flight\n  flight line hit boom\n  block hold 1", "'skill/boom'")]
    [InlineData("required.txt", "good*", "'good5'")]
    [InlineData("backdrops/bad.txt", "light lamp 1,1", "'lamp'")]
    [InlineData("backdrops/bad.txt", "plate red blue", "words")]
    public void What_would_hurt_the_game_fails_the_build_at_its_line(string file, string text, string complaint)
    {
        Write("particles/good.txt", "effect good on feet tint red red blue blue as good*\n  block");
        Write(file, text);
        var build = new Build(Host.UserFolder, Path.Join(Host.UserFolder, "resources"));
        new EffectsStep().Run(build);

        var error = Assert.Single(build.Errors);
        Assert.Equal(new("effects/" + file, 1), error.Place);
        Assert.Contains(complaint, error.Problem);
    }
}
