using System.Numerics;
using Lampshore.Engine.Figures;
using SkiaSharp;

namespace Lampshore.Game;

/// <summary>The page of a lesson that has the keys: OK continues once its line is typed and its light has settled, Back closes.</summary>
public sealed class GuideCom : GPanelBase
{
    const float NpcScale = 170, CommanderScale = 190;
    const int RightSide = 1;

    /// <summary>Between a line and the edge of its bubble, on both sides together; the second leaves room for the sign to go on.</summary>
    static readonly Vector2 bubbleMargins = new(80, 90), smallestBubble = new(440, 160);

    /// <summary>Of a line, from the one that is liked best. A smaller one spares it a last line of a word or two, or a torn word.</summary>
    static readonly float[] letterSizes = [48, 46, 44];

    /// <summary>How high the speaker may stand, from the place that is liked best: beside the bubble, or in a column under it.</summary>
    static readonly float[] heights = [420, 640, 20], columnHeights = [640, 360];

    public Action? ContinueAct, CloseAct;

    readonly UiComponent continuebtn, talk, bubble;
    Figure speaker;
    bool isTyping, waitsForLight;

    public GuideCom(UiComponent lesson)
    {
        Init(lesson.AddChild(UiPackages.Create("guide", "TextPage")));
        talk = gcom.Component("talk");
        bubble = talk.Component("bubble");
        continuebtn = Bind("ContinueBtn", Continue);
        SetFocusRow(continuebtn).backBtn = Bind("CloseBtn", Back);
        control.Gpanel = this;
        control.setOnOpenClickTime(0);
        UIControlG.NowShowGuideControlUITV = control;
    }

    public bool canDo => !isTyping && !waitsForLight;

    /// <summary>What speaker and bubble cover; nothing without a line.</summary>
    public SKRect[] Covered => talk.Visible ? [talk.Child("figure").RootBounds, bubble.RootBounds] : [];

    public string Line => talk.Visible ? bubble.Text("title").Text : "";

    public void Continue()
    {
        if (canDo) ContinueAct?.Invoke();
    }

    public void ContinueOn(enterKey? arrow)
    {
        if (arrow == enterKey.Up) control.upAction = Continue;
        if (arrow == enterKey.Down) control.downAction = Continue;
        if (arrow == enterKey.Left) control.leftAction = Continue;
        if (arrow == enterKey.Right) control.rightAction = Continue;
    }

    public void WaitForLight() => waitsForLight = true;

    /// <summary>From now on the pointer continues only there.</summary>
    public void LightSettled(SKRect area)
    {
        waitsForLight = false;
        continuebtn.XY = new(area.Left, area.Top);
        continuebtn.Size = new(area.Width, area.Height);
    }

    /// <param name="info">None shows that the table lacks the line.</param>
    /// <param name="lit">The speaker keeps clear of this; without it, the screen is dimmed a little.</param>
    public void AddTypingEffect(GuideTextInfo? info, SKRect? lit)
    {
        string nickname = GameManager.WithoutMarkup(Save.account.nickname);
        bool isNpc = info?.roleType == RoleType.Npc;
        gcom.Child("shade").Visible = lit == null;
        talk.Visible = true;
        bubble.Text("name").Text = NameOf(info, nickname) + ":";
        bool standsRight = Place(prefersRight: (info?.pos ?? RightSide) == RightSide, lit ?? SKRect.Empty);

        speaker = isNpc ? GameManager.InitNpcSkeletonAnimation() : CommanderOf(info);
        speaker.Clock = FigureClock.Real;
        talk.Graph(standsRight ? "role2" : "role1").Host(speaker.Owner, isNpc ? NpcScale : CommanderScale);
        mono.OnDestroyAct = () => GameManager.ReturnSkeleton(speaker);

        isTyping = true;
        var typer = gcom.Add<Typer>();
        typer.SetComponent(bubble.Text("title"), bubble.Child("more"));
        string text = (info?.guideText ?? "表没填").Replace("{0}", nickname).Replace("{1}", GameManager.GetNpcName());
        DrawInBubble(text, standsRight);
        typer.StartType(text, speaker, () => isTyping = false);
    }

    /// <summary>It may interrupt a line, but not a light that is still closing in.</summary>
    void Back()
    {
        if (!waitsForLight) CloseAct?.Invoke();
    }

    static string NameOf(GuideTextInfo? info, string nickname) => info?.roleType switch
    {
        RoleType.Npc => GameManager.GetNpcName(),
        RoleType.ChessPlayer or null => nickname,
        _ => "类型错误",
    };

    /// <summary>The first commander stands in where the line is missing, or is given to a hero or a monster.</summary>
    static Figure CommanderOf(GuideTextInfo? info)
    {
        int id = info?.roleType == RoleType.ChessPlayer && int.TryParse(info.roleID, out int named) ? named : 1;
        return GameManager.InitChessPlayer(GameManager.GetChessPlayerId(id));
    }

    /// <summary>Takes the first place that covers least of what is lit.</summary>
    /// <returns>Whether the speaker stands on the right.</returns>
    bool Place(bool prefersRight, SKRect lit)
    {
        var places = from column in (bool[])[false, true]
                     from right in (bool[])[prefersRight, !prefersRight]
                     from y in column ? columnHeights : heights
                     select (Right: right, Column: column, Y: y);
        var best = places.MinBy(place =>
        {
            MoveTo(place.Right, place.Column, place.Y);
            return Covered.Select(part => SKRect.Intersect(part, lit)).Sum(overlap => overlap.Width * overlap.Height);
        });
        MoveTo(best.Right, best.Column, best.Y);
        return best.Right;
    }

    /// <summary>Makes the bubble as large as its whole line. The side at the speaker's mouth stays, and a bubble above him stays as wide.</summary>
    void DrawInBubble(string line, bool speakerIsRight)
    {
        bool isAbove = talk.Controller("c1").Page.EndsWith("Column");
        var room = bubble.Size;
        var least = isAbove ? smallestBubble with { X = room.X } : smallestBubble;
        var words = bubble.Text("title");
        words.Text = line;
        words.FontSize = letterSizes.MinBy(LooksAt);
        var size = Vector2.Clamp(words.TextSize + bubbleMargins, least, room);
        var spare = room - size;
        bubble.XY += new Vector2(speakerIsRight ? spare.X : 0, isAbove ? spare.Y : spare.Y / 2);
        bubble.Size = size;

        (double Lines, int TornWords) LooksAt(float letterSize)
        {
            words.FontSize = letterSize;
            return (Math.Round(words.TextSize.Y / letterSize), words.TornWords);
        }
    }

    void MoveTo(bool right, bool column, float y)
    {
        talk.Controller("c1").Page = (right ? "right" : "left") + (column ? "Column" : "");
        talk.XY = new Vector2(right ? Screen.Width - talk.Width : 0, y);
    }
}
