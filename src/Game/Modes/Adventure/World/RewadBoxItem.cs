/*
 * Holds one star box of the shown scene: Refresh takes its rewards and state from the save, and
 * the map then looks for needGet to find the next box to open. The static rules work on any scene,
 * so Claimable can also serve scenes that are not shown.
 */
namespace Lampshore.Game;

/// <summary>One of a scene's four star boxes.</summary>
public sealed class RewadBoxItem : GPanelBase
{
    const int StarsPerBox = 3;

    public RewadBoxItem(UiComponent component, int index)
    {
        Init(component);
        // Index comes first, because the title below reads Threshold.
        Index = index;
        gcom.Title = $"{Threshold}";
        gcom.SetClick(() => Ui.Notice(GetController("c1").IsOn ? "已经打开过了" : $"集满{Threshold}颗星就会打开"));
    }

    public int Index { get; }
    public int Threshold => ThresholdOf(Index);
    public List<Reward> rewards { get; private set; } = [];

    /// <summary>It can be claimed now.</summary>
    public bool needGet { get; private set; }

    public static List<int> Claimable(MapSceneInfo scene) =>
        [.. Enumerable.Range(0, SceneRewardState.Boxes).Where(box => CanBeClaimed(scene, box))];

    public void Refresh(MapSceneInfo scene)
    {
        rewards = scene.rewardlist[Index];
        needGet = CanBeClaimed(scene, Index);
        GetController("c1").IsOn = IsClaimed(scene, Index);
    }

    /// <summary>
    /// Box 0 needs 3 stars and box 3 needs 12.
    /// </summary>
    static int ThresholdOf(int box) => StarsPerBox * (box + 1);

    /// <summary>
    /// A scene with no saved state yields null, which counts as unclaimed.
    /// </summary>
    static bool IsClaimed(MapSceneInfo scene, int box) => Save.GetSceneRewardState(scene.id)?.boxrewardstate[box] == 1;

    static bool CanBeClaimed(MapSceneInfo scene, int box) => !IsClaimed(scene, box) && scene.GetStarTotalCount() >= ThresholdOf(box);
}
