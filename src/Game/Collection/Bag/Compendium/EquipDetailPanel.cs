namespace Lampshore.Game;

/// <summary>The volume of the magic cards: the variants of one, which share their joke, stand one below the other.</summary>
public sealed class EquipDetailPanel() : DicBook<EquipDetailPanel, LocalEquipInfo>("EquipDetailPanel", "EquipDicBtn")
{
    const int Variants = 3;

    /// <summary>Whole families come first, so that the book opens on a full page.</summary>
    protected override IEnumerable<LocalEquipInfo> EntriesOf(Quality quality) =>
        Data.GetLocalEquipByQuality(quality).OrderByDescending(piece => Data.GetLocalEquipByDifId(piece.difId).Count);

    protected override void ShowButton(UiComponent button, LocalEquipInfo piece)
    {
        button.Icon = "ui://Lib/" + piece.icons[0];
        button.Title = piece.name;
        button.Controller("quality").Index = (int)piece.quality - 1;
    }

    protected override void ShowDetail(LocalEquipInfo piece)
    {
        SetControllerState("quality", (int)piece.quality - 1);
        gcom.Loader("picture").Source = "ui://Lib/" + piece.icons[0];
        gcom.Text("name").Text = piece.name;
        gcom.Text("joke").Text = ActsAtOnce(piece) ? "" : piece.des[0];
        gcom.Transition("chosen").Play();
        var family = Data.GetLocalEquipByDifId(piece.difId);
        int first = Math.Max(0, family.IndexOf(piece) + 1 - Variants); // of a larger family, the piece itself must be among those shown
        for (int i = 0; i < Variants; i++) ShowVariant(gcom.Component($"variant{i}"), family.ElementAtOrDefault(first + i));
    }

    static void ShowVariant(UiComponent slot, LocalEquipInfo? variant)
    {
        slot.Controller("state").IsOn = variant != null;
        slot.Icon = variant == null ? "" : "ui://Lib/" + variant.icons[0];
        slot.Controller("c1").Index = variant?.star ?? 0;
        slot.Text("name").Text = variant?.name ?? "";
        slot.Text("des").Text = variant == null ? "未开放" : "";
        slot.Text("attribute").Text = variant == null ? "" : "[color=#FE890A]效果：[/color]" + EffectOf(variant);
    }

    static string EffectOf(LocalEquipInfo piece) =>
        ActsAtOnce(piece) ? piece.des[0] : piece.attribute.GetDescribe(customvalue: piece.values[0]);

    /// <summary>Such a piece raises no attribute: the number of its bonus means something else, which only its text tells.</summary>
    static bool ActsAtOnce(LocalEquipInfo piece) => Data.GetMagicCard(piece.id)?.useType == MagicCardUseType.Immediately;
}
