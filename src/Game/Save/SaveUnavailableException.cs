namespace Lampshore.Game;

/// <summary>
/// The save is in use by another instance of the game, or the disk refuses it. It has not been touched, and the game must not go on
/// without it. The message is meant for the player.
/// </summary>
public sealed class SaveUnavailableException(string message, Exception? cause = null) : Exception(message, cause);
