using System.Numerics;
using SkiaSharp;

namespace Lampshore.Game;

// What is said to the player: dialogs that ask, toasts that come and go by themselves, labels that rise from a place.
public sealed partial class UIManager
{
    const string ToastMotion = "t0";
    const float ToastPitch = 96, ToastShiftSeconds = .3f;

    /// <summary>The open confirm dialogs, oldest first.</summary>
    public List<NoticePanel> noticelist { get; } = [];

    /// <summary>The toasts on screen, oldest first.</summary>
    public List<UiComponent> simplenoticeList { get; } = [];

    /// <summary>Opens a confirm dialog above everything. The chosen action runs once, after it has closed.</summary>
    /// <param name="isMoney">It asks about real money, for which some channels want a warning or the focus on No.</param>
    public NoticePanel AddNoticePanel(string content, bool showno, Action? yesact, bool defaultno = false, bool isMoney = false,
        Action? noact = null, string yesStr = "确 认", string noStr = "取 消")
    {
        var dialog = new NoticePanel();
        dialog.disposeAct = () => noticelist.Remove(dialog);
        dialog.Refresh(content, showno, yesact, defaultno, isMoney, noact, yesStr, noStr);
        noticelist.Add(dialog);
        return dialog;
    }

    /// <summary>A dialog that only needs to be acknowledged.</summary>
    public void Tell(string content) => AddNoticePanel(content, showno: false, yesact: null);

    /// <summary>Each runs its No action, as if it had been backed out of. A question about the server stays.</summary>
    public void CloseAllNoticePanel() =>
        Enumerable.Reverse(noticelist).Where(dialog => !dialog.MustBeAnswered).ToList().ForEach(dialog => dialog.Close());

    /// <summary>A toast that says why not, with the knock of a refusal. The same text again restarts it; older ones make room.</summary>
    /// <param name="focereset">Remove all others first.</param>
    /// <param name="high">See <see cref="Inform"/>.</param>
    public void Notice(string s, bool focereset = false, bool high = false) => Toast(s, "ui/cant", focereset, high);

    /// <summary>The same for what has worked or happened, with a friendly sound.</summary>
    /// <param name="high">Near the upper edge, for a dialog whose news stands where toasts come.</param>
    public void Inform(string s, bool focereset = false, bool high = false) => Toast(s, "ui/done", focereset, high);

    /// <summary>A toast with another of its transitions. Without <paramref name="callback"/> it stays until it is cleared.</summary>
    public UiComponent ComNotice(string s, string ani, bool callback) => ShowToast(s, ani, callback, alwaysMakeRoom: false);

    public void ClearNotice()
    {
        simplenoticeList.ForEach(toast => toast.Destroy());
        simplenoticeList.Clear();
    }

    public static void InitLabel(string s, UiComponent parent, Vector2 pos, SKColor color)
    {
        var label = parent.AddChild(UiPackages.Create("Lib", "notelabel"));
        label.Title = s;
        label.XY = pos;
        label.Text("title").Color = color;
        label.Roams = true;
        label.Transition("t0").Play(label.Destroy);
    }

    void Toast(string text, string sound, bool alone, bool high = false)
    {
        if (alone) ClearNotice();
        ShowToast(text, ToastMotion, removeAfter: true, alwaysMakeRoom: true, high);
        Audio.PlaySound(sound);
    }

    UiComponent ShowToast(string text, string motion, bool removeAfter, bool alwaysMakeRoom, bool high = false)
    {
        simplenoticeList.RemoveAll(shown => !shown.Exists()); // an owner may destroy its toast
        var toast = simplenoticeList.Find(shown => shown.Title == text);
        bool isNew = toast == null || !simplenoticeList.Remove(toast);
        // In a battle the newest lies between the board and the timer, so older ones must go down.
        high |= BattlePanel.Current != null;
        string place = RewardPubPanel.Current is { IsConfirmed: false } ? "belowRewards"
            : BattleChooseCardPanel.IsOpen ? "besideOffer"
            : high ? "high"
            : "usual";
        float pitch = place is "usual" or "belowRewards" ? -ToastPitch : ToastPitch;
        if (isNew || alwaysMakeRoom)
        {
            // By their place in the row, not from where they are: toasts in quick succession would otherwise lie on each other.
            for (int i = 0; i < simplenoticeList.Count; i++)
                simplenoticeList[i].TweenY((simplenoticeList.Count - i) * pitch, ToastShiftSeconds).Eased(Ease.Linear);
        }

        toast ??= UiRoot.Open("Lib", "SimpleNotice", UiOrder.Toast);
        simplenoticeList.Add(toast);
        Tween.KillAll(toast);
        foreach (var transition in toast.Transitions) transition.Stop();
        toast.Title = text;
        toast.XY = Vector2.Zero;
        toast.Controller("place").Page = place;
        toast.Transition(motion).Play(removeAfter ? Remove : null);
        return toast;

        void Remove()
        {
            simplenoticeList.Remove(toast);
            toast.Destroy();
        }
    }
}
