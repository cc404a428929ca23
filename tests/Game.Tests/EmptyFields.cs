using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Lampshore.Tests;

/// <summary>
/// Screens, units and records are filled after they have been made. The compiler sees that it happens, but not when. So this asks in its
/// place: where is nothing, although the type says that there always is something? What [AllowNull] stands on may be empty.
/// </summary>
static class EmptyFields
{
    const BindingFlags OfType = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Assembly game = typeof(GameManager).Assembly;
    static readonly Dictionary<Type, List<(FieldInfo Field, string? Promise)>> fieldsOf = [];

    /// <summary>In all that the open screens, the scene, the match and the save lead to.</summary>
    public static HashSet<string> Find()
    {
        var (found, seen, waiting) = (new HashSet<string>(), new HashSet<object>(ReferenceEqualityComparer.Instance), new Stack<object>());
        UIControlG.OpenPanels().ForEach(Visit);
        foreach (var root in World.Roots) root.GetAllWithin<Component>().ForEach(Visit);
        if (BattleField.mine != null) Visit(BattleManager.GetInstance());
        if (MainMenu.Current != null) Visit(Shared.Save); // at the title it may be half read
        while (waiting.TryPop(out object? thing))
        {
            if (thing is IDictionary table) Visit(table.Values);
            else if (thing is ICollection items) foreach (object? item in items) Visit(item);
            else foreach (var (field, promise) in FieldsOf(thing.GetType()))
            {
                if (field.GetValue(thing) is { } value) Visit(value);
                else if (promise != null) found.Add(promise);
            }
        }
        return found;

        void Visit(object? thing)
        {
            bool isOurs = thing is ICollection || thing?.GetType() is { IsClass: true } type && type.Assembly == game;
            bool isUnbuilt = thing is GPanelBase { transform: null } or BattleField { Enabled: false }; // a stand-in without a board
            if (isOurs && !isUnbuilt && thing is not Delegate && seen.Add(thing!)) waiting.Push(thing!);
        }
    }

    static List<(FieldInfo Field, string? Promise)> FieldsOf(Type type)
    {
        if (fieldsOf.TryGetValue(type, out var known)) return known;
        List<(FieldInfo, string?)> fields = [];
        for (var part = type; part?.Assembly == game; part = part.BaseType)
            fields.AddRange(part.GetFields(OfType).Where(field => !field.FieldType.IsValueType).Select(field => (field, PromiseOf(field))));
        return fieldsOf[type] = fields;
    }

    /// <summary>The name of what is never empty. A property that works out its answer may well keep nothing.</summary>
    static string? PromiseOf(FieldInfo field)
    {
        var context = new NullabilityInfoContext();
        var type = field.DeclaringType!;
        var property = field.Name[0] == '<' ? type.GetProperty(field.Name[1..field.Name.IndexOf('>')], OfType) : null;
        if (field.Name[0] == '<' && property?.GetMethod?.IsDefined(typeof(CompilerGeneratedAttribute)) != true) return null;
        var state = property != null ? context.Create(property) : context.Create(field);
        bool isPromised = state is { ReadState: NullabilityState.NotNull, WriteState: not NullabilityState.Nullable };
        return isPromised ? $"{type.Name}.{property?.Name ?? field.Name}" : null;
    }
}
