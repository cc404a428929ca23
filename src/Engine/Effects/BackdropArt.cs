using System.Numerics;
using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Effects;

/// <summary>A backdrop as it was written: layers and things in screen pixels. Damaged lines are reported and left out.</summary>
public sealed class BackdropArt
{
    /// <summary>What is painted: the screen, and as much around it as the camera's usual steps aside bring into view.</summary>
    public static readonly SKRect Bounds = new(-130, -20, Screen.Width + 130, Screen.Height + 20);

    const float ThingSize = 100;

    /// <summary>Lines that are not painted but read by who sets the backdrop up.</summary>
    static readonly string[] notes = ["plate", "light", "fight", "size"];

    readonly EffectLibrary library;

    BackdropArt(EffectLibrary library, List<DataLine> lines)
    {
        this.library = library;
        Lines = lines;
    }

    public IReadOnlyList<DataLine> Lines { get; }

    public Palette Palette => library.Atlas.Palette;

    /// <summary>What its line "size width,height" says, or else the screen's.</summary>
    public SKSize Size => Lines.FirstOrDefault(line => line.Key == "size") is { } size ? new(size.Point(size.Word(0))) : Screen.Bounds.Size;

    public static IEnumerable<string> Names(EffectLibrary library, string folder = "backdrops") =>
        library.Content.List($"{EffectLibrary.Folder}/{folder}", "*.txt").Select(path => Path.GetFileNameWithoutExtension(path));

    public static BackdropArt? Find(EffectLibrary library, string name, string folder = "backdrops") =>
        library.Content.ReadLines($"{EffectLibrary.Folder}/{folder}/{name}.txt") is { Count: > 0 } lines ? new(library, lines) : null;

    /// <summary>Hands over each line with that key. One that turns out to be damaged is reported.</summary>
    public void ReadAll(string key, Action<DataLine> read) => library.Read(Lines.Where(line => line.Key == key), read);

    /// <summary>Safe on any thread.</summary>
    public void Paint(SKCanvas canvas)
    {
        canvas.Clear(Shading.Ink);
        PaintLayers(canvas);
    }

    /// <summary>Where no layer lies, the canvas stays as it is.</summary>
    public void PaintLayers(SKCanvas canvas)
    {
        using var layers = new Layers(canvas, Palette, Size.Width);
        library.Read(library.LinesIn("things"), layers.AddThing);
        library.Read(Lines.Where(line => !notes.Contains(line.Key)), layers.Paint);
    }

    /// <summary>Draws things that a line asks for, each through its matrix. Safe on any thread.</summary>
    public void Lay(SKCanvas canvas, DataLine asking, IEnumerable<(string Thing, SKColor Color, SKMatrix Place)> pieces)
    {
        using var layers = new Layers(canvas, Palette, Size.Width);
        library.Read(library.LinesIn("things"), layers.AddThing);
        library.Read([asking], line =>
        {
            foreach (var (thing, color, place) in pieces) layers.Put(layers.Thing(line, thing, [color]), place);
        });
    }

    sealed class Layers(SKCanvas canvas, Palette palette, float width) : IDisposable
    {
        readonly Dictionary<string, DataLine> things = [];
        readonly Dictionary<(string Thing, SKColor Color), ShapePainter> painted = [];
        readonly ShapePainter loose = new(palette, [SKColors.White]);

        public void AddThing(DataLine line)
        {
            if (line.Key != "thing") throw line.Error($"expected 'thing', found '{line.Key}'");
            if (!things.TryAdd(line.Word(0), line)) throw line.Error($"thing '{line.Word(0)}' exists twice");
        }

        public void Paint(DataLine line)
        {
            switch (line.Key)
            {
                case "put": Put(Thing(line, line.Word(3, "white")), line.Point(line.Word(1)), line.Number(2)); break;
                case "row": Row(line); break;
                case "strew": Strew(line); break;
                case "ridge": Ridge(line); break;
                default: Layer(line); break;
            }
        }

