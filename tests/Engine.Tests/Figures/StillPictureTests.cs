/*
 * Draws portraits and icons into a small bitmap and measures how much of a framed square they
 * paint. The tests go through Covered, which makes its own bitmap and canvas per call, so it can
 * run on several threads at once. The last test instead writes an icon list into the user folder
 * and reads it back.
 */
using Lampshore.Engine.Art;
using Lampshore.Engine.Figures;
using SkiaSharp;

namespace Lampshore.Tests.Figures;

/// <summary>Portraits and icons, from the game's own content.</summary>
public sealed class StillPictureTests : EngineTest
{
    const int Side = 48, Border = 8;

    static readonly SKRect box = SKRect.Create(Border, Border, Side, Side);

    /// <summary>The share of the box that is painted; nothing outside of it may be.</summary>
    static float Covered(Action<SKCanvas> draw)
    {
        using var picture = new SKBitmap(Side + 2 * Border, Side + 2 * Border);
        using var canvas = new SKCanvas(picture);
        canvas.Clear();
        draw(canvas);
        var painted = picture.Pixels.Index().Where(pixel => pixel.Item.Alpha > 0).ToList();
        // A pixel's index gives column and row by remainder and division by the width of 64, so
        // index 520 is column 8, row 8, the box's first pixel.
        Assert.All(painted, pixel => Assert.True(box.Contains(pixel.Index % picture.Width, pixel.Index / picture.Width)));
        return painted.Count / (float)(Side * Side);
    }

    [Fact]
    public void Every_unit_fills_a_fair_share_of_its_head_icon_and_its_card_on_any_thread()
    {
        var names = FigureLibrary.Shared.Names
            .SelectMany(figure => (string?[])[Portraits.NameOf(figure), Portraits.NameOf(figure, card: true)]).OfType<string>();
        var covered = names.AsParallel().Select(name => (Name: name, Share: Covered(canvas => Portraits.Draw(canvas, name, box)))).ToList();

        // A known card must be present, because the check below would also pass on an empty list.
        Assert.Contains(covered, picture => picture.Name == "card_monster1001");
        Assert.DoesNotContain(covered, picture => picture.Share < .15f || !Portraits.Has(picture.Name));
    }

    [Fact]
    public void An_icon_fills_its_box_and_an_unknown_name_draws_nothing()
    {
        // A share of .15 means at least 346 of the 2304 pixels.
        Assert.InRange(Covered(canvas => Icons.Draw(canvas, Icons.All[0].Name, box)), .15f, 1);
        Assert.Equal(0, Covered(canvas => Icons.Draw(canvas, "nothing", box)));
        Assert.Equal(0, Covered(canvas => Portraits.Draw(canvas, "hero1", box)));
        Assert.False(Icons.Has("nothing") || Portraits.Has("hero1") || Portraits.Has("card_"));
    }

    [Fact]
    public void Damaged_icon_lines_are_reported_and_cost_no_other_icon()
    {
        string folder = Directory.CreateDirectory(Path.Join(Host.UserFolder, Icons.Root)).FullName;
        File.WriteAllText(Path.Join(folder, "a.txt"), """
            item gold two-coins ffd23f -
            skill gold two-coins ffd23f -
            item lead no-such-glyph ffd23f -
            spell tin two-coins ffd23f -
            item iron two-coins grey -
            rune silver two-coins ffffff 000000
            """);
        List<int> faults = [];

        var icons = Icons.Read(new(Host.UserFolder), fault => faults.Add(fault.Place.Line));

        Assert.Equal(["gold", "silver"], icons.Keys);
        Assert.Equal([2, 3, 4, 5], faults);
    }
}
