namespace Lampshore.Desktop;

/// <summary>The machine refuses something that the game cannot do without. The message is a sentence for the player.</summary>
public sealed class PlatformException(string problem) : Exception($"{problem} ({SDL_GetError()}).");
