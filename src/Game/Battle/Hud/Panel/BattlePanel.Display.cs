/*
 * Writes the state of the match and of the field on the screen into the battle panel's labels.
 * InitDisplay has to run first, because it looks up the text objects that the refresh methods
 * fill. BeginRound then resets the countdown and redraws the clock, the round and the ranking,
 * while single values are pushed in through their own methods when they change. RefreshTime and
 * FollowSigns remember what they last showed, so an unchanged number is not written again. The
 * hero sheet keeps no flag: its X position tells whether it is open.
 */
using System.Numerics;
using SkiaSharp;

namespace Lampshore.Game;

// What is said about the round and the field on the screen: timer, coins, counts, headings, notes and calls.
public sealed partial class BattlePanel
{
    const string EliminatedNote = "您已被淘汰，可立即结算或观看其他棋手战斗";
    const int TickingSeconds = 10, DigitScale = 56, PageOfNoCommander = 5;
    const float SheetShownX = 1080, SheetHiddenX = 2000;

    static readonly Vector2 coinLabelOffset = new(-120, 110);
    static readonly SKColor gainColor = new(92, 255, 154), lossColor = new(255, 96, 96);

    public UiText herocountText, timeText, roundNote, selfRatingText, rivalRatingText;
    public int selfRating, rivalRating;

    /// <summary>The last second for which the countdown has ticked.</summary>
    public int countDownTime = TickingSeconds + 1;

    UiText rivalcountText;
    UiObject roundNoteGroup;
    int shownSeconds = -1, shownRivalCount;

    /// <summary>
    /// ShowHeroDetial puts the sheet at exactly one of the two X constants, so an exact comparison
    /// is enough. Moving the sheet to some other X would make it count as shown.
    /// </summary>
    public bool IsHeroDetialShown => HeroDetial.X != SheetHiddenX;

    public void ShowHideTimeText(bool show) => timeText.Visible = show;

    public void RefreshTime(float timeCounting)
    {
        // Rounding up keeps a second on display until it has fully passed: 75.3 gives 76, shown as
        // "1:" and "16". Negative time counts as 0, which blanks both parts.
        int seconds = Math.Max((int)MathF.Ceiling(timeCounting), 0);
        // While the clock is hidden nothing is remembered, so the first call after it reappears
        // still draws.
        if (!timeText.Visible || seconds == shownSeconds) return;
        shownSeconds = seconds;
        timeText.SetVar("min", seconds < 1 ? "" : $"{seconds / 60}:");
        timeText.SetVar("sec", seconds < 1 ? "" : $"{seconds % 60:00}");
        // Each second ticks once, and only below the lowest one ticked so far. From the start
        // value 11 the first tick comes at 10. If the time jumps from 5 back to 8, it stays silent
        // until 4.
        if (seconds < 1 || seconds >= countDownTime) return;
        countDownTime = seconds;
        Audio.PlaySound("ui/SE_GEM");
        self.Transition("tick").Play();
    }

    /// <summary>All fields have begun a round.</summary>
    public void BeginRound()
    {
        isfirsttip = true;
        refreshTipArrowState = false;
        // This reset and the visibility below must come before RefreshTime, which compares with
        // the old tick mark and returns early while the clock is hidden.
        countDownTime = TickingSeconds + 1;
        ShowHideTimeText(Match.IsOnTheClock);
        RefreshTime(Match.timeCounting);
        RefreshRound(Match.round);
        RefreshFieldRank();
        if (Mine.hp <= 0) ChangeFieldRefresh(Viewed, first: false);
        if (!Match.HasFixedTeam) return;
        ChangeFieldBtns(Viewed);
        ChooseReadyBtn();
    }

    public void RefreshRound(int r)
    {
        // In an adventure the saved progress supplies the round, and the argument is ignored.
        int shown = Match.IsAdventure ? Save.levelplayerinfo.Round : r;
        self.Text("roundnum").Text = "回合:" + GameManager.ConvertNumberToImageHtmlString(shown, isWhite: false, DigitScale, convert: true);
    }

