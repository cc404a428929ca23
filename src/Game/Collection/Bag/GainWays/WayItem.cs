/*
 * Fills one row of the way list and handles its buttons. Without a gain the constructor sets up
 * the map button and stops; otherwise it looks up the stage's save and data, binds Go and Clean,
 * and lets Refresh choose the row's look. CanSweep governs both that look and what Clean permits.
 */
namespace Lampshore.Game;

/// <summary>A stage that drops a material, to go to or to sweep. Without a stage it only leads to the world map.</summary>
public sealed class WayItem
{
    /// <summary>The pages of "c1".</summary>
    enum Look { Unreached, Reached, Mastered, Map, Hard, HardLocked }

    readonly EquipMaterialItem material;
    /// <summary>
    /// Null for the map row, and for a stage that has no save.
    /// </summary>
    readonly BigLevelSave? save;

    public WayItem(UiComponent component, EquipMaterialItem material, MaterialGain? gain)
    {
        this.material = material;
        gcom = component;
        Gain = gain;
        if (gain == null)
        {
            gcom.Controller("c1").Index = (int)Look.Map;
            // With no stage to name, the id is 0, which opens the map without a particular stage.
            Buttons = [Bind("Challenge", () => GoTo(Data.materiallist.Known(material.materialId).gainIDList.FirstOrDefault()?.id ?? 0))];
            return;
        }
        save = Save.GetNewLevelSave(gain.id);
        var info = Data.GetLevelInfo(gain.id, gain.ishard)!; // it is the stage's own drop
        Buttons = [Bind("Go", () => Go(gain.id)), Bind("Clean", () => Clean(info))];
        Refresh(gain, info);
    }

    public UiComponent gcom { get; }
    public MaterialGain? Gain { get; }
    public IReadOnlyList<UiObject> Buttons { get; }

    /// <summary>
    /// A hard stage must have been finished on hard, a normal one needs all its stars. Without a
    /// save both tests are false.
    /// </summary>
    bool CanSweep => Gain is { ishard: true } ? save is { finishdifficulty: true } : save is { star: >= BigLevelSave.AllStars };

    /// <summary>The player can play it now.</summary>
    public static bool CanChoose(MaterialGain gain) =>
        Save.GetNewLevelSave(gain.id) is { } stage && (!gain.ishard || stage.star >= BigLevelSave.AllStars);

    /// <summary>
    /// The first arm that fits wins, so the higher threshold must stay on top.
    /// </summary>
    static string Chance(int perMille) => perMille switch
    {
        >= StageRewards.Certain => "必定获取",
        >= StageRewards.LikelyWhenNormal => "大概率",
        _ => "小概率",
    };

    /// <summary>
    /// Focus on either button scrolls the whole row into view, not just the button.
    /// </summary>
    UiObject Bind(string name, Action click)
    {
        var button = gcom.Button(name);
        button.SetClick(click);
        UIManager.AddTvBtnG(button).RevealBy(() => ScrollPane.Reveal(gcom, true));
        return button;
    }

    void Refresh(MaterialGain gain, ChallengeLevelInfo info)
    {
        // Hard is decided first, so a hard stage without a save is HardLocked, never Unreached.
        // Sweeping is tested before Reached, which would otherwise hide Mastered.
        var look = gain.ishard ? (CanChoose(gain) ? Look.Hard : Look.HardLocked)
            : save == null ? Look.Unreached
            : CanSweep ? Look.Mastered
            : Look.Reached;
        gcom.Controller("c1").Index = (int)look;
        gcom.Text("title").SetVar("level", gain.GetDes(1));
        gcom.Text("stageName").Text = info.name;
        gcom.Component("star").Controller("star").Index = save?.star ?? 0;
        // The button only looks disabled: Clean tests CanSweep again and tells the player what is
        // missing.
        gcom.Child("Clean").Grayed = !CanSweep;
        // If the material is listed more than once, the last entry counts; if not at all, 0 gives
        // the lowest wording.
        gcom.Text("probability").Text = Chance(info.Drops.FindLast(drop => drop.id == material.materialId)?.probability ?? 0);
        gcom.Text("costticket").Text = $"{info.sticket}";
        gcom.Text("costpower").Text = $"{info.powercost}";
    }

    /// <summary>For a stage that is still ahead, the map shows where the player stands.</summary>
    static void GoTo(int stage) => TaskWay.LeaveFor(() => TaskWay.OpenMap(IsReached(stage) ? stage : 0));

    /// <summary>
    /// If the last save is stage 12, going to 15 opens the map with 0 and adds the notice.
    /// </summary>
    static void Go(int stage)
    {
        GoTo(stage);
        if (!IsReached(stage)) Ui.Notice("还没走到这一关");
    }

    /// <summary>
    /// Takes the last save as the furthest stage, so the saves must be in rising order of id and
    /// not empty.
    /// </summary>
    static bool IsReached(int stage) => stage <= Save.BigLevelSaves[^1].id;

    /// <summary>
    /// The checks run in turn and the first failure ends the attempt, so the sweep panel opens only
    /// when the stage, the power and the tickets all pass.
    /// </summary>
    void Clean(ChallengeLevelInfo info)
    {
        if (!CanSweep)
        {
            Ui.Notice(info.IsHard ? "困难模式通关后才能扫荡" : "三星通关后开启扫荡功能");
            return;
        }
        if (!StageCosts.CheckPower(info.powercost)) return;
        if (!StageCosts.CheckTickets(info.sticket, "扫荡券不足")) return;
        ChallengeCleanDetailPanel.GetInstance().Open(info, ischallengeopen: false, material);
    }
}
