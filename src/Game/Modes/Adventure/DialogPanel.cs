/*
 * Plays queued story lines one at a time. StartTalk fills the queue and Continue drives it: a
 * press first completes the line being typed, and the next press takes another line from the
 * queue. Say stands the speaker on one side and hands the typer GoNextTalk, which calls Continue
 * by itself after a delay. When the queue is empty, the panel closes and then runs the callbacks
 * gathered in act.
 */
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>Story dialogue over whatever is on the screen. It runs in real time, because a battle stands still for it.</summary>
public sealed class DialogPanel() : ScreenPanel<DialogPanel>("Lib", "DialogPanel")
{
    const float SecondsToRead = 10;
    const float CommanderZoom = 270, GuideZoom = 300, UnitZoom = 300, TallestSpeaker = 540;
    /// <summary>
    /// Stands in for a speaker whose role type is neither commander, guide, hero nor monster.
    /// </summary>
    const int StandInHero = 101;

    static readonly Tint listening = new() { Color = new(.42f, .4f, .56f) };

    readonly Queue<BaseDialogInfo> dialogList = new();
    Action? act;
    Typer typer;
    Sequence? conCor;

    /// <summary>Without lines nothing shows: <paramref name="next"/> runs at once and the answer is false.</summary>
    public bool StartTalk(List<BaseDialogInfo> dialogInfoList, Action? next)
    {
        if (dialogInfoList.Count == 0)
        {
            next?.Invoke();
            return false;
        }
        dialogInfoList.ForEach(dialogList.Enqueue);
        // Added, not assigned: a talk that joins one already on the screen keeps the first
        // callback. With two lines waiting and three more joining, both callbacks run after the
        // last of the five.
        act += next;
        if (gcom.Exists()) return true;
        Show(true);
        Continue();
        return true;
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var button = Bind("ContinueBtn", Continue);
        SetFocusRow(button).backBtn = button;
        typer = gcom.Add<Typer>();
        typer.SetComponent(gcom.Text("title"), button.Component("sign"), hideContinue: false);
    }

    /// <summary>Hurries the line that is being typed; after it, goes on to the next.</summary>
    public void Continue()
    {
        if (!typer.finish)
        {
            typer.ToFinish();
            return;
        }
        // A press overtakes the timer; left running, it would cut the next line short.
        conCor?.Stop();
        if (dialogList.TryDequeue(out var line))
        {
            Say(line);
            return;
        }
        Close();
        act?.Invoke();
    }

    void GoNextTalk() => conCor = mono.RunDelayedReal(SecondsToRead, () =>
    {
        Continue();
        // Another line is up, or a new talk has begun. The steps below are only for a dialogue
        // that the timer itself has ended.
        if (Current != null) return;
        UIControlG.AwaitLatePress();
        if (UIControlG.NowShowControlUITV is { IsOnWayOut: true, CostsNothing: false } result) result.Sleep(); // or it would close unseen
    });

    void Say(BaseDialogInfo line)
    {
        bool onTheRight = line.teamType == TeamType.RIVAL;
        var place = gcom.Graph(onTheRight ? "role2" : "role1");
        GetController("c1").IsOn = onTheRight;
        // A role type without a name of its own leaves the previous name standing.
        gcom.Text("name").Text = NameOf(line) ?? gcom.Text("name").Text;

        var figure = StandSpeaker(place, line);
        figure.FlipX = onTheRight;
        // Dims the side that is not speaking; it has no figure until someone has spoken there.
        gcom.Graph(onTheRight ? "role1" : "role2").Figure?.Tint = listening;
        gcom.Transition(onTheRight ? "right" : "left").Play();
        gcom.Child("n1").Visible = line.roleType == RoleType.Hero;
        if (line.roleType == RoleType.Hero) gcom.Child("n1").Icon = AdventureLooks.HeadOf(Data.herolist.Known(line.roleId));

        string nickname = GameManager.WithoutMarkup(Save.account.nickname);
        // The nickname loses its markup first, so that the text field can't take it for
        // formatting.
        string words = line.context.Replace("{0}", nickname).Replace("{1}", GameManager.GetNpcName());
        typer.StartType(words, line.roleType == RoleType.Npc ? figure : null, GoNextTalk);
    }

    static string? NameOf(BaseDialogInfo line) => line.roleType switch
    {
        RoleType.ChessPlayer => Save.account.nickname + ":",
        RoleType.Hero => Data.herolist.Known(line.roleId).name + ":",
        RoleType.Monster => Data.monsterList.Known(line.roleId).name + ":",
        RoleType.Npc => GameManager.GetNpcName(),
        _ => null,
    };

    static Figure StandSpeaker(UiGraph place, BaseDialogInfo line)
    {
        if (line.roleType == RoleType.ChessPlayer) return AdventureLooks.StandCommander(place, line.roleId, CommanderZoom);
        if (line.roleType == RoleType.Npc) return AdventureLooks.Stand(place, GameManager.InitNpcSkeletonAnimation(), GuideZoom);

        bool isUnit = line.roleType is RoleType.Hero or RoleType.Monster;
        var unit = new HeroMonster(isUnit ? line.roleId : StandInHero, line.roleType != RoleType.Monster);
        AdventureLooks.Stand(place, unit, star: 1, UnitZoom, TallestSpeaker);
        var figure = place.Figure!;
        string[] skins = [$"{line.roleSkin}", $"lv{line.roleSkin}"];
        // Skin 3 is looked for as "3", then as "lv3". With neither, or with skin 0, the figure
        // keeps the look it was made with.
        if (line.roleSkin > 0 && Array.Find(skins, figure.HasSkin) is { } skin) figure.SetSkin(skin);
        return figure;
    }
}
