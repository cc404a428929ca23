using System.Numerics;

namespace Lampshore.Game;

/// <summary>A feature that begins locked: what opens it, and how that is announced.</summary>
public sealed class GuideInfo(DesignRow row)
{
    const int ByStage = 3;

    public readonly int id = row.Int("ID");

    /// <summary>The name of its button.</summary>
    public readonly string name = row.Text("Name");

    public readonly string nameshow = row.Text("NameShow"), icon = row.Text("Icon"), des = row.Text("Des");

    /// <summary>What <see cref="unlockcondition"/> counts: 1 tutorial steps, 2 account levels, 3 adventure stages.</summary>
    public readonly int locktype = row.Int("LockType");

    public readonly int unlockcondition = row.Int("UnLockCondition");

    /// <summary>Its opening is announced.</summary>
    public readonly bool needshow = row.Flag("NeedShow");

    /// <summary>The style of that announcement: 0 a large button, 1 a small one with its name.</summary>
    public readonly int btntype = row.Int("BtnType");

    /// <summary>1 when it has a tutorial.</summary>
    public readonly int haveguide = row.Int("HaveGuide");

    public readonly Vector3 offset = row.Optional("Offset").Reals() switch
    {
        [] => Vector3.Zero,
        [var x] => new(x, 0, 0),
        [var x, var y, ..] => new(x, y, 0),
    };

    /// <summary>An adventure stage opens it, and the player has cleared that stage.</summary>
    public bool IsOpenByStage => locktype == ByStage && LocalData.IsStageCleared(unlockcondition);
}
