namespace Lampshore.Game;

/// <summary>How a stage's rewards are rolled and listed. The tables' own lists are never changed.</summary>
public static class StageRewards
{
    /// <summary>From these chances per mille on, a drop is called likely: in the normal stage detail, and elsewhere.</summary>
    public const int LikelyWhenNormal = 500, LikelyWhenHard = 101;

    public const int Certain = 1000;

    public static List<Reward> GetDrop(ChallengeLevelInfo stage) =>
        [.. stage.Drops.Where(drop => Rng.Range(0, Certain) < drop.probability).Select(RewardOf)];

    public static List<Reward> Sorted(IEnumerable<Reward> rewards) =>
        [.. rewards.OrderBy(reward => reward.GetQuality()).ThenBy(reward => !reward.IsCurrency()).ThenBy(reward => reward.id)];

    /// <summary>A whole hero is one, whatever number of copies it stands for.</summary>
    public static List<RewardItem> Show(UiList list, IEnumerable<Reward> rewards, bool received = false)
    {
        var items = RewardItem.Fill(list, Sorted(Reward.MergedForGrant(rewards)));
        foreach (var item in items)
        {
            item.Form = RewardForm.Counted;
            item.GetController("c10").IsOn = received;
            if (item.reward?.type == RewardType.Hero) item.gcom.Text("count").Text = "x1";
        }
        return items;
    }

    /// <summary>What the stage may drop, each with a word for its odds.</summary>
    public static List<RewardItem> ShowDrops(UiList list, ChallengeLevelInfo stage, int likelyFrom)
    {
        var drops = stage.Drops.OrderBy(drop => Data.GetMaterialInfoById(drop.id)?.quality).ThenBy(drop => drop.id).ToList();
        var items = RewardItem.Fill(list, drops.Select(RewardOf), RewardForm.Drop);
        foreach (var (item, drop) in items.Zip(drops))
        {
            item.GetController("c3").Page = "plain";
            item.gcom.Text("name").Text = drop.probability >= Certain ? "必定获取" : drop.probability < likelyFrom ? "小概率" : "大概率";
        }
        return items;
    }

    /// <summary>The item that has the focus gives its name.</summary>
    public static void NameOnFocus(IEnumerable<RewardItem> items, UiText hint)
    {
        foreach (var item in items)
        {
            var button = UIManager.AddTvBtnG(item.gcom);
            button.Preview(() => hint.Text = item.reward?.GetName() ?? "");
            button.tvchoosefalse = () => hint.Text = "";
        }
    }

    static Reward RewardOf(ChallengeDrop drop) => new(RewardType.Material, drop.id, drop.count);
}
