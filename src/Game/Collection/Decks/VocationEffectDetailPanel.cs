/*
 * Hands itself to Unbuilt.Reached when Refresh is called, and uses neither argument.
 */
namespace Lampshore.Game;

public sealed class VocationEffectDetailPanel : UnbuiltScreen<VocationEffectDetailPanel>
{
    public void Refresh(VocationSkillProgress vocationSkillProgress, bool battleEnter) => Unbuilt.Reached(this);
}
