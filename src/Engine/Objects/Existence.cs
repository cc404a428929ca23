using System.Diagnostics.CodeAnalysis;

namespace Lampshore.Engine;

/// <summary>The one test for "is it still there", safe on null and on what was destroyed.</summary>
public static class Existence
{
    public static bool Exists([NotNullWhen(true)] this SceneObject? thing) => thing is { IsAlive: true };

    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { IsAlive: true };
}
