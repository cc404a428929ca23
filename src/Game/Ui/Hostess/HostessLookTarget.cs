using System.Numerics;

namespace Lampshore.Game;

/// <summary>Marks something that the hostess can look at.</summary>
public sealed class HostessLookTarget : Component
{
    public Vector3 Position => Owner.Position;
}
