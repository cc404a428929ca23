/*
 * Presents a StageClear that has already been paid and saved, so the rewards and rising experience
 * seen here are a replay. Refresh stores the clear and shows the screen, and Init fills it in with
 * the level and experience from before the grant. PlayWin of the subclass leads to PlayRewards,
 * whose transition starts the experience count and, at its end, unlocks input and goes on to the
 * level-up and hero panels. CloseHandle finally passes the clear to the world map.
 */
using System.Collections;

namespace Lampshore.Game;

/// <summary>What the two win screens share. They only show a <see cref="StageClear"/>, and lead back to the world map.</summary>
public abstract class StageWinPanel<T>(string item) : ScreenPanel<T>("battlewin", item) where T : StageWinPanel<T>, new()
{
    const int WonRunPush = 0;

    /// <summary>More rewards than this take two lines where the bill has room for them.</summary>
    const int MostInALine = 5;

    const float BannerZoom = 84, RewardRoom = 636;
    const float CountSeconds = .5f, LevelSeconds = .4f;

    protected StageClear Clear { get; private set; }

    /// <summary>Whether heroes among the rewards are turned over.</summary>
    protected virtual bool RevealsHeroes => true;

    public void Refresh(StageClear clear)
    {
        // Init and PlayWin read the clear, so it has to be set before Show.
        Clear = clear;
        Show(true);
        Lock(true);
        ResultSounds.Play("battle/ui_grow_result");
        Save.UpdatePushState(WonRunPush, false);
        PlayWin();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        BindButtons();
        ShowWinners();
        gcom.Text("stageName").Text = Clear.Stage.Title;
        gcom.Text("exp").SetVar("count", Clear.Stage.exp);
        // The account already holds the new experience. The bar starts from the old values so that
        // CountExperience can run it up to the present ones.
        ShowExperience(Clear.OldLevel, Clear.OldExperience);

        GetController("c1").Page = Clear.FirstOnly.Count > 0 ? "first" : "again";
        UiList first = gcom.List("listfirst"), usual = gcom.List("list");
        List<RewardItem> rewards = [.. StageRewards.Show(first, Clear.FirstOnly), .. StageRewards.Show(usual, Clear.Usual)];
        // A layout without this controller is left as it is. Five usual rewards keep it off, six
        // turn it on.
        if (gcom.FindController("usual") is { } lines) lines.IsOn = usual.ItemCount > MostInALine;
        ShrinkToFit(first);
        ShrinkToFit(usual);
        StageRewards.NameOnFocus(rewards, gcom.Text("hint"));
        // The lines of the first-clear list come before the usual ones, and the keys start on the
        // last line. With 3 first rewards and 7 usual ones in lists of 5 columns, the lines hold
        // 3, 5 and 2, so startY is 2.
        var shown = LinesOf(first).Concat(LinesOf(usual)).ToList();
        control.Adjoin(enterKey.Up, ControlUITVG.On(usual).FillRows(shown, startY: shown.Count - 1));
    }

    /// <summary>
    /// Runs in Init before the texts and rewards are filled in; Clear can already be read.
    /// </summary>
    protected abstract void BindButtons();

    /// <summary>Starts the transitions; <see cref="PlayRewards"/> is the last of them.</summary>
    protected abstract void PlayWin();

    protected void PlayRewards(string transition)
    {
        // The label's handler is attached before the transition plays. The count runs beside the
        // transition, and ShowAfterHandle does not wait for it.
        gcom.Transition(transition).OnLabel("levelbarEnd", () => mono.StartSequence(CountExperience()));
        gcom.Transition(transition).Play(ShowAfterHandle);
    }

    /// <param name="again">The world map opens this stage's detail.</param>
    protected void CloseHandle(bool again)
    {
        var map = MapScenePanel.Current;
        RoundDetailPanel.Current?.Close();
        Ui.RefreshAccount();
        map?.ReturnFrom(Clear, again);
        Close();
    }

    protected override void Closed() => Audio.SetVolume(volumLevel.Nomrl);

