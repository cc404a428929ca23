using System.Reflection;
using System.Runtime.CompilerServices;

namespace Lampshore.Engine;

/// <summary>
/// Code is compiled when it is first called, which costs a screen's first opening up to a tenth of a second. This has an idle core do it
/// beforehand. It runs none of the code, not even static constructors.
/// </summary>
public static class Precompiler
{
    const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>Generic code is left to its first call, when its types are known.</summary>
    public static void Start(params Assembly[] assemblies)
    {
        var types = assemblies.SelectMany(assembly => assembly.GetTypes());
        new Thread(() => Guard.Run(Compile, types)) { Name = nameof(Precompiler), IsBackground = true }.Start();
    }

    internal static void Compile(IEnumerable<Type> types)
    {
        foreach (var type in types.Where(type => !type.ContainsGenericParameters && !type.IsSubclassOf(typeof(Delegate))))
        {
            foreach (var method in type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared)))
            {
                if (!method.IsAbstract && !method.ContainsGenericParameters && !IsRoutine(method))
                    RuntimeHelpers.PrepareMethod(method.MethodHandle);
            }
        }
    }

    /// <summary>What the C# compiler writes for every record and every sequence, and hardly anybody calls.</summary>
    static bool IsRoutine(MethodBase method) =>
        method.Name is "ToString" or "PrintMembers" or "Deconstruct" or "<Clone>$" or "System.Collections.IEnumerator.Reset";
}
