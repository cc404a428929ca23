/*
 * Declares the calls between a client and a battle server, with the server's side split into those
 * before and after authorization and the client's side in one interface.
 */
namespace Lampshore.Game;

// A battle server's side of the protocol. The game never connects to one.

public interface IBattleServerCommand : IUnauthorizedBattleServerCommand, IAuthorizedBattleServerCommand;

public interface IUnauthorizedBattleServerCommand
{
    [Call(681059666)] void Login(BattleLoginRequest request);
}

public interface IAuthorizedBattleServerCommand
{
    [Call(733540774)] void Attack(BattleAttackRequest request);
    [Call(1171906388)] void GetBattleRecordList();
}

/// <summary>
/// Names repeat across the interfaces, but numbers do not: Login is 1465991718 here and 681059666
/// on the server's side, so a call must keep its own number when it is renamed.
/// </summary>
public interface IBattleClientCommand
{
    [Call(-1406196142)] void Disconnect(DisconnectionRequest request);
    [Call(2101128567)] void ShowError(GameErrorRequest request);
    [Call(1465991718)] void Login(BattleLoginResponse response);
    [Call(1983113422)] void BattleCharacterUpdated(BattleCharacterData character);
    [Call(-1050497683)] void BattlePositionUpdated(BattlePositionData position);
    [Call(-1970078363)] void BattleRecordListResult(BattleRecordDataListResponse response);
}
