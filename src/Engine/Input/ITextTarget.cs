using SkiaSharp;

namespace Lampshore.Engine;

/// <summary>A field that has the keyboard (see <see cref="Input.TextTarget"/>).</summary>
public interface ITextTarget
{
    /// <summary>Where it is on the screen, in design pixels, so that the system can put its list of candidates beside it.</summary>
    SKRect Area { get; }

    /// <summary>It waits for somebody to type, and until then leaves the remote's keys and the pad to the game.</summary>
    bool OnlyListens => false;

    /// <summary>Finished text, typed or pasted.</summary>
    void Insert(string text);

    /// <summary>What an input method has so far, such as pinyin; empty when it is done or given up.</summary>
    void Compose(string text);

    /// <summary>A key went down or repeats. OK and Back come here too, and should end the entry.</summary>
    void Edit(Key key);
}
