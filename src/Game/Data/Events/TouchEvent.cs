namespace Lampshore.Game;

public enum ChallengeEventType
{
    AddHp, AddCoin, ReduceHp, ReduceCoin, GetEquip, LoseEquip, LoseHero, AddHero, UpStarHero, MeetMonster,
    Noting, Question, MysteriousTrader,
}

/// <summary>Something that happens at a node of the round map.</summary>
public sealed class TouchEvent(DesignRow row)
{
    public readonly int id = row.Int("ID");
    public readonly ChallengeEventType type = (ChallengeEventType)row.Int("Type");
    public readonly string des = row.Text("Des");

    /// <summary>Read according to the type. A trader's is "quality|pool,pool".</summary>
    public readonly string value = row.Text("Value");

    /// <summary>"0" for the usual icon.</summary>
    public readonly string icon = row.Text("Icon");
}