    /// <param name="indexteam">Heroes who count although they do not stand on the board yet.</param>
    public void RefreshHeroCount(BattleField field, int indexteam = 0)
    {
        int count = field.myherolist.Count + indexteam, most = Match.GetHeroCountMax(field);
        // The count is green only when it equals the maximum: 3 on the board with indexteam 1 and
        // room for 4 gives a green 4/4. The empty text in team training also makes FollowSigns
        // hide both counts.
        herocountText.Text = Match.battletype == BattleType.BattleTeamTrain ? ""
            : $"[color={(count == most ? "#00FF00" : "#FF8C80")}]{count}[/color]/{most}";
    }

    public void ShowUpHeroText() => herocountText.Visible = true;

    /// <summary>
    /// The total is read from the field, so its coins must already be updated; add only drives the
    /// effect. With 3 a green "+3" rises, with -2 a red "-2", and 0 redraws silently, as a change
    /// of field needs.
    /// </summary>
    public void RefreshCoin(BattleField battleField, int add)
    {
        var coin = gcom.Text("coin");
        coin.Text = $"{battleField.coin}";
        if (add == 0) return;
        UIManager.InitLabel($"{add:+0;-0}", gcom, coin.ConvertTo(gcom) + coinLabelOffset, add > 0 ? gainColor : lossColor);
        gcom.Transition("coin").Play();
    }

    public void RefreshSerial(string tex) => gcom.Text("serialnote").Text = tex;

    public void RefreshRoundNote(string? s)
    {
        roundNote.Text = s ?? "";
        roundNoteGroup.Visible = !string.IsNullOrEmpty(s);
    }

    public void RefreshRoundNote(BattleField field)
    {
        RefreshRoundNote(NoteOf(field));
        RefreshTopEnemyNameAndIcon(field);
    }

    public void RefreshTopEnemyNameAndIcon(BattleField field)
    {
        self.Text("enemyname").Text = field.GetRivalName(checkMirror: false);
        ShowHead(self.Component("enemyicon"), field.GetCurrentRivalChessID());
    }

    /// <param name="value">Below 0 while it is a secret.</param>
    public void RefreshRatingText(bool isSelf, int value)
    {
        // The raw value is stored even when it is negative, and only the label turns it into
        // "???".
        if (isSelf) selfRating = value;
        else rivalRating = value;
        (isSelf ? selfRatingText : rivalRatingText).Text = $"[color=#FEFFA0,#FFCE2B]战力:{(value < 0 ? "???" : value)}[/color]";
    }

    /// <param name="hero">None closes the sheet.</param>
    /// <param name="needHide">The finger stays away when the sheet closes.</param>
    public void ShowHeroDetial(Hero? hero, bool needHide = true)
    {
        bool show = hero != null && Match.battletype != BattleType.BOSSCHALLENGE;
        // This must be tested before X is set, since IsHeroDetialShown reads X. The opening
        // animation thus plays only when the sheet was closed, not when it switches from one hero
        // to another.
        if (show && !IsHeroDetialShown) HeroDetial.Transition("show").Play();
        HeroDetial.X = show ? SheetShownX : SheetHiddenX;
        HeroDetial.Visible = show;
        gcom.Child("underSheet").Visible = !show;
        if (show && hero != null) info.Refush(hero);

        // Even when none of these holds, the finger is not certain to return: RefreshTipArrowState
        // applies its own conditions.
        if (show || needHide || IsOfferOpen || TeamPanel.Current?.IsShow() == true) HideTipArrow();
        else RefreshTipArrowState();
    }

    public void ShowTip(string tipName, Action? callback = null, string? title = null)
    {
        var tip = gcom.Component(tipName);
        if (title != null) tip.Title = title;
        tip.Transition("t0").Play(callback);
    }

    public void StartPK()
    {
        Audio.PlaySound("battle/fight_begin");
        ShowTip("startbattle");
        ShowTip("battleStartTip");
    }