    /// <summary>
    /// A list without a column count is taken as one single line.
    /// </summary>
    static IEnumerable<UiObject[]> LinesOf(UiList list) => list.Items.Chunk(list.Columns > 0 ? list.Columns : int.MaxValue);

    /// <summary>
    /// Taking the smaller scale means that a list is never enlarged: one 795 wide gets 636 / 795 =
    /// 0.8 on both axes, one 500 wide at scale 1 stays at 1.
    /// </summary>
    static void ShrinkToFit(UiList list) => list.ScaleXY = new(Math.Min(list.ScaleXY.X, RewardRoom / list.Width));

    void ShowWinners()
    {
        SetControllerState("region", AdventureLooks.RegionOf(Data.GetCurrentUnlockScene(Clear.Stage.id)));
        AdventureLooks.Stand(gcom.Graph("banner"), GameManager.InitUISkeleton("victory", null, BannerZoom), BannerZoom).Perform("victory4");
        AdventureLooks.StandWinners(gcom, Clear.Commander, Clear.Team.Select(hero => (hero.id, hero.star)));
    }

    void ShowExperience(int level, float experience)
    {
        int need = (int)Data.UpNeedExp(level);
        gcom.Text("leveltxt").Text = $"Lv.{level}";
        gcom.Text("accountexp").Text = $"{(int)experience}/{need}";
        // 150 of 200 gives 75. A level that needs no experience shows a full bar, which also
        // avoids a division by zero.
        gcom.Progress("levelbar").Value = need > 0 ? experience * 100 / need : 100;
    }

    /// <summary>The bar wraps once, however many levels were gained.</summary>
    IEnumerator CountExperience()
    {
        int level = Save.account.accountlv;
        float experience = (float)Save.account.Experience();
        if (level == Clear.OldLevel)
        {
            yield return Count(level, Clear.OldExperience, experience, CountSeconds);
            yield break;
        }
        // From level 5 to level 8 the bar fills up at 5 and then runs from 0 to the present
        // experience at 8; levels 6 and 7 are not shown.
        yield return Count(Clear.OldLevel, Clear.OldExperience, (float)Data.UpNeedExp(Clear.OldLevel), LevelSeconds);
        gcom.Transition("levelup").Play();
        yield return Count(level, 0, experience, LevelSeconds);
    }

    Wait Count(int level, float from, float to, float seconds)
    {
        var counting = gcom.TweenNumber(from, to, seconds, value => ShowExperience(level, value)).Eased(Ease.Linear);
        return Wait.Until(() => !counting.IsRunning);
    }

    void ShowAfterHandle()
    {
        Lock(false);
        if (control.IsLive) control.showChooseBtn(true);
        // The heroes are handed over as a callback, so the level-up panel decides when their turn
        // comes.
        LvUpPanel.ShowIfDue(ShowNewHeroes);
    }

    /// <summary>Whole heroes are turned over as cards; otherwise those that copies have completed are presented.</summary>
    void ShowNewHeroes()
    {
        if (!RevealsHeroes) return;
        var heroes = Clear.Grant.Rewards.FindAll(reward => reward.type == RewardType.Hero);
        if (heroes.Count > 0) RewardCardPanel.GetInstance().Open(heroes, isguide: true, dontsave: true, pro: Clear.Grant.Steps);
        else new RewardShow(Clear.Grant, Act: null).ShowNewHeroes(then: () => { });
    }
}

/// <summary>A small stage or a hard one is won.</summary>
public sealed class BattleWinSmallPanel() : StageWinPanel<BattleWinSmallPanel>("ChallengeWinSmallPanel")
{
    protected override void BindButtons()
    {
        var ok = Bind("BackBtn", () => CloseHandle(again: false));
        // The one button also answers the back key, so confirming and going back do the same.
        SetFocusRow(ok).backBtn = ok;
    }

    protected override void PlayWin()
    {
        // Set before the transition plays. There is no earlier transition here, so the rewards
        // start at once.
        GetController("hard").IsOn = Clear.Stage.IsHard;
        PlayRewards("show");
    }
}
