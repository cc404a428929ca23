namespace Lampshore.Game;

/// <summary>A tab button that reports clicks and the focus to the screen it stands on.</summary>
public class PanelButton : GPanelBase
{
    public Action onchoose, onclik, onchoosefalse;
    public TVBtnG tvbtng;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        component.SetClick(() => onclik?.Invoke());
        tvbtng = UIManager.AddTvBtnG(component);
        tvbtng.tvonchoose = () => onchoose?.Invoke();
        tvbtng.tvchoosefalse = () => onchoosefalse?.Invoke();
    }
}
