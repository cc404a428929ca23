using System.Numerics;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>What the hostess talks about.</summary>
public enum SpeakType { Null, Shop, BCShop, Push, Activity, BattleLose }

/// <summary>The hostess's life: she idles, and in every turn of her cycle makes her next special motion and says a line.</summary>
public sealed partial class HostessModelController : Component
{
    public const float CycleSeconds = 13;

    /// <summary>A place for her bubble where there is no room at her left.</summary>
    public static readonly Vector3 OverHead = new(30, -280, 0);

    const int MouthTrack = 1;
    const float MixSeconds = .3f;

    static readonly string[] _IdleMotions = ["hum", "idle"], _LoopMotions = ["bow", "wave", "serve", "wink", "cheer"];

    static readonly Dictionary<SpeakType, string[]> Lines = new()
    {
        [SpeakType.Null] = ["你好"],
        [SpeakType.Shop] =
            ["每天都能领取免费的体力扫荡券哦~", "欢迎光临", "来看看今天的会员宝箱吧~", "会员每天都能领取专属的装备哦!", "今天心情真不错~"],
        [SpeakType.BCShop] = ["每天都能领取免费的金币哦~"],
        [SpeakType.Push] = ["星之召唤助你快速提升战力！", "集齐碎片可以合成新的英雄！"],
        [SpeakType.Activity] = ["活动多多,不要错过哦!"],
        [SpeakType.BattleLose] = ["提升战力,击败对手!"],
    };

    /// <summary>After one of these a long line goes on in the bubble's next row.</summary>
    static readonly string[] rests = ["领取", "今天的", "助你", "合成"];

    readonly Random chatter = new();
    Figure figure;
    string? currentIdleMotion;
    int loopindex;

    /// <summary>The timer rests during a special motion.</summary>
    bool canChangeTime = true;

    public string IdleMotion { get; private set; } = _IdleMotions[^1];

    /// <summary>Seconds since the last turn of the cycle.</summary>
    public float changeTime { get; set; }

    public SpeakType speakType { get; set; }

    /// <summary>Where bubbles appear in <see cref="UIManager.com"/>.</summary>
    public Vector3 SpeakPos { get; set; }

    /// <summary>The last bubble, which may have gone.</summary>
    public UiComponent? speakobj { get; private set; }

    public void SetIdleMotion(int index) => IdleMotion = _IdleMotions[index];

    public void DisposeSpeak()
    {
        speakType = SpeakType.Null;
        speakobj?.Destroy();
    }

    public void Speak()
    {
        speakobj?.Destroy();
        var bubble = speakobj = Ui.com.AddChild(UiPackages.Create("Lib", "speak"));
        bubble.XY = SpeakPos.AsVector2();
        bubble.Name = "speak";
        bubble.SortingOrder = UiOrder.Bubble;
        bubble.Controller("over").IsOn = SpeakPos == OverHead;
        string line = Lines[speakType][chatter.Next(Lines[speakType].Length)];
        bubble.Title = rests.FirstOrDefault(line.Contains) is { } rest ? line.Replace(rest, rest + "\n") : line;
        bubble.Transition("t0").Play(bubble.Destroy);
    }

    public void Wink() => PlaySpecial("wink");

    protected override void OnCreated()
    {
        figure = Owner.Get<Figure>()!;
        Owner.Add<HostessLookController>();
    }

    protected override void Update()
    {
        SpecifiedAnimationCheck();
        if (!canChangeTime) return;
        changeTime += Time.Delta;
        if (changeTime < CycleSeconds) return;
        changeTime = 0;
        if (speakType != SpeakType.Activity) PlayAnimation();
        if (speakType != SpeakType.Null) Speak();
    }

    void SpecifiedAnimationCheck()
    {
        if (currentIdleMotion != IdleMotion) PlayIdle();
    }

    void PlayAnimation()
    {
        loopindex = (loopindex + 1) % _LoopMotions.Length;
        PlaySpecial(_LoopMotions[loopindex]);
        MoveMouth(true);
    }

    void PlaySpecial(string motion)
    {
        canChangeTime = false;
        Play(motion, loop: false).Completed += PlayIdle;
    }

    /// <summary>Whether a special motion has ended or is cut short by another idle, the cycle goes on.</summary>
    void PlayIdle()
    {
        canChangeTime = true;
        currentIdleMotion = IdleMotion;
        Play(IdleMotion, loop: true);
        MoveMouth(false);
    }

    TrackEntry Play(string motion, bool loop)
    {
        var entry = figure.Play(motion, loop);
        entry.MixTime = MixSeconds;
        return entry;
    }

    void MoveMouth(bool talking) => figure.Play(talking ? "talk" : "hush", loop: talking, MouthTrack);
}
