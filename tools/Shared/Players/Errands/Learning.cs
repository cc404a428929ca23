using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>The first stages, and every lesson that waits behind a door of the hub.</summary>
sealed class Learning(Hands hands) : Errand(hands)
{
    readonly Beginner beginner = new(hands);

    /// <summary>It begins at the title, where no door is open yet.</summary>
    public override bool IsDone => !IsWanted;

    protected override HubEntry Door => Doors.Adventure;

    protected override bool IsWanted => Lessons.Chain.Value < ChainState.Ranked || Beginner.Curiosity != null;

    public override void Move(GPanelBase screen) => beginner.Move(screen);

    protected override UiObject? Next(GPanelBase screen) => null;
}
