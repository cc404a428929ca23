/*
 * Shows the ranking after a round and closes itself when its time is up. Refresh runs as a
 * sequence: it compares the new ranking with the one kept in the match's fieldlistlast, slides the
 * rows if they differ, then fills them anew, makes them clickable and starts the countdown. A row
 * is a fixed place on the screen and not a participant, so after a slide the rows return to their
 * places and take on new contents. Closing runs roundOver.
 */
using System.Collections;

namespace Lampshore.Game;

/// <summary>The standings between two rounds. The rows come in the order of the last report, and slide to their new places.</summary>
public sealed class RoundReportPanel() : ScreenPanel<RoundReportPanel>("battle", "RoundReportPanel")
{
    const int Rows = 5, OwnDecksOfMatch = 2;
    const float WaitSeconds = 5, HoldSeconds = 1, SlideSeconds = 1;

    /// <summary>The bar of a living participant never looks empty.</summary>
    const float EmptiestBar = 10, FullBar = 100;

    UiComponent[] itemlist;
    float totletime = WaitSeconds;

    static BattleManager Match => BattleManager.GetInstance();

    public void Open(Action roundOver)
    {
        closeAct = roundOver;
        Show(true);
        mono.StartSequence(Refresh());
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        gcom.Title = $"第{Match.round}回合";
        itemlist = [.. Enumerable.Range(1, Rows).Select(number => gcom.Button($"n{number}"))];
        var close = Bind("CloseBtn", Close);
        // The close button comes after the rows in the single column, so starting at Rows puts the
        // focus on it.
        control = ControlUITVG.On(gcom).Fill(columns: 1, [.. itemlist, close], startY: Rows);
        control.backBtn = close;
    }

    /// <summary>
    /// A streak of one has no number. Three wins without a loss give 3连胜, and two losses without a
    /// win give 2连败.
    /// </summary>
    public static string StreakText(int wins, int losses) =>
        losses == 1 ? "[color=#FE7A7A]败[/color]"
        : wins == 1 ? "[color=#51FF25]胜[/color]"
        : wins > 1 ? $"[color=#51FF25]{wins}连胜[/color]"
        : $"[color=#FE7A7A]{losses}连败[/color]";

    IEnumerator Refresh()
    {
        var order = Match.GetRankByField();
        // The fallen move behind the living, in the reverse order of their list. With A B C D E as
        // the last order and E, C as the fallen, this gives A B D C E.
        List<BattleField> before = [.. Match.fieldlistlast.Except(Match.deadfieldlist), .. Enumerable.Reverse(Match.deadfieldlist)];
        // The first report has no earlier order to slide from.
        bool hasChanged = Match.fieldlistlast.Count > 0 && !before.SequenceEqual(order);
        // Stored before the slide, so the next report starts from this order even if the screen
        // closes midway.
        Match.fieldlistlast = order;
        if (hasChanged) yield return Slide(before, order);

        Fill(order);
        // Bound only now, because during the slide a row may still show another participant.
        foreach (var (row, field) in itemlist.Zip(order)) row.SetClick(() => ShowProfile(field));
        gcom.Child("time").Visible = true;
        // Called once directly so that the text is filled in when it appears; from then on each
        // update calls it.
        CountDown();
        mono.OnUpdate = CountDown;
    }

    IEnumerator Slide(List<BattleField> before, List<BattleField> order)
    {
        // Remembered before anything moves, both as goals for the slide and to put the rows back.
        float[] places = [.. itemlist.Select(row => row.Y)];
        Fill(before);
        yield return Wait.Seconds(HoldSeconds);
        foreach (var (row, field) in itemlist.Zip(before))
        {
            // A row goes to where its participant now ranks: with A B before and B A now, the
            // first row moves to the second place. Ranks beyond the last row share its place.
            float place = places[Math.Min(order.IndexOf(field), Rows - 1)];
            // Participants without health do not slide but jump to their place.
            if (field.hp < 1) row.Y = place;
            else row.TweenY(place, SlideSeconds);
        }
        yield return Wait.Until(() => !itemlist.Any(row => Tween.IsTweening(row)));
        // Puts each row back on its own place. The following Fill with the new order then shows
        // the same picture that the slide ended on.
        foreach (var (row, place) in itemlist.Zip(places)) row.Y = place;
    }

    /// <summary>It waits for a player who is reading a profile.</summary>
    void CountDown()
    {
        if (control.IsLive) totletime -= Time.Delta;
        // Rounded up, so 4.2 seconds show as 5; once the time is over the text is empty.
        gcom.Text("time").SetVar("time", totletime > 0 ? $"{MathF.Ceiling(totletime)}" : "");
        if (totletime <= 0) Close();
    }

    void Fill(List<BattleField> order)
    {
        foreach (var (place, row) in itemlist.Index())
        {
            row.Visible = place < order.Count;
            if (row.Visible) Fill(row, order[place], place);
        }
    }

    static void Fill(UiComponent row, BattleField field, int place)
    {
        var player = field.player;
        bool isAlive = field.deadround < 1;
        row.Controller("position").Index = place;
        row.Controller("self").Page = field.isSelf() ? "player" : "other";
        row.Controller("alive").Page = isAlive ? "alive" : "out";
        row.Text("selfname").Text = player.playername;
        row.Text("enemyname").Text = isAlive ? field.GetRivalName(checkMirror: true) : "";
        row.Text("situation").Text = isAlive ? StreakText(field.serialwincount, field.seriallosecount) : "";
        // The living are spread over 10 to 100, so half of the health gives 55. Without health, or
        // once out, the bar is 0.
        row.Progress("n101").Value = isAlive && field.hp > 0 ? float.Lerp(EmptiestBar, FullBar, field.GetHpPercent()) : 0;
        row.Text("n101.value").Text = $"{(isAlive ? field.hp : 0)}";

        BattlePanel.ShowHead(row.Component("head"), $"{player.chessplayer}");
        row.Text("lv").Text = $"Lv{player.chessplayerlv}";
    }

    /// <summary>
    /// The second argument depends on whose row it is: a constant for the player's own, the aiID
    /// for another's.
    /// </summary>
    static void ShowProfile(BattleField field) =>
        PlayerDetailPanel.GetInstance().Refresh(field.isSelf(), field.isSelf() ? OwnDecksOfMatch : field.player.aiID);
}
