/*
 * Shows the run's magic cards next to the count of how many it may hold. Init reads the list once
 * and offers nothing but the way back.
 */
namespace Lampshore.Game;

/// <summary>The magic cards that the run holds. There are never more than fit side by side.</summary>
public sealed class BCEquipListPanel() : ScreenPanel<BCEquipListPanel>("BossChallenge", "BCEquipListPanel")
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        var held = TowerRun.Run.equipList;
        GetController("c1").IsOn = held.Count > 0;
        gcom.Text("count").Text = $"{held.Count}/{TowerRun.MostMagicCards}";
        foreach (var entry in held)
        {
            // An id without card data gets no face, though the count above still includes it.
            if (Data.GetMagicCard(entry.id) is not { } card) continue;
            var face = gcom.List("EquipList").AddChild(UiPackages.Create("Lib", "MagicCard"));
            _ = new MagicCardItem(face, card, MagicCardSelectType.BossChallenge, entry.IsBoss(), needtvbtng: false);
        }
        SetFocusRow(Bind("back", Close)).backBtn = Bind("CloseBtn", Close);
    }
}
