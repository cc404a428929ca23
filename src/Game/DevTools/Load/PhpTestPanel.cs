using System.Collections.Concurrent;
using System.Globalization;
using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>
/// Loads the statistics service with invented logins and payments. It knows no address but that of the server file with which the
/// game was started, and follows no redirection. Closing it ends all its traffic.
/// </summary>
public sealed partial class PhpTestPanel() : TestScreen<PhpTestPanel>("PhpTestPanel")
{
    const int Games = 3, Columns = 10, SliderStep = 10;

    /// <summary>Of each log. Older lines go, or an hour's run would fill the memory.</summary>
    const int MostLines = 30;

    readonly List<string> channellist = [];
    readonly Dictionary<int, List<string>> verDic = [];
    readonly ConcurrentQueue<ThreadMessage> messageQue = new();

    GameHttp http;

    sealed record ThreadMessage(string message, bool send);

    /// <summary>None when the game was started without a server file; nothing is sent then.</summary>
    public ServerFile? Service { get; } = ServerFile.Current;

    public static PhpTestPanel Instance() => GetInstance();

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        http = GameHttp.Confined(gcom);
        mono.OnUpdate = ShowMessages;
        mono.OnDestroyAct = StopWorkers;
        SetFocusGrid(Columns,
            Bind("test1", () => AddSimPlayers(1)), Bind("test1-10", () => AddSimPlayers(100)), Bind("test1-100", () => AddSimPlayers(1000)),
            Bind("test2", () => Players.PickOrNone()?.user_login()), Bind("test3", () => Players.PickOrNone()?.pay_success()),
            Bind("clear", ClearLogs), Bind("auto", SwitchAuto), BindCount(),
            BindShare("random", share => randompay = share), BindShare("randomold", share => randomold = share));
        BindClose();
        Refresh();

        gcom.Text("address").Text = Service?.Statistics ?? "未指定服务器，请用 --server 启动";
        if (Service != null) AskForLists();
    }

    public void Refresh()
    {
        gcom.Text("count").Text = $"当前玩家数:{Players.Count}";
        gcom.Child("auto").Grayed = !auto;
        gcom.Child("auto").Title = auto ? "自动:开" : "自动:关";
        gcom.Text("thread").Text = $"线程数:{threadlist.Count}";
    }

    /// <summary>From any thread.</summary>
    /// <param name="se">It tells of a request that is being sent.</param>
    public void Log(string s, bool se) => messageQue.Enqueue(new(s, se));

    /// <summary>From any thread; the answer comes on the main one.</summary>
    internal void Post(string path, string form, Action<string> answered)
    {
        if (Service != null) http.Post(Service.Statistics + path, form, answered);
    }

    UiObject BindCount()
    {
        var field = gcom.Input("autosend.title");
        field.FocusLost += Read;
        Read();
        return BindField("autosend");

        void Read()
        {
            if (int.TryParse(field.Text, out int typed)) autosendcount = typed;
        }
    }

    /// <summary>Left and Right walk the row, so Up and Down move the slider that has the focus.</summary>
    UiObject BindShare(string name, Action<int> set)
    {
        var slider = gcom.Slider(name);
        slider.Changed += Read;
        Read();
        var table = ControlUITVG.On(gcom);
        table.upAction += () => Slide(SliderStep);
        table.downAction += () => Slide(-SliderStep);
        return slider;

        void Read()
        {
            set((int)slider.Value);
            gcom.Text(name + "Text").SetVar("share", (int)slider.Value);
        }

        void Slide(int step)
        {
            if (control.nowBtn?.gobj == slider) slider.Slide(slider.Value + step);
        }
    }

    void AskForLists()
    {
        Post("configapi/channel_list", "", reply =>
        {
            if (ServerJson.TryRead(reply, "The list of channels", ReadChannels, out var channels)) channellist.AddRange(channels);
        });
        for (int game = 1; game <= Games; game++) Post("configapi/version_list?", $"game_id={game}", TakeVersions);
        HttpLoadingPanel.GetInstance().Show(true);

        static List<string> ReadChannels(JsonNode? json) => [.. json.Elements("data").Select(channel => channel.Text("channel_name"))];
    }

    /// <summary>The reply lists the versions as objects, and after them the game's id.</summary>
    void TakeVersions(string reply)
    {
        if (!ServerJson.TryRead(reply, "A list of versions", json => json.Elements("data"), out var elements)) return;
        Log(GameManager.WithoutMarkup(reply), se: false);
        List<string> versions = [];
        foreach (var element in elements)
        {
            Log(GameManager.WithoutMarkup(element?.ToJsonString() ?? "null"), se: false);
            if (element is not JsonObject)
            {
                if (int.TryParse(element?.ToString(), out int game)) verDic[game] = versions;
                return;
            }
            if (element.Has("game_cfg")) versions.Add(element.Text("game_cfg"));
        }
    }

    void AddSimPlayers(int count)
    {
        for (int left = count; left > 0; left--) AddSimPlayer();
        Refresh();
    }

    void AddSimPlayer()
    {
        string? channel = channellist.PickOrNone();
        int game = Rng.Range(1, Games + 1);
        if (channel == null || verDic.GetValueOrDefault(game)?.PickOrNone() is not { } version) return;
        lock (simplayerlist) simplayerlist.Add(new(this, simplayerlist.Count + 1, game, channel, version));
    }

    void ShowMessages()
    {
        List<ThreadMessage> arrived = [];
        for (int left = messageQue.Count; left > 0 && messageQue.TryDequeue(out var message); left--) arrived.Add(message);
        foreach (var side in arrived.GroupBy(message => message.send)) Append(gcom.List(side.Key ? "loglist1" : "loglist2"), side);
    }

    static void Append(UiList log, IEnumerable<ThreadMessage> messages)
    {
        string time = DateTime.Now.ToString("yyyy-MM-dd hh:mm:ss(fff)", CultureInfo.InvariantCulture);
        foreach (var (message, _) in messages.TakeLast(MostLines))
        {
            if (log.ItemCount == MostLines) log[0].Destroy();
            var line = log.AddItem();
            line.Title = $"[color=#F75659]--[/color]{message}\n[color=#666666]{time}[/color]";
            line.Height = line.Text("title").Height;
        }
        log.ScrollTo(log.ItemCount - 1);
    }

    void ClearLogs()
    {
        gcom.List("loglist1").ReturnItems();
        gcom.List("loglist2").ReturnItems();
    }
}
