namespace Lampshore.Game;

/// <summary>What the pump hands the server's calls to.</summary>
public abstract class Command
{
    public abstract IGameServiceMethodInvoker Invoker { get; }

    public IGameServerService Session { get; set; }

    public void Bind(IGameServerService session) => Session = session;

    public void Invoke(Message message) => Invoker.Invoke(this, message.Method, message.Argument);
}
