using System.Reflection;

namespace Lampshore.Game;

/// <summary>The method id under which an operation of a service travels.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CallAttribute(int id) : Attribute
{
    public int Id => id;

    /// <summary>The operation of the other side that answers it.</summary>
    public string? Reply { get; set; }

    internal static CallAttribute Of(MethodInfo operation) => operation.GetCustomAttribute<CallAttribute>()
        ?? throw new InvalidOperationException($"{operation.Name} has no id to travel under");
}

/// <summary>Where a proxy places its calls. The bytes are null for an operation without an argument.</summary>
public interface IGameServiceMethodCaller
{
    void Invoke(object obj, int method, byte[]? bytes);
}

/// <summary>Turns a received envelope back into a call.</summary>
public interface IGameServiceMethodInvoker
{
    void Invoke(int method, byte[]? bytes);
    void Invoke(object obj, int method, byte[]? bytes);
}

/// <summary>The operations of a service interface by their ids. That interface is all there is to write for a service.</summary>
public static class Service<T>
{
    static readonly Dictionary<int, MethodInfo> operations = typeof(T).GetInterfaces().Append(typeof(T))
        .SelectMany(part => part.GetMethods()).ToDictionary(operation => CallAttribute.Of(operation).Id);

    public static MethodInfo? Find(int method) => operations.GetValueOrDefault(method);

    public static int IdOf(string name) => operations.Single(operation => operation.Value.Name == name).Key;

    /// <summary>The name of the operation that answers this one; none if nothing does.</summary>
    public static string? ReplyTo(int method) => Find(method) is { } operation ? CallAttribute.Of(operation).Reply : null;
}

/// <summary>Stands for the other side's service: each call of it is encoded and handed to the caller.</summary>
public abstract class ServiceProxy<TProxy, T> : DispatchProxy where TProxy : ServiceProxy<TProxy, T>
{
    IGameServiceMethodCaller caller;

    public static T Over(IGameServiceMethodCaller caller)
    {
        ArgumentNullException.ThrowIfNull(caller);
        var service = Create<T, TProxy>();
        if (service is not TProxy proxy) throw new InvalidOperationException($"{typeof(TProxy).Name} is no proxy of {typeof(T).Name}");
        proxy.caller = caller;
        return service;
    }

    protected override object? Invoke(MethodInfo? operation, object?[]? arguments)
    {
        ArgumentNullException.ThrowIfNull(operation);
        byte[]? bytes = arguments is [var argument] ? ProtoSerializer.Serialize((ISerializable)argument!) : null;
        caller.Invoke(this, CallAttribute.Of(operation).Id, bytes);
        return null;
    }
}

/// <param name="service">The target of calls that name none.</param>
public abstract class ServiceInvoker<T>(T? service) : IGameServiceMethodInvoker where T : class
{
    public void Invoke(int method, byte[]? bytes) =>
        Invoke(service ?? throw new InvalidOperationException("service is null."), method, bytes);

    public void Invoke(object obj, int method, byte[]? bytes)
    {
        var operation = Service<T>.Find(method)
            ?? throw new InvalidOperationException($"service:{obj.GetType().Name} method:{method} not found.");
        object[] arguments = operation.GetParameters() is [var parameter]
            ? [ProtoSerializer.Deserialize(parameter.ParameterType, bytes)]
            : [];
        operation.Invoke((T)obj, BindingFlags.DoNotWrapExceptions, binder: null, arguments, culture: null);
    }
}
