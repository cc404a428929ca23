/*
 * Draws the portraits of the chosen figures on a contact sheet, each on a coloured ground. Without
 * a pattern, "*" chooses all figures.
 */
using Lampshore.Engine.Figures;
using SkiaSharp;

namespace Lampshore.Pictures;

sealed class PortraitsCommand : FigureCommand
{
    const float CardShape = 1.25f, Gap = 4;

    public override string Usage => "portraits OUT.png [FIGURES] [--cards] [--size PIXELS]";
    public override string Summary => "The head icons of heroes, monsters and commanders, or their card pictures.";

    public override void Run(Arguments arguments)
    {
        bool cards = arguments.Has("cards");
        float width = arguments.Number("size", cards ? 230 : 130);
        // NameOf gives null for a figure without a portrait, and OfType drops those.
        string[] names = [.. Chosen(arguments.Word(1, "*")).Select(skeleton => Portraits.NameOf(skeleton.Name, cards)).OfType<string>()];
        if (names.Length == 0) throw new UsageException("None of these figures has a portrait");

        using var sheet = new ContactSheet(names.Length, new(width, cards ? width * CardShape : width), ContactSheet.Night);
        using var ground = new SKPaint { Color = new(0x4a, 0x62, 0x9a) };
        foreach (string name in names)
        {
            sheet.Add(name, (canvas, cell) =>
            {
                // The gap comes out of the cell here, so --size is the width of the cell: 130
                // gives a cell of 131 and a portrait of 123.
                cell.Inflate(-Gap, -Gap);
                canvas.DrawRect(cell, ground);
                Portraits.Draw(canvas, name, cell);
            });
        }
        sheet.Save(arguments.Word(0));
    }
}
