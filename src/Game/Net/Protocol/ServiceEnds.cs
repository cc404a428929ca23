/*
 * Binds the generic proxy and invoker to the service interfaces. A proxy, made by its inherited
 * Over, turns a call of the interface into a method id and bytes for an IGameServiceMethodCaller.
 * The invoker for the same interface finds the operation by that id, decodes the argument and
 * calls the target. Both take the ids from the Call attributes on the interface, so a new
 * operation needs no change here.
 */
namespace Lampshore.Game;

// The two ends of each service. The proxies are not sealed, because the runtime derives the class that has the methods.

public class GameServerServiceProxy : ServiceProxy<GameServerServiceProxy, IGameServerService>;
/// <summary>
/// A proxy names itself as the first type argument, because Over has DispatchProxy derive the
/// runtime class from it.
/// </summary>
public class GameServerUnknownServiceProxy : ServiceProxy<GameServerUnknownServiceProxy, IGameServerUnknownService>;
public class GameServerWaitServiceProxy : ServiceProxy<GameServerWaitServiceProxy, IGameServerWaitService>;
public class GameServerGameServiceProxy : ServiceProxy<GameServerGameServiceProxy, IGameServerGameService>;
public class GameClientServiceProxy : ServiceProxy<GameClientServiceProxy, IGameClientService>;
public class BattleServerCommandProxy : ServiceProxy<BattleServerCommandProxy, IBattleServerCommand>;
public class UnauthorizedBattleServerCommandProxy : ServiceProxy<UnauthorizedBattleServerCommandProxy, IUnauthorizedBattleServerCommand>;
public class AuthorizedBattleServerCommandProxy : ServiceProxy<AuthorizedBattleServerCommandProxy, IAuthorizedBattleServerCommand>;
public class BattleClientCommandProxy : ServiceProxy<BattleClientCommandProxy, IBattleClientCommand>;

/// <summary>
/// The service may be left out if the target is passed with each call, through the Invoke overload
/// that takes an object. The overload without one throws when there is no service.
/// </summary>
public sealed class GameServerServiceMethodInvoker(IGameServerService? service = null) : ServiceInvoker<IGameServerService>(service);
public sealed class GameServerUnknownServiceMethodInvoker(IGameServerUnknownService? service = null)
    : ServiceInvoker<IGameServerUnknownService>(service);
public sealed class GameServerWaitServiceMethodInvoker(IGameServerWaitService? service = null)
    : ServiceInvoker<IGameServerWaitService>(service);
public sealed class GameServerGameServiceMethodInvoker(IGameServerGameService? service = null)
    : ServiceInvoker<IGameServerGameService>(service);
public sealed class GameClientServiceMethodInvoker(IGameClientService? service = null) : ServiceInvoker<IGameClientService>(service);
public sealed class BattleServerCommandMethodInvoker(IBattleServerCommand? service = null) : ServiceInvoker<IBattleServerCommand>(service);
public sealed class UnauthorizedBattleServerCommandMethodInvoker(IUnauthorizedBattleServerCommand? service = null)
    : ServiceInvoker<IUnauthorizedBattleServerCommand>(service);
public sealed class AuthorizedBattleServerCommandMethodInvoker(IAuthorizedBattleServerCommand? service = null)
    : ServiceInvoker<IAuthorizedBattleServerCommand>(service);
public sealed class BattleClientCommandMethodInvoker(IBattleClientCommand? service = null) : ServiceInvoker<IBattleClientCommand>(service);
