using System.Numerics;

namespace Lampshore.Game;

/// <summary>A box that hops out of a fallen monster, shows the name of what is in it, and waits for the end of the fight.</summary>
public sealed class Drop : Component
{
    const float HopSeconds = .65f, HopHeight = .52f, BoxScale = .34f;

    static readonly Vector3 hop = new(1, -.2f, 0);

    /// <summary>The chests whose colours are those of the qualities, from green to orange.</summary>
    static readonly int[] chests = [6, 2, 5, 3];

    public int equipid;
    public string equipName;
    public Quality equipQuality;
    public BattleField field;
    public bool hasDropped;

    public int SortingOrder { get; private set; }

    public void Init(int id, string name, Quality quality, int sortingOrder, BattleField field)
    {
        equipid = id;
        equipName = name;
        equipQuality = quality;
        SortingOrder = sortingOrder;
        this.field = field;
        var box = GameManager.InitChest((BoxType)chests.Nth((int)quality));
        box.Owner.SetParent(Owner);
        box.Owner.LocalScale = new(BoxScale);
        box.SortingOrder = sortingOrder;
        Owner.TweenJump(Owner.Position + hop, HopHeight, 1, HopSeconds).Eased(Ease.Linear).OnComplete(Land);
    }

    public void ShowEquipName()
    {
        if (hasDropped && field == BattleField.current) BattleScreen.Current.ShowEquipNameLabel(this);
    }

    void Land()
    {
        hasDropped = true;
        ShowEquipName();
    }
}
