using System.Collections;

namespace Lampshore.Game;

// The boxes that fall from monsters, each with a magic card in it.
public sealed partial class BattleField
{
    /// <summary>After the fight the boxes lie there for a moment; then their cards have time to fly into the bag.</summary>
    static readonly Wait beforePickUp = Wait.RealSeconds(1), afterPickUp = Wait.RealSeconds(1.5f);

    /// <summary>The cards from this fight's boxes. They are for the next one, so the end of this one does not use them up.</summary>
    readonly List<EquipInfoVo> pickedUp = [];

    /// <summary>A box falls where the unit stands.</summary>
    public void DropEquip(int id, Hero h)
    {
        if (GameManager.localdata.GetMagicCard(id) is not { } card) return;
        var drop = new SceneObject("drop", Owner) { Position = h.Owner.Position }.Add<Drop>();
        drop.Init(id, card.name, card.quality, h.skeleton.SortingOrder + 1, this);
        droplist.Add(drop);
    }

    /// <summary>The participant gets what has fallen, as far as its bag has room.</summary>
    public IEnumerator CheckDrop()
    {
        if (droplist.Count == 0) yield break;
        yield return beforePickUp;
        droplist.ForEach(PickUp);
        droplist.Clear();
        yield return afterPickUp;
        yield return Wait.FixedStep;
    }

    void PickUp(Drop drop)
    {
        bool taken = player.AddEquip(drop.equipid, leaving: CardsOfThisFight().Count());
        if (taken) pickedUp.Add(player.equipBagList[^1]);
        ShowEffect("2D_PickItem_01", drop.Owner.Position, drop.SortingOrder + 1);
        if (this == mine && this == current)
        {
            AudioManager.GetInstance().PlaySound("battle/PickItem_01");
            Hud.EquipPickUpEffect(drop, taken);
        }
        drop.Owner.Destroy();
    }

    /// <summary>The held cards that lasted for the fight which is over, the last one first.</summary>
    IEnumerable<EquipInfoVo> CardsOfThisFight() => Enumerable.Reverse(player.equipBagList)
        .Where(held => Data.GetMagicCard(held.id)?.useType == MagicCardUseType.Round && !pickedUp.Contains(held));
}
