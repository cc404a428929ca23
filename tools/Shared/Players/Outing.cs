using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>An errand of one battle, or one stage. These take turns for as long as a sitting lasts.</summary>
abstract class Outing(Hands hands) : Errand(hands)
{
    public override bool IsDone => HasFought ? BattlePanel.Current == null : !IsDue;

    protected bool HasFought { get; private set; }

    public override void Begin() => HasFought = false;

    public override void Move(GPanelBase screen)
    {
        HasFought |= BattlePanel.Current != null;
        base.Move(screen);
    }
}
