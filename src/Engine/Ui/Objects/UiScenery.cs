/*
 * Collects checked name and value pairs through SetWord, and builds the artwork from them when
 * Content is asked for its picture.
 */
using System.Numerics;

namespace Lampshore.Engine.Ui;

/// <summary>A painted piece of ground (see <see cref="Scenery"/>).</summary>
sealed class UiScenery(Scenery.Kind kind) : UiObject
{
    ValueList<(string Name, string Value)> given = [];

    /// <summary>An empty value leaves the word to the drawing.</summary>
    public void SetWord(string name, string value)
    {
        if (!Words.Split(kind.Words).Contains(name)) throw new FormatException($"this scenery reads only '{kind.Words}'");
        if (value != "") Scenery.Check(name, value);
        // Dropping the earlier pair first keeps each name single, and lets an empty value simply
        // remove it.
        var others = given.Where(word => word.Name != name);
        Repaint(ref given, [.. value == "" ? others : others.Append((name, value))]);
    }

    private protected override Artwork? Content(string tint)
    {
        if (MeasuredSize.X <= 0 || MeasuredSize.Y <= 0) return null;
        string[] stops = Words.Split(given.FirstOrDefault(word => word.Name == "through").Value ?? "");
        // Keeps the order of the names and skips those not found; a centre at 50 with XY at 20
        // becomes 30.
        ValueList<Vector2> points = [.. stops.Select(name => Container?.Find(name)).OfType<UiObject>().Select(stop => stop.Center - XY)];
        // Unless a word is tinted, a different tint changes nothing here.
        return new SceneryArt(kind, Box.Size, given, points, given.Any(word => Ink.IsTinted(word.Value)) ? tint : Ink.UsualTint);
    }
}
