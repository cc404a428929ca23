namespace Lampshore.Game;

/// <summary>A lesson's place in the account's two lists: how far it has come, and the page at which it resumes.</summary>
/// <param name="End">Its value when it is over.</param>
public sealed record LessonSlot(int Index, int End = 1)
{
    public int Value => Save.account.guide[Index];
    public int Step => Save.account.guidestep[Index];

    public bool IsOver => Value >= End;

    /// <summary>It has neither come anywhere nor saved a page.</summary>
    public bool IsUntouched => Value == 0 && Step == 0;

    public void Set(int value) => Save.SetGuide(Index, value);
    public void SetStep(int step) => Save.SetGuideStep(Index, step);

    /// <summary>Never lowers it. The saved page belongs to the lesson that is left behind, and goes with it.</summary>
    public void RaiseTo(int value)
    {
        if (value <= Value) return;
        Save.Atomically(() =>
        {
            Set(value);
            SetStep(0);
        });
    }
}

/// <summary>The slots of all lessons. The value of <see cref="Chain"/> is the state of the first lessons, which share it.</summary>
public static class Lessons
{
    public static readonly LessonSlot
        Chain = new(0, End: GameManager.GuideChainOver),
        Ranked = new(1),
        Runes = new(2, End: 2),
        TeamDeck = new(3),
        TeamCommander = new(4),
        Skill = new(5),
        Chests = new(6),
        Health = new(7),
        Coins = new(8),
        Spoils = new(9),
        Deck = new(10, End: 4),
        DeckButton = new(11),
        Commander = new(13),
        Awakening = new(14, End: 2),
        TeamRunes = new(15),
        MagicCard = new(16, End: 2),
        Missions = new(17),
        Deployment = new(18),
        Pouches = new(19),
        StarUp = new(20),
        Selling = new(21),
        Bag = new(22),
        Tower = new(23),
        QuickBuild = new(24),
        Dispatch = new(25, End: 2),
        Sweep = new(26),
        Difficulty = new(27),
        Advance = new(28, End: 2),
        Treasure = new(29, End: 2),
        AdventureTip = new(30),
        Training = new(31);

    static readonly List<LessonSlot> named = [.. typeof(Lessons).GetFields().Select(field => field.GetValue(null)).OfType<LessonSlot>()];

    public static IEnumerable<LessonSlot> All =>
        Enumerable.Range(0, Account.GuideSlots).Select(index => named.Find(slot => slot.Index == index) ?? new(index));
}
