/*
 * Animates the player's climb on the leaderboard from an old place to the present one. Refresh
 * locks the input, builds numbers through Rows, fills the list and starts ScrollAnim, which tweens
 * MoveTo from the player's row up to the first overtaken one. MoveTo calls Overtake for each row
 * passed, which swaps two entries of numbers and redraws both, so that numbers and the list stay
 * in step. Celebrate runs after the closing transition and unlocks the input.
 */
using System.Collections;

namespace Lampshore.Game;

/// <summary>The player's row rises past those whom the last match has overtaken.</summary>
public sealed class TopChangePanel() : ScreenPanel<TopChangePanel>("top", "TopChangePanel")
{
    const int listcount = 7, RowsAbove = 6, RowsBelow = 2, MostOvertaken = 21, RowsAfterGap = 5;

    /// <summary>Among the numbers of computer players: the player's own row, and one that stands for all who are left out.</summary>
    const int Own = 0, Gap = -1;

    const float SecondsPerRow = .12f, ShortestRise = .6f, ConfettiScale = 250, FireworkScale = 100, CommanderZoom = 170;

    static readonly Wait beforeRise = Wait.RealSeconds(1), beforeLanding = Wait.RealSeconds(.2f);

    /// <summary>What each row of the list shows.</summary>
    List<int> numbers;

    UiList list;
    RankInfoShow selfInfo;

    /// <param name="oldPlace">Worse than the player's present one.</param>
    public void Refresh(int oldPlace)
    {
        int place = Data.GetMyRank();
        Show(true);
        Lock(true);
        Audio.SetVolume(volumLevel.Low);
        Audio.PlaySound("ui/ui_rune_levelup");
        gcom.Text("gain").SetVar("count", oldPlace - place);
        // Data.GetMyRank already answers the new place, so the moving row is given the old one to
        // start from.
        selfInfo.Refresh(oldPlace);

        numbers = Rows(place, oldPlace);
        list.ItemCount = numbers.Count;
        for (int row = 0; row < numbers.Count; row++) ShowRow(row);
        MoveTo(numbers.IndexOf(Own));
        // Computer players are numbered without the player, so the one whose number equals the new
        // place is the first overtaken, and its row is where the player lands.
        mono.StartSequence(ScrollAnim(finalpos: numbers.IndexOf(place)));
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        SetFocusRow(Bind("ok", Close)).backBtn = Bind("CloseBtn", Close);
        list = gcom.List("list");
        selfInfo = new(gcom.Button("self"), showChess: false);
        RankedLooks.ShowCommander(gcom.Graph("commander"), Save.account.ChessPlayerId, CommanderZoom);
    }

    protected override void Closed() => Audio.SetVolume(volumLevel.Nomrl);

    static List<int> Rows(int place, int oldPlace)
    {
        // With place 5 and oldPlace 8 these are 5, 6 and 7. Enumerable.Range throws on a negative
        // count, so oldPlace must not be better than place.
        List<int> overtaken = [.. Existing(place, oldPlace - place)];
        // Thirty overtaken, say 10 to 39, shrink to 10 to 25, the gap, and 35 to 39, which bounds
        // the length of the ride.
        if (overtaken.Count > MostOvertaken)
            overtaken = [.. overtaken[..(MostOvertaken - RowsAfterGap)], Gap, .. overtaken[^RowsAfterGap..]];
        List<int> rows = [.. Existing(place - RowsAbove, RowsAbove), .. overtaken, Own];
        // At least two rows follow the player's, and more when the rows so far do not fill the
        // seven of listcount.
        return [.. rows, .. Existing(oldPlace, Math.Max(RowsBelow, listcount - rows.Count))];

        // Near the top the range runs below 1: place 2 asks for -4 to 1 above the player, and only
        // 1 remains.
        static IEnumerable<int> Existing(int first, int count) => Enumerable.Range(first, count).Where(n => Save.aisave.HasIndex(n - 1));
    }

    /// <summary>The player's own row stays empty, for the moving one lies over it.</summary>
    void ShowRow(int row)
    {
        int number = numbers[row];
        var item = list[row];
        item.Alpha = number == Own ? 0 : 1;
        item.Controller("fake").IsOn = number == Gap;
        // Takes away the click of whoever was shown here before; the player's empty row and the
        // gap get no new one.
        item.ClearClicks();
        bool isBehind = row > numbers.IndexOf(Own);
        // Whoever is behind the player stands one place lower than the number says: number 7 shows
        // place 7 while ahead and 8 once overtaken.
        if (number > 0) new RankInfoShow(item, showChess: false).Refresh(Save.aisave[number - 1], isBehind ? number + 1 : number);
    }

    IEnumerator ScrollAnim(int finalpos)
    {
        var self = selfInfo.curRankBtn;
        yield return beforeRise;
        self.Transition("t0").Play();
        yield return self.Transition("t0").End();

        int start = numbers.IndexOf(Own);
        // Without a row for the new place IndexOf has given -1, and the player's row then stays
        // where it is.
        finalpos = finalpos < 0 ? start : finalpos;
        GetController("black").IsOn = true;
        yield return gcom.TweenNumber(start, finalpos, ShortestRise + (start - finalpos) * SecondsPerRow, MoveTo).End();
        MoveTo(finalpos);
        yield return beforeLanding;
        self.Transition("over").Play(Celebrate);
    }

    /// <summary>Puts the moving row at that height, counted in rows, and keeps it in view.</summary>
    void MoveTo(float height)
    {
        // One step of the tween may pass several rows, so they are overtaken one by one. Rounding
        // makes the swap happen about halfway between two rows.
        for (int own = numbers.IndexOf(Own); own > MathF.Round(height); own--) Overtake(own - 1);
        float pitch = selfInfo.curRankBtn.Height + list.LineGap;
        list.Scroll.SetY((height - listcount / 2) * pitch);
        // Reads the scroll position back instead of reusing the one asked for, so the moving row
        // stays aligned even where the scroll stops short at an end of the list.
        selfInfo.curRankBtn.Y = list.Y + height * pitch - list.Scroll.Y;
    }

    void Overtake(int row)
    {
        // Must come before the swap, after which this entry is the player's own. The one still
        // ahead has a place equal to its number, and the player takes it over; the gap has none,
        // so the shown place jumps at the next row.
        if (numbers[row] != Gap) selfInfo.RefreshRankNum(numbers[row]);
        numbers.Reverse(row, 2);
        ShowRow(row);
        ShowRow(row + 1);
        list[row + 1].Transition("touch").Play();
    }

    void Celebrate()
    {
        gcom.Graph("burst").Center = selfInfo.curRankBtn.Center;
        gcom.Graph("burst").Sparkle("CFXR Firework(rank)", FireworkScale);
        gcom.Graph("left").Sparkle("ConfettiDirectionalRainbow", ConfettiScale);
        gcom.Graph("right").Sparkle("ConfettiDirectionalRainbow", ConfettiScale);
        GetController("black").IsOn = false;
        GetController("done").IsOn = true;
        Lock(false);
        control.refresh(ani: false);
        Audio.PlaySound("ui/board_ronghe_01");
        Audio.PlaySound("ui/rankup");
        Audio.SetVolume(volumLevel.Nomrl);
    }
}
