namespace Lampshore.Game;

// The screens of these do not exist yet.
public sealed partial class LiveBattleScreen
{
}