    /// <param name="commanderId">See <see cref="GameManager.GetHeadIcon"/>.</param>
    internal static void ShowHead(UiComponent head, string? commanderId)
    {
        head.Icon = GameManager.GetHeadIcon(commanderId);
        // A non-empty id must be a whole number, or int.Parse throws. Null and empty get a page of
        // their own instead of a quality.
        head.Controller("type").Index =
            string.IsNullOrEmpty(commanderId) ? PageOfNoCommander : (int)Data.KnownCommander(int.Parse(commanderId)).quality;
    }

    static string NoteOf(BattleField field)
    {
        if (field != Mine) return "正在查看棋手 " + field.player.playername;
        bool isOut = field.hp <= 0 && Match.battletype is not (BattleType.BattleChallenge or BattleType.BattleTrain);
        // The arms are tried from the top, so a participant who is out reads the elimination note
        // at the end of a fight, even in a ranked match. The condition on the first arm covers all
        // three of its states. The empty result hides the note's whole group.
        return field.progress switch
        {
            RoundProgress.PREPARE or RoundProgress.FIGHTEND2 or RoundProgress.FIGHTEND3 when isOut => EliminatedNote,
            RoundProgress.READY when Match.IsRanked => "等待其他棋手准备完毕",
            RoundProgress.FIGHTEND2 or RoundProgress.FIGHTEND3 when Match.IsRanked => "等待其他棋手战斗结束",
            _ => "",
        };
    }

    void InitDisplay()
    {
        herocountText = gcom.Text("herocount");
        rivalcountText = gcom.Text("rivalcount");
        roundNote = gcom.Text("roundnote");
        roundNoteGroup = gcom.Child("RoundNoteGroup");
        timeText = self.Text("time");
        selfRatingText = self.Text("selfRatingText");
        rivalRatingText = self.Text("rivalRatingText");
        OtherList = gcom.List("otherlist");
        selfInfoGroup = self.Child("info");
        self.Visible = Match.battletype != BattleType.GUIDE00;
        gcom.Child("purse").Visible = !Match.HasFixedTeam && Match.battletype != BattleType.GUIDE00;

        // They slide in when the loading screen has gone.
        self.Y = TopBarHiddenY;
        OtherList.X = ListHiddenX;
        self.Roams = OtherList.Roams = true;
        if (Match.battletype == BattleType.BattleTeamTrain) ShowTask(Data.practiceinfos.Known(Match.TrainID));
    }

    void ShowTask(PracticeChallengeInfo practice)
    {
        const int BossTask = 2;
        var sheet = gcom.Component("des");
        sheet.Visible = true;
        sheet.Text("trainname").SetVar("name", practice.name);
        // The third description is used only for a boss task that has at least three; a boss task
        // with two falls back to the first. The list must not be empty.
        sheet.Text("traindes").Text = practice.des[practice.type == PracticeType.BossType && practice.des.Count > BossTask ? BossTask : 0];
    }

    /// <summary>The two signs behind the board carry the size of each team, and crossed swords while there is none to tell.</summary>
    void FollowSigns()
    {
        var scenery = Match.scenery;
        // The hero count decides for both sides: if its label is hidden or empty, the rival count
        // disappears too and the signs are told to show no number.
        scenery.SignsShowCount = rivalcountText.Visible = herocountText is { Visible: true, Text.Length: > 0 };
        if (!scenery.SignsShowCount) return;
        herocountText.Center = gcom.FromWorld(scenery.OwnSign.Position);
        rivalcountText.Center = gcom.FromWorld(scenery.RivalSign.Position);

        int rivals = Viewed.rivalherolist.Count + Viewed.monsterGhostList.Count;
        // The label changes only with the sum: 3 heroes and 2 ghosts give "5", and a later drop to
        // 0 gives "?".
        if (rivals != shownRivalCount) rivalcountText.Text = rivals > 0 ? $"{rivals}" : "?";
        shownRivalCount = rivals;
    }
}
