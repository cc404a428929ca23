using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine;

/// <summary>A picture for a <see cref="SpriteRenderer"/>.</summary>
/// <param name="Size">In scene units.</param>
/// <param name="Pivot">The point that lies at the object's origin, from 0,0 (top left) to 1,1.</param>
public sealed record Sprite(string Name, SKImage Image, Vector2 Size, Vector2 Pivot);
