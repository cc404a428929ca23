namespace Lampshore.Game;

/// <summary>One rune on a "Lib/Item": name, level, picture and first bonus. The same tile can lead to the machine instead.</summary>
public sealed class RuneItem : GPanelBase
{
    /// <summary>The pages of "unload".</summary>
    public enum Look { Listed, InSlot, Shown }

    public RuneInfo info;

    public RuneItem(UiComponent component) => Init(component);

    /// <summary>Sets every page, because lists take their tiles from a pool.</summary>
    public RuneItem Refush(RuneInfo info, Look type = Look.Listed)
    {
        this.info = info;
        var bonus = info.Proprety.FirstOrDefault();
        gcom.Title = info.Name;
        gcom.Icon = info.GetIconUrl();
        gcom.Text("level").Text = $"{info.Level}";
        gcom.Text("des").Text = bonus?.NewGetDescribe() ?? "";
        gcom.Text("des1").Text = bonus?.GetValueText(usenumberfont: false, appoint: 0, reverse: false) ?? "";
        SetControllerState("c1", (int)info.ColorType - 1);
        SetControllerState("unload", (int)type);
        Turn("up");
        return this;
    }

    public void RefreshCountBySave()
    {
        int held = RuneStock.Held(info);
        ShowCount($"x{held}");
        GetController("c3").IsOn = held < 1;
    }

    public void ShowCount(string text) => gcom.Text("count").Text = text;

    public void ShowBack() => Turn("down");

    public void ShowDrawTile(bool badge)
    {
        Turn("draw");
        GetController("redPoint").IsOn = badge;
        gcom.SetClick(() => RuneDrawPanel.GetInstance().Show(true));
    }

    void Turn(string face)
    {
        GetController("c2").Page = face;
        GetController("c3").IsOn = false;
        GetController("c4").IsOn = false;
        GetController("redPoint").IsOn = false;
    }
}
