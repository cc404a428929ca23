/*
 * Fills a battlefield with units at random, lays skill effects over them and saves one picture.
 * All chance comes from one seeded generator, so the same seed and content give the same scene,
 * and an added or moved draw changes everything drawn after it. Units and effects are moved on by
 * hand to different moments, because the host does not run again before the picture.
 */
using Lampshore.Engine.Effects;
using Lampshore.Engine.Figures;
using Lampshore.Game;

namespace Lampshore.Pictures;

sealed class CrowdCommand : Command
{
    const int FirstHero = 100, LastHero = 999;

    public override string Usage => "crowd OUT.png [BACKDROP] [--units N] [--effects N] [--seed N]";
    public override string Summary => "A crowded fight with effects of all kinds: can one still tell who has what?";

    public override void Run(Arguments arguments)
    {
        using var host = new HeadlessHost();
        var luck = new Random((int)arguments.Number("seed", 1));
        var board = Stage.Field(arguments.Word(1, Scenery.Dusk), "fight").Board;
        host.Run(3);

        var heroes = Enumerable.Range(FirstHero, LastHero - FirstHero).Select(id => $"hero/{id}").Where(Figure.IsDefined).ToList();
        // Shuffling the cells and taking the first ones puts no two units on the same cell. The
        // list must be built at once, since the effects below need these very units.
        var units = BoardLayout.Cells.OrderBy(_ => luck.Next()).Take((int)arguments.Number("units", 30)).Select(cell =>
        {
            var unit = Stage.Unit(heroes[luck.Next(heroes.Count)]);
            unit.Owner.Position = board.PositionOf(cell.Row, cell.Column);
            // Steps of 10 leave room between rows: a unit in row 2 has 31 and its effect 32, still
            // below the 41 of row 3.
            unit.SortingOrder = 11 + cell.Row * 10;
            unit.FlipX = cell.Column >= BoardLayout.FirstRivalColumn;
            unit.Play(luck.Next(3) == 0 ? "idle" : "attack1", loop: true);
            unit.Advance(luck.NextSingle());
            return unit;
        }).ToList();

        var addresses = EffectLibrary.Shared.Addresses.Where(address => address.Name.StartsWith("skill/")).OrderBy(_ => luck.Next());
        foreach (var (i, address) in addresses.Take((int)arguments.Number("effects", 40)).Index())
        {
            // Goes round the units: with 30 units and 40 effects the first ten get two each.
            var unit = units[i % units.Count];
            var effect = Effect.Create(address.Name)!;
            effect.Owner.Position = unit.Owner.Position + Stage.AnchorOf(address.Recipe.On);
            effect.SortingOrder = unit.SortingOrder + 1;
            // Stops each effect at 15 to 70 % of its course, counting at most 2 of its duration:
            // one of 5 is moved on by .3 to 1.4.
            effect.Advance(Math.Min(address.Recipe.Duration, 2) * float.Lerp(.15f, .7f, luck.NextSingle()));
        }
        host.SavePicture(arguments.Word(0));
    }
}
