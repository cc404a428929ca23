namespace Lampshore.Game;

/// <summary>Sets how well the computer player on the screen plays. Only test battles have these buttons.</summary>
public sealed class AIDegreeBtn(AIDegree degree) : GPanelBase
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        component.SetClick(Choose);
    }

    public void Refresh(BattleField field)
    {
        gcom.Visible = !field.isSelf();
        GetController("c1").IsOn = field.player.degree == degree;
    }

    void Choose()
    {
        if (BattleManager.GetInstance().battletype != BattleType.BattleTest) return;
        BattleManager.Viewed.player.degree = degree;
        BattlePanel.Existing.RefreshFieldDegree(BattleManager.Viewed);
    }
}