        public void Dispose()
        {
            foreach (var painter in painted.Values.Append(loose)) painter.Dispose();
        }

        void Layer(DataLine line)
        {
            int before = loose.Areas.Count;
            loose.Add(line);
            foreach (var area in loose.Areas.Skip(before)) area.Draw(canvas);
        }

        ShapePainter Thing(DataLine line, string color) => Thing(line, line.Word(0), palette.Read(color, [SKColors.White], line));

        public ShapePainter Thing(DataLine line, string name, SKColor[] tint)
        {
            if (painted.TryGetValue((name, tint[0]), out var painter)) return painter;
            var thing = things.GetValueOrDefault(name) ?? throw line.Error($"no thing '{name}'");
            painter = painted[(name, tint[0])] = new(palette, tint);
            thing.Children.ForEach(painter.Add);
            return painter;
        }

        /// <summary>Its foot stands at the place; a size below 0 mirrors it.</summary>
        void Put(ShapePainter thing, Vector2 at, float size) =>
            Put(thing, SKMatrix.CreateScaleTranslation(size / ThingSize, Math.Abs(size) / ThingSize, at.X, at.Y));

        public void Put(ShapePainter thing, SKMatrix place)
        {
            canvas.Save();
            canvas.Concat(place);
            thing.Draw(canvas);
            canvas.Restore();
        }

        /// <summary>"row THING COUNT x,y x,y SIZE [COLOUR]": evenly from one place to the other.</summary>
        void Row(DataLine line)
        {
            int count = (int)line.Number(1);
            var from = line.Point(line.Word(2));
            var to = line.Point(line.Word(3));
            for (int i = 0; i < count; i++)
                Put(Thing(line, line.Word(5, "white")), Vector2.Lerp(from, to, i / Math.Max(count - 1f, 1)), line.Number(4));
        }

        /// <summary>"strew THING COUNT x,y width,height SMALL..LARGE SEED [COLOUR]": over an ellipse, from back to front.</summary>
        void Strew(DataLine line)
        {
            var middle = line.Point(line.Word(2));
            var extent = line.Point(line.Word(3));
            var luck = new Random((int)line.Number(5));
            var (small, large) = new WordReader(line, start: 4).Range();
            var places = Enumerable.Range(0, Math.Max((int)line.Number(1), 0)).Select(_ =>
            {
                var (sin, cos) = MathF.SinCos(luck.NextSingle() * MathF.Tau);
                var at = middle + new Vector2(cos, sin) * extent * MathF.Sqrt(luck.NextSingle()) / 2;
                return (At: at, Size: float.Lerp(small, large, luck.NextSingle()) * (luck.Next(2) == 0 ? -1 : 1));
            });
            foreach (var (at, size) in places.OrderBy(place => place.At.Y)) Put(Thing(line, line.Word(6, "white")), at, size);
        }

        /// <summary>"ridge TOP BOTTOM y HEIGHT COUNT SEED [round]": mountains or hills from side to side.</summary>
        void Ridge(DataLine line)
        {
            const float Left = -320, Foot = 1300;
            float right = width + 360;
            float y = line.Number(2);
            float height = line.Number(3);
            int count = Math.Max((int)line.Number(4), 1);
            var luck = new Random((int)line.Number(5));
            bool jagged = line.Word(6, "") != "round";
            float step = (right - Left) / count;
            List<Knot> knots = [new(new(Left, Foot), Corner: true)];
            for (int i = 0; i <= count; i++)
            {
                float x = Left + i * step;
                knots.Add(new(new(x, y - height * Between(.45f, 1)), jagged));
                if (jagged) knots.Add(new(new(x + step * Between(.4f, .6f), y - height * Between(0, .3f)), Corner: true));
            }
            knots.Add(new(new(right + step, Foot), Corner: true));

            using var outline = Curves.Through(knots, closed: true);
            using var area = Area.Downward(outline, palette.Color(line, 0), palette.Color(line, 1));
            area.Draw(canvas);

            float Between(float low, float high) => float.Lerp(low, high, luck.NextSingle());
        }
    }
}
