namespace Lampshore.Game;

/// <summary>An adventure stage that has been opened.</summary>
public sealed class BigLevelSave
{
    /// <summary>The most that a stage can earn; they open its hard mode.</summary>
    public const int AllStars = 3;

    [Column("ID")] public int id;

    /// <summary>The best result, 0 until the stage has been cleared.</summary>
    [Column("Star")] public int star;

    /// <summary>The best result for each of the three star conditions.</summary>
    [Column("Infos")] public List<int> finishinfos = [];

    /// <summary>The offer that follows a defeat here has been shown.</summary>
    [Column("PushTimeGift")] public bool pushTimeGift;

    /// <summary>Cleared in hard mode.</summary>
    [Column("FinishDifficulty")] public bool finishdifficulty;

    /// <summary>The chest on its road has been found, and the one in hard mode. No later run finds it again.</summary>
    [Column("ChestFound")] public bool chestFound;
    [Column("HardChestFound")] public bool hardChestFound;
}
