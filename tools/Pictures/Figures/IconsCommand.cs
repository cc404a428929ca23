/*
 * Draws the icons whose name or file name contains the word, in matching case, onto one contact
 * sheet; without a word the empty string matches them all.
 */
using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Pictures;

sealed class IconsCommand : Command
{
    const float Gap = 6;

    public override string Usage => "icons OUT.png [WORD] [--size PIXELS]";
    public override string Summary => "The icons; with a word, those that have it in their name or in their file's.";

    public override void Run(Arguments arguments)
    {
        string word = arguments.Word(1, "");
        // The default of 96 asks for cells of 108, which the sheet makes 109; taking the gap off
        // both sides again leaves 97.
        float size = arguments.Number("size", 96) + 2 * Gap;
        var icons = Icons.All.Where(icon => icon.Name.Contains(word) || Path.GetFileName(icon.Place.File).Contains(word)).ToList();
        if (icons.Count == 0) throw new UsageException($"No icon goes by '{word}'");

        using var sheet = new ContactSheet(icons.Count, new(size, size), ContactSheet.Night);
        foreach (var icon in icons) sheet.Add(icon.Name, (canvas, cell) => icon.Draw(canvas, SKRect.Inflate(cell, -Gap, -Gap)));
        sheet.Save(arguments.Word(0));
    }
}
