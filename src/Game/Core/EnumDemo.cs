using System.ComponentModel;
using System.Reflection;

namespace Lampshore.Game;

/// <summary>The names under which the player knows the members of enumerations.</summary>
public static partial class EnumDemo
{
    const string Unknown = "UNKNOWN";

    /// <summary>The member's <see cref="DescriptionAttribute"/>, or else its name.</summary>
    public static string GetDescription(Type t, object v) =>
        Enum.GetName(t, v) is { } name ? t.GetField(name)!.GetCustomAttribute<DescriptionAttribute>()?.Description ?? name : Unknown;

    /// <inheritdoc cref="GetDescription"/>
    public static string Description(this Enum member) => GetDescription(member.GetType(), member);
}
