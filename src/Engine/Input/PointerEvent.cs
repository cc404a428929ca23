using System.Numerics;

namespace Lampshore.Engine;

public enum PointerAction { Move, Down, Up, Wheel }

/// <summary>Something the mouse or a finger did.</summary>
/// <param name="Position">In the screen's design pixels.</param>
/// <param name="Wheel">Notches turned; positive shows what lies further down.</param>
public readonly record struct PointerEvent(PointerAction Action, Vector2 Position, float Wheel = 0);
