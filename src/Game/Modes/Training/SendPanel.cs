/*
 * Open hands the panel itself to Unbuilt.Reached and does nothing more.
 */
namespace Lampshore.Game;

public sealed class SendPanel : UnbuiltScreen<SendPanel>
{
    public void Open() => Unbuilt.Reached(this);
}
