namespace Lampshore.Game;

/// <summary>What one hero has dealt, healed and taken, as its caller has worked it out. Nothing opens it.</summary>
public sealed class DpsTestPanel() : TestScreen<DpsTestPanel>("DpsTestPanel", "battle")
{
    public UiList heroHpChangeRecordList;
    public UiComponent heroDpsLabel;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetFocusRow(gcom.Child("CloseBtn"));
        BindClose();
        heroHpChangeRecordList = gcom.List("heroHpChangeRecordList");
        heroDpsLabel = gcom.Component("heroDpsLabel");
    }

    public void Refresh(Hero hero,
        double dpsProgressValue, string dpsText, double hpsProgressValue, string hpsText, double tpsProgressValue, string tpsText)
    {
        Show(true);
        if (!IsShow()) return;
        heroDpsLabel.Text("name").Text = hero.heroinfo.name;
        var head = heroDpsLabel.Component("heroHead");
        head.Icon = "ui://Lib/" + hero.heroinfo.icon;
        head.Controller("type").Index = (int)hero.heroinfo.quality;
        head.Controller("star").Index = hero.attribute.star;
        ShowBar("dps", dpsProgressValue, dpsText);
        ShowBar("hps", hpsProgressValue, hpsText);
        ShowBar("tps", tpsProgressValue, tpsText);
    }

    void ShowBar(string name, double value, string text)
    {
        var bar = heroDpsLabel.Progress(name);
        bar.Value = (float)value;
        bar.Text("value").Text = text;
    }
}
