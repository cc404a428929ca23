using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Lampshore.Engine.Effects;

namespace Lampshore.Game;

/// <summary>
/// What all screens share (docs/screens.md): the focus frame and the finger, the pool of list items, effects; and in its other files
/// dialogs, toasts, account bars, reward flights and the hostess.
/// </summary>
public sealed partial class UIManager : Component
{
    static UIManager? _instance;

    public MainChoose mainchoose { get; private set; }
    public FingerChoose fingerChoose { get; private set; }

    /// <summary>For sequences that must outlive the screen that starts them.</summary>
    public MonoComponent mono { get; private set; }

    public static UiPool _pool => UiPool.Shared;

    /// <summary>None before the start-up has made it.</summary>
    public static UIManager? GetInstance() => _instance.Exists() ? _instance : null;

    /// <summary>Makes an element focusable; asked again, it answers the same.</summary>
    [return: NotNullIfNotNull(nameof(gobj))]
    public static TVBtnG? AddTvBtnG(UiObject? gobj)
    {
        if (gobj == null) Log.Error("按钮为空");
        return gobj?.GetOrAdd<TVBtnG>();
    }

    /// <summary>An effect for <see cref="UiGraph.Host(SceneObject)"/>. A missing one is logged and gives an empty object.</summary>
    /// <param name="isbattle">It is one of the board's, not of the folder "ui".</param>
    public static SceneObject InitFx(string n, Vector3 scale, bool isbattle = false, bool ignoreTimeScale = false)
    {
        var effect = Effect.Create(isbattle ? n : "ui/" + n);
        effect?.RealTime = ignoreTimeScale;
        var made = effect?.Owner ?? new SceneObject(n);
        made.LocalScale = scale;
        return made;
    }

    /// <summary>Has so many items ready in the pool, so that a long list opens without making any.</summary>
    public static void InitItem(string url, int count) => _pool.Prefill(url, count);

    /// <summary>The same, one item a frame, so that neither this nor the list halts the picture.</summary>
    public void PrepareItems(string url, int count)
    {
        mono.StartSequence(MakeItems());

        IEnumerator MakeItems()
        {
            for (int made = 1; made <= count; made++)
            {
                yield return Wait.NextFrame;
                InitItem(url, made);
            }
        }
    }

    protected override void OnCreated()
    {
        _instance = this;
        mono = Owner.Add<MonoComponent>();
        UiRoot.PlaySound = PlayUiSound;
        _pool.Returned += ForgetLastUse;
        UiPackages.Add("Lib");

        mainchoose = new MainChoose(UiRoot.Open("Lib", "choose", UiOrder.FocusFrame));
        fingerChoose = new FingerChoose(UiRoot.Open("Lib", "Finger", UiOrder.Finger));
        fingerChoose.Hide();
        mainchoose.btn.Add<HostessLookTarget>();
        UIControlG.GetInstance();
    }

    protected override void OnStarted()
    {
        SaveData.Hooks.Notice += text => AddNoticePanel(text, showno: false, yesact: null);
        SaveData.Hooks.AccountChanged += () => RefreshAccount();
        StartRewards();
        Owner.Add<LevelUpWatch>();
    }

    /// <summary>Layouts name a sound by its path, or as an item of a package: "ui://Lib/btn1".</summary>
    static void PlayUiSound(string name) => AudioManager.GetInstance().PlaySound(name.Replace(UiPackages.Scheme, ""));

    static void ForgetLastUse(UiComponent item)
    {
        foreach (var component in item.GetAllWithin<Component>().Where(c => c is TVBtnG or ControlUITVG or MonoComponent).ToList())
        {
            (component as TVBtnG)?.setChooseUIActive(false, ani: false, showFx: false);
            component.Destroy();
        }
    }
}
