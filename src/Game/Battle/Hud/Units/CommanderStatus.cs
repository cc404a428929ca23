using System.Numerics;

namespace Lampshore.Game;

/// <summary>The health display that keeps over its commander's head for as long as that board is on the screen.</summary>
sealed class CommanderStatus(ChessPlayer commander) : ChessPlayerStatusUI
{
    static readonly Vector3 lift = new(0, 1.5f, 0);

    public override void Init(UiComponent component)
    {
        base.Init(component);
        gcom.Alpha = 0;
        gcom.Roams = true;
        mono.OnLateUpdate = Follow;
    }

    void Follow()
    {
        bool isSeen = BattleField.current != null && commander.field.IsCurrentOrMirror() && BattlePanel.IsInView(commander.Owner.Position);
        gcom.Alpha = isSeen ? 1 : 0;
        if (!isSeen || gcom.Container is not { } screen) return;
        gcom.Center = screen.FromWorld(commander.Owner.Position + lift);
        SetControllerState("side", (commander.teamtype == TeamType.SELF) != Camera.Main.Mirrored ? 0 : 1);
    }
}
