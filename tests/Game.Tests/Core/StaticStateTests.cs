/*
 * Searches the game's assembly by reflection for settable static fields that still hold something
 * after a game has ended. The test lists them on a restarted engine, plays through the hub and a
 * ranked battle, restarts the engine and expects no new names. Held does the search, and IsEmpty
 * decides what counts as nothing.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Lampshore.Tests.Core;

public sealed class StaticStateTests : GameTest
{
    /// <summary>Whoever fails here with a new static member resets it in <see cref="Runtime.Stopped"/>.</summary>
    [Fact]
    public void Nothing_of_a_played_game_outlives_its_end()
    {
        Host.Restart();
        // Copied at once because the query is lazy: read only at the end, it would contain the
        // leftovers too and so hide them.
        string[] before = [.. Held()];
        Restart();
        OpenHub();
        BattleManager.GetInstance().StartRankBattle(BattleType.BattleRank, 5);
        Host.Run(10);
        Host.Restart();
        Assert.Equal([], Held().Except(before));
    }

    /// <summary>The game's static members that can be set, and hold something.</summary>
    static IEnumerable<string> Held() =>
        from type in typeof(GameManager).Assembly.GetTypes()
        where !type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute))
        from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        where !field.IsInitOnly && !field.IsLiteral && !IsEmpty(field.GetValue(null))
        select $"{type.Name}.{field.Name.Split('<', '>') switch { [_, var property, _] => property, _ => field.Name }}";

    /// <summary>
    /// A destroyed component counts as empty, and so does a value equal to its type's default, such
    /// as 0 or false.
    /// </summary>
    static bool IsEmpty(object? value) => value switch
    {
        null or "" or ICollection { Count: 0 } => true,
        Component component => !component.Exists(),
        ValueType number => number.Equals(Activator.CreateInstance(number.GetType())),
        _ => false,
    };
}
