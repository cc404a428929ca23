namespace Lampshore.Game;

/// <summary>The formation that a field's team follows. The formation chooser works on the field's own record.</summary>
public sealed class FormationInfoVo(int id, int priorityType)
{
    /// <summary>Below 1 for none.</summary>
    public int id = id;

    /// <summary>Who gets a place: 1 by rating, 2 by quality, 3 by vocation; 0 with no formation.</summary>
    public int priorityType = priorityType;

    /// <summary>The player has placed a hero by hand.</summary>
    public void Reset()
    {
        id = 0;
        priorityType = 0;
    }
}
