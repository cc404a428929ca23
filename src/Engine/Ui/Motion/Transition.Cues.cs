namespace Lampshore.Engine.Ui;

// What the timeline's cues do to this component.
public sealed partial class Transition
{
    /// <summary>Moves take time; the other cues happen at one moment.</summary>
    readonly List<BoundCue> moves = [], moments = [];

    bool awaitsStart;

    /// <param name="Slot">What a "move" sets.</param>
    /// <param name="Other">What a "play" plays.</param>
    readonly record struct BoundCue(Cue Cue, Slot Slot = default, Transition? Other = null);

    /// <summary>Finds what its cues name, and has it start as its layout says.</summary>
    internal void Bind()
    {
        foreach (var cue in timeline!.Cues) cue.Node.Try(() => (cue.Keys != null ? moves : moments).Add(Bind(cue)));
        if (timeline.Node["on"] is { } pages) timeline.Node.Try(() => StartOn(pages));
        if (timeline.StartsByItself) StartByItself();
    }

    /// <summary>Sets every value once, so that those which cannot be read are reported.</summary>
    internal void TryAllValues()
    {
        foreach (var moment in moments.Where(moment => moment.Cue.Attribute != null)) Happen(moment, withEvents: false);
    }

    void StartByItself() => Play(timeline!.Times, timeline.Delay);

    /// <summary>"c1:1,2": whenever the controller turns to one of these pages. An endless one ends when it turns away.</summary>
    void StartOn(string words)
    {
        if (words.Split(':') is not [var name, var list] || Host.FindController(name) is not { } controller)
            throw new FormatException($"on: expected a controller of this component and pages, found '{words}'");
        int[] pages = Array.ConvertAll(list.Split(','), controller.IndexOf);
        controller.Turned += () =>
        {
            if (pages.Contains(controller.Index)) StartByItself();
            else if (timeline!.Times < 0) Stop();
        };
        if (timeline!.Times < 0 && pages.Contains(controller.Index)) StartByItself();
    }

    BoundCue Bind(Cue cue)
    {
        if (cue.Node.Tag is "label" or "sound") return new(cue);
        var target = cue.Node["of"] switch
        {
            null => Host,
            "body" => Host.Reachable().FirstOrDefault(child => child.IsBody) ?? Host.Find("body") ?? Host,
            var path => Host.Find(path) ?? throw new FormatException($"there is no child '{path}'"),
        };
        if (cue.Attribute == null)
        {
            var other = (target as UiComponent)?.FindTransition(cue.Node.Name);
            if (other == null || other == this) throw new FormatException($"there is no other transition '{cue.Node.Name}'");
            return new(cue, Other: other);
        }
        var slot = Slot.Of(target, cue.Attribute);
        return cue.Keys == null || slot.Property.SetNumber != null
            ? new(cue, slot)
            : throw new FormatException($"'{cue.Attribute}' cannot move smoothly");
    }

    /// <summary>Each property takes the value with which the first of its moves to come begins.</summary>
    void ShowFirstValues(Run playing)
    {
        for (int i = moves.Count - 1; i >= 0; i--)
        {
            var move = InOrder(moves, i, playing);
            if (Overlaps(move.Cue, playing.From, playing.To)) Show(move, playing.From);
        }
    }

    /// <summary>Goes on to that time, stopping at each moment on the way. False when a hook has stopped, paused or restarted it.</summary>
    bool Pass(Run playing, float time, bool withEvents)
    {
        while (playing.CuesDone < moments.Count && InOrder(moments, playing.CuesDone, playing) is var next
            && (next.Cue.At - time) * playing.Sign <= Slack)
        {
            playing.CuesDone++;
            if ((next.Cue.At - playing.From) * playing.Sign < 0) continue;
            MoveTo(playing, next.Cue.At);
            Happen(next, withEvents);
            if (withEvents && (run != playing || IsPaused)) return false;
        }
        MoveTo(playing, time);
        return true;
    }

    void MoveTo(Run playing, float time)
    {
        for (int i = 0; i < moves.Count; i++)
        {
            var move = InOrder(moves, i, playing);
            if (Overlaps(move.Cue, playing.Now, time)) Show(move, time);
        }
        playing.Now = time;
    }

    void Happen(BoundCue moment, bool withEvents)
    {
        var node = moment.Cue.Node;
        if (moment.Cue.Attribute is { } attribute) node.Try(() => moment.Slot.Set(node[attribute]!));
        else if (!withEvents) return;
        else if (moment.Other != null) moment.Other.Play((int)node.Number("times", 1));
        else if (node.Tag == "sound") UiRoot.Play(node.Name);
        else Guard.Run(hooks?.GetValueOrDefault(node.Name));
    }

    static BoundCue InOrder(List<BoundCue> cues, int index, Run playing) => cues[playing.IsReversed ? cues.Count - 1 - index : index];

    static bool Overlaps(Cue cue, float one, float other) => cue.At <= Math.Max(one, other) && cue.End >= Math.Min(one, other);

    static void Show(BoundCue move, float time) => move.Slot.Property.SetNumber!(move.Slot.Target, move.Cue.ValueAt(time));
}
