using System.Numerics;

namespace Lampshore.Game;

public sealed class MagicCardSelectPanel : UnbuiltScreen<MagicCardSelectPanel>
{
    public void Refresh(bool show, MagicCardSelectType type, Action<Vector2>? onComplete, Action? beforeEffect = null)
    {
        if (show) Unbuilt.Reached(this);
        onComplete?.Invoke(default);
    }
}
