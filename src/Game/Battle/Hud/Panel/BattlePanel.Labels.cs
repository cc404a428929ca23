using System.Numerics;

namespace Lampshore.Game;

// The bars over the units, and the numbers and words that rise from them. Numbers keep the game's time; words are read in real time,
// because the cast that they announce stops the game.
public sealed partial class BattlePanel
{
    const string DamageLabel = "ui://c535x404nrnioxfxea", SpLabel = "ui://c535x40411bs5fwkv", CoinLabel = "ui://sjk2lohrfyruoxfxe0",
        SkillLabel = "ui://c535x404idr3oxfxdk", WordLabel = "ui://c535x404jg63vpnk2p", EquipLabel = "ui://c535x404jg63vpnk2o";

    const float HitRise = 70, HitSeconds = 1.1f, CritRise = 155, CritSeconds = .6f, PushRise = 25, PushSeconds = 1;
    const float HopSeconds = .7f, LatestHop = .11f, HighHop = 45, LowHop = 20;
    const float CoinRise = 40, CoinSeconds = .6f, CoinDelay = .1f;
    const int MostWords = 6, MostAlike = 2;

    /// <summary>The labels that belong to the field on the screen.</summary>
    public readonly List<UiObject> battleWordLabelList = [];

    readonly List<HeroStatusUI> bars = [];
    readonly List<UiComponent> buffWords = [];
    readonly Random scatter = new(1);

    UiComponent Numbers => field ??= gcom.Component("numbers");
    UiComponent Words => field ??= gcom.Component("words");

    public HeroStatusUI AddHeroStatusUi(Hero unit)
    {
        bars.Add(new(unit, this));
        return bars[^1];
    }

    /// <summary>Every bar goes to its unit, and lower ones lie over higher ones.</summary>
    public void RefreshHeroStatusUis()
    {
        bars.RemoveAll(bar => bar.IsDisposed);
        foreach (var bar in bars) bar.Follow();

        // One pass a frame is enough: units overtake each other one by one.
        for (int i = 1; i < heroStatusCollection.ChildCount; i++)
        {
            var behind = heroStatusCollection.ChildAt(i - 1);
            var front = heroStatusCollection.ChildAt(i);
            if (behind.Y > front.Y) front.ChildIndex = i - 1;
        }
    }

    public void InitDamage(int damage, Hero hero, DamageType type, bool hasCrit, bool rebound, bool percenthit)
    {
        if (OverBoard(DamageLabel, Numbers, hero.heroBone.GetCenterPosition(), $"{damage}") is not { } label) return;
        bool heals = type is DamageType.RECOVER or DamageType.RECOVERVALUE or DamageType.RECOVERPERBYMAXHP;
        string kind = hasCrit ? "crit" : rebound ? "rebound" : percenthit ? "percent" : heals ? "heal" : "plain";
        label.Controller("c1").Page = kind;
        label.Controller("side").IsOn = hero.status.Side == TeamType.SELF;
        label.Transition("t1").Play();

        hero.damageUI.RemoveAll(rising => !rising.IsRunning);
        if (kind == "plain") hero.damageUI.ForEach(rising => rising.Aim(rising.End - new Vector4(PushRise), PushSeconds, rising.Value));
        if (hasCrit) Rise(label, CritRise, CritSeconds).Eased(Ease.ExpoOut);
        else if (heals) Hop(label, scatter.Next(20, 25), HighHop);
        else hero.damageUI.Add(Rise(label, HitRise, HitSeconds).Eased(Ease.ExpoOut));
        label.Transition(hasCrit || heals ? "t0" : "t2").Play();
    }

    public void InitSp(int sp, Vector3 pos, BattleField field)
    {
        if (field.IsCurrentOrMine() && OverBoard(SpLabel, Numbers, pos, $"{sp}") is { } label) Hop(label, scatter.Next(5, 15), LowHop);
    }

