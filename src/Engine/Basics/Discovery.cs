using System.Reflection;

namespace Lampshore.Engine;

public static class Discovery
{
    /// <summary>
    /// One of every class in the assembly that is a <typeparamref name="T"/>, by name: adding such a class needs no list to be kept.
    /// </summary>
    public static IEnumerable<T> All<T>(Assembly assembly) => assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(T)))
        .OrderBy(type => type.Name, StringComparer.Ordinal)
        .Select(type => (T)Activator.CreateInstance(type, nonPublic: true)!);
}
