/*
 * Runs the draft as one coroutine, StartShow: seats and cards appear, the rules are announced, a
 * lead-in counts down, the turns follow one another, and whoever is left without a card is served
 * at the end. The field round is the number of turns begun, so it is 0 before the first, and the
 * entry whose turn it is stands at round - 1. PlayTurn raises it, and the clock texts and the end
 * of the loop depend on it.
 */
using System.Collections;

namespace Lampshore.Game;

// The draft's clock, in real time.
public sealed partial class MagicCardFightPanel
{
    const string Announcement = "魔法卡争夺\n您将按照随机顺序争夺魔法卡";
    const float SeatSeconds = .2f, DealSeconds = .1f, AnnouncementSeconds = 2, LeadInSeconds = 3;

    /// <summary>The seconds of each turn. One without any begins together with the next; the last turn always has the last.</summary>
    static readonly int[] waitTime = [15, 0, 15, 0, 15];

    /// <summary>
    /// Already true when the last turn begins, as round is raised first; StartShow's loop therefore
    /// ends after that turn.
    /// </summary>
    bool IsLastTurn => round >= playeruilist.Count;

    /// <summary>All whose turn has come have their card.</summary>
    bool BeforeAllChoose => playeruilist.Take(round).All(entry => entry.magicEffectFinish);

    IEnumerator StartShow()
    {
        foreach (var entry in playeruilist)
        {
            yield return Wait.RealSeconds(SeatSeconds);
            entry.RefreshItem();
        }
        foreach (var card in magicCardItems)
        {
            card.button.Transition("appear").Play();
            yield return Wait.Seconds(DealSeconds);
        }
        // The announcement waits until each card reports that its appearance is over.
        yield return Wait.Until(() => magicCardItems.TrueForAll(card => card.finishshow));

        selfui.gcom.Child("effect").Visible = true;
        Ui.ComNotice(Announcement, "t1", callback: false);
        yield return Wait.Seconds(AnnouncementSeconds);
        Ui.ComNotice(Announcement, "t2", callback: true);
        selfui.gcom.Child("effect").Visible = false;
        yield return Wait.Seconds(AnnouncementSeconds);

        yield return TimeEffect();
        while (!IsLastTurn) yield return PlayTurn();
        ForceRemainingPicks();
    }

    /// <summary>Counts down to the next turn.</summary>
    IEnumerator TimeEffect()
    {
        // A greater Haste shortens the lead-in: at 2, the three seconds become one and a half.
        for (float left = LeadInSeconds / Haste; left > 0; left -= Time.RealDelta)
        {
            WarnOfNextTurn(left);
            yield return Wait.NextFrame;
        }
        ShowClock("本轮倒计时");
    }

    /// <summary>It ends early when all have chosen, unless its last seconds are already counting down to the next.</summary>
    IEnumerator PlayTurn()
    {
        round++;
        playeruilist[round - 1].BeginTurn();
        if (round == myturn) BeginPlayersTurn();

        // With four players the turns last 15, 0, 15 and 15 seconds: the fourth would have none by
        // the table, but as the last it takes the final entry.
        int length = IsLastTurn ? waitTime[^1] : waitTime[round - 1];
        bool hasWarned = false;
        // A length of 0 skips the loop, so this entry's turn stays open while the next begins.
        // Once the warning has started, the loop runs to its end even if all have chosen, because
        // the players already see that countdown.
        for (float left = length; left > 0 && (hasWarned || !BeforeAllChoose); left -= Time.RealDelta)
        {
            hasWarned = left <= LeadInSeconds && !IsLastTurn;
            if (hasWarned) WarnOfNextTurn(left);
            ShowTimeLeft(left, length);
            yield return Wait.NextFrame;
        }
        ShowClock("倒计时");
        gcom.Text("time.text").Text = "";
        gcom.Progress("time").Value = gcom.Progress("time").Max;
        // After an early end nobody has been warned yet, so the lead-in is played here. If the
        // time ran out, the warning was part of the turn.
        if (BeforeAllChoose && !hasWarned && !IsLastTurn) yield return TimeEffect();
    }

    void ShowTimeLeft(float left, int length)
    {
        var bar = gcom.Progress("time");
        bar.Value = left / length * bar.Max;
        bar.Text("text").Text = $"{MathF.Ceiling(left)}/{length}";
        foreach (var later in playeruilist.Skip(round))
        {
            later.RefreshTime($"{MathF.Ceiling(left)}");
            // Adds up the waits of those still to come. With 9 seconds left in the first turn,
            // turns 2 and 3 show 9, and turns 4 and 5 show 24. Only the local copy of the time
            // grows, not the caller's countdown.
            left += waitTime[later.Turn - 1];
        }
    }

    void WarnOfNextTurn(float left)
    {
        // The current turn still counts as round here, so the coming one is round + 1.
        gcom.Text("title").SetVar("title", myturn == round + 1 ? "即将轮到您来选卡" : "本轮选择即将开始");
        gcom.Child("timecom").Visible = true;
        gcom.Text("timeend").Text = $"{MathF.Ceiling(left)}";
    }

    void ShowClock(string title)
    {
        gcom.Text("title").SetVar("title", title);
        gcom.Child("timecom").Visible = false;
        gcom.Text("timeend").Text = "";
    }

    void ForceRemainingPicks()
    {
        gcom.Child("time").Visible = false;
        gcom.Text("title").SetVar("title", "争夺结束");
        // The player's own turn is closed before cards are handed out, so that their entry is
        // treated like the others below.
        EndPlayersTurn();
        // Goes by the choice made, not by its effect: an entry that has chosen but whose effect
        // still runs is not served again.
        foreach (var entry in playeruilist.Where(entry => !entry.magicChooseFinish)) entry.TakeNow();
    }
}
