namespace Lampshore.Tests.Chests;

/// <summary>What the tests of summons and chests share.</summary>
public abstract class LuckTest : GameTest
{
    /// <summary>Changes with every hero or copy that is granted.</summary>
    protected static string Collection => string.Join(' ', Save.cardsaves.Select(card => $"{card.Level}/{card.Count}"));

    protected void Pass(double seconds)
    {
        double end = Time.Real + seconds;
        Host.RunUntil(() => Time.Real >= end);
    }
}
