using System.Numerics;
using static Lampshore.Game.TowerRun;

namespace Lampshore.Game;

/// <summary>The map of a floor. This file shows it; the other settles what the last node has left open.</summary>
public sealed partial class BCRoundPanel() : ScreenPanel<BCRoundPanel>("BossChallenge", "BCRoundPanel")
{
    /// <summary>In the order of the floor's nodes.</summary>
    public List<BCRoundItem> rounds = [];

    public UiComponent teambtn, equipbtn;

    UiList helplist;

    public override void Show(bool show)
    {
        base.Show(show);
        if (!show || !gcom.Exists()) return;
        Audio.ChangeBGM("BGM_MAIN_MAP");
        Audio.ChangeAmbience("tower");
        Clear();
        CheckTeam();
    }

    /// <summary>A battle that follows has stopped the music or set its own by now.</summary>
    protected override void Closed()
    {
        if (Audio.CurrentBGM != "BGM_MAIN_MAP") return;
        Audio.ChangeBGM("bgm_dungeon_ready");
        Audio.ChangeAmbience("inn");
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        WaitsForLevelUp = true;
        rounds = [.. Run.map.Select((_, index) => new BCRoundItem(gcom.Component($"round{index}")))];
        teambtn = Bind("teambtn", () => TeamDetialPanel.GetInstance().Open(isbc: true));
        equipbtn = Bind("equipbtn", () => BCEquipListPanel.GetInstance().Show(true));
        helplist = gcom.List("helplist");
        control = ControlUITVG.On(gcom);
        control.backBtn = Bind("CloseBtn", Close);
        mono.OnUpdate = ShowTime;
        ShowTime();
        RefreshHelperItem();
    }

    public void RefreshHelperItem()
    {
        BCReadyIcon.Fill(helplist, Helpers, Stars);
        while (helplist.ItemCount < MostHelpers) BCReadyIcon.AddEmpty(helplist);
    }

    /// <param name="isequip">It flies to the button of the magic cards, and not to the newest helper.</param>
    public void EquipPickUpEffect(Vector2 position, Quality equipQuality, bool isequip, Action? onComplete)
    {
        var target = isequip ? equipbtn : helplist[Math.Clamp(Team.TeamHelperCountAlive(), 1, helplist.ItemCount) - 1];
        CardLight.Fly(gcom, position, target.RootCenter, equipQuality, () =>
        {
            if (isequip) CardLight.Bounce(equipbtn, done: null);
            else RefreshHelperItem();
            onComplete?.Invoke();
        });
    }

    void ShowTime() => gcom.Text("time").Text = TimeLeftText;

    void Refresh()
    {
        gcom.Child("title").Title = $"{DegreeNames[Degree]} · {FloorName}层";
        gcom.Text("level").Text = $"{FloorName}层";
        RewardItem.Fill(gcom.List("rewardlist"), Run.GetBcMapInfo()?.rewardList ?? []);

        var route = new TowerRoute(Run);
        foreach (var (item, node) in rounds.Zip(Run.map)) item.Refresh(node, route);
        var open = rounds.FindAll(item => item.canchoose);
        control.FillRows([.. open.Select(item => (UiObject[])[item.gcom]), [teambtn, equipbtn]]);

        // The buttons stand to the right of all stones, too.
        foreach (var item in open) item.tvbtng.AppointRightBtn = control.buttons.Count - 1;
        UIManager.AddTvBtnG(teambtn).AppointLeftBtn = open.Count > 0 ? 1 : TVBtnG.NoAppointment;
    }
}