    /// <param name="done">Runs when the number has gone; at once when nobody sees it.</param>
    public void InitChessDamage(int damage, Vector3 pos, BattleField field, Action done)
    {
        if (field.IsCurrentOrMine() && OverBoard("ui://Lib/chessdamage", Words, pos, $"-{damage}") is { } label)
            Hop(label, LowHop, HighHop, done);
        else
            done();
    }

    /// <param name="place">In the screen's pixels.</param>
    public void InitAttribteCoinReward(string n, Vector2 place) =>
        Rise(Label(CoinLabel, Words, place, n), CoinRise, CoinSeconds).Delayed(CoinDelay);

    public void InitAttribteChange(string n, bool up, Vector3 targetpos, BattleField field, bool isskill)
    {
        if (!field.IsCurrentOrMine() || !IsInView(targetpos)) return;
        if (!isskill && IsCrowdedFor(n)) return;
        var word = InitAttribteChange(n, up, Camera.Main.WorldToScreen(targetpos), isskill);
        if (isskill) return;
        word.MoveInto(Numbers, index: 0); // under the blows
        buffWords.Add(word);
    }

    /// <param name="up">A gain; for a skill's name, one of the side on the left of its board.</param>
    /// <param name="place">In the screen's pixels.</param>
    public UiComponent InitAttribteChange(string n, bool up, Vector2 place, bool isskill)
    {
        var label = Label(isskill ? SkillLabel : WordLabel, Words, place, isskill ? $"[color=#F9F53B,#FC7D05]{n}[/color]" : n);
        label.Controller("c1").IsOn = isskill ? up == Camera.Main.Mirrored : !up;
        label.Transition("t0").Play(() => Release(label));
        return label;
    }

    /// <param name="place">In the screen's pixels.</param>
    public void InitGetEquipAtt(LocalEquipInfo equipInfo, Vector2 place)
    {
        var label = Label(EquipLabel, Words, place, text: null);
        label.Text("title").SetVar("icon", equipInfo.icons[0]);
        label.Transition("t1").Play(() => Release(label));
    }

    /// <summary>They go on unseen, so that whoever waits for one still hears of its end.</summary>
    public void ClearBattleWordLabels()
    {
        battleWordLabelList.ForEach(label => label.Visible = false);
        battleWordLabelList.Clear();
        buffWords.Clear();
    }

    /// <summary>Buffs come by the dozen. Every unit shows the effect of its own, so a few words are enough to name them.</summary>
    bool IsCrowdedFor(string word) => buffWords.Count >= MostWords || buffWords.Count(shown => shown.Title == word) >= MostAlike;

    /// <summary>None for a point that is not on the screen.</summary>
    UiComponent? OverBoard(string address, UiComponent layer, Vector3 world, string text) =>
        IsInView(world) ? Label(address, layer, Camera.Main.WorldToScreen(world), text) : null;

    UiComponent Label(string address, UiComponent layer, Vector2 center, string? text)
    {
        var label = layer.AddChild(Pool.Take(address));
        if (text != null) label.Title = text;
        label.Alpha = 1;
        label.Center = center;
        battleWordLabelList.Add(label);
        return label;
    }

    Tween Rise(UiComponent label, float height, float seconds) =>
        label.TweenY(label.Y - height, seconds).InRealTime(false).OnComplete(() => Release(label));

    void Hop(UiComponent label, float rise, float height, Action? done = null) =>
        label.TweenXY(label.XY - new Vector2(0, rise), HopSeconds).InRealTime(false).Eased(Ease.Linear).Hopping(new(0, -height, 0))
            .Delayed(scatter.NextSingle() * LatestHop)
            .OnComplete(() =>
            {
                Release(label);
                done?.Invoke();
            });

    void Release(UiComponent label)
    {
        battleWordLabelList.Remove(label);
        buffWords.Remove(label);
        Pool.Return(label);
    }
}
