namespace Lampshore.Game;

/// <summary>A purchase whose payment has not been confirmed yet.</summary>
public sealed class paystrInfo
{
    /// <summary>The <see cref="count"/> of an order that has been given up: it is remembered for this run only.</summary>
    public const int GivenUp = 100;

    [Column("OrderIDStr")] public string orderid = "";
    [Column("PropID")] public string propid = "";

    /// <summary>Attempts to verify it.</summary>
    [Column("Count")] public int count;

    public bool hasSendMessage;
}
