using System.Globalization;
using System.Numerics;

namespace Lampshore.Game;

/// <summary>A hero on the bench or board of an adventure run.</summary>
public sealed class RoundHeroInfo
{
    public int id, lv, star;

    /// <summary>"x,y": a cell of the board, or a place on the bench and 0.</summary>
    public string _pos = "";

    public void setpos(float x, float y) => _pos = string.Create(CultureInfo.InvariantCulture, $"{x:f2},{y:f2}");

    public Vector2 getpos() => _pos?.Split(',') is [var x, var y]
        ? new(float.Parse(x, CultureInfo.InvariantCulture), float.Parse(y, CultureInfo.InvariantCulture))
        : default;
}
