namespace Lampshore.Game;

// The save on the server.

/// <summary>One table of the save as JSON text. The server gives it its id.</summary>
public sealed class GameEntityData : ProtoObject
{
    [Field(1)] public long Id { get; set => field = Mark(value); }
    [Field(2)] public string Name { get; set => field = Mark(value); }
    [Field(3)] public string Content { get; set => field = Mark(value); }
}

public sealed class EntityUpdateRequest : ProtoObject
{
    [Field(1)] public List<GameEntityData> GameEntities { get; } = [];
}

public sealed class EntityUpdateResponse : ProtoObject
{
    [Field(1)] public List<GameEntityData> GameEntities { get; } = [];
}

/// <summary>No call carries it.</summary>
public sealed class SaveToResponse : ProtoObject
{
    [Field(1)] public bool IsCompleted { get; set => field = Mark(value); }
}
