/*
 * Presses random keys through a running battle and compares what the screen shows with the field
 * being viewed, frame by frame. Each entry of displays pairs a name for the failure message with a
 * test that reads the panel and the model afresh. A mismatch is allowed for a short while, counted
 * per display, and fails the test only when it lasts.
 */
namespace Lampshore.Tests.Battle;

/// <summary>Whatever the player does, the battle's screen tells what is so.</summary>
public sealed class TrueDisplaysTests : LiveBattleTest
{
    /// <summary>The frames that a display may be late: lights fly to buttons, and panels slide.</summary>
    const int Patience = 100;

    /// <summary>
    /// Repeats are weights: of ten entries four are Return and two are Left, so the walk opens and
    /// confirms far more often than it backs out.
    /// </summary>
    static readonly Key[] keys = [Key.Up, Key.Down, Key.Left, Key.Left, Key.Right, Key.Return, Key.Return, Key.Return, Key.Return, Key.Escape];

    static readonly (string Name, Func<bool> IsTrue)[] displays =
    [
        ("coins", () => Panel.gcom.Text("coin").Text == $"{Viewed.coin}"),
        ("names", () => (Panel.self.Text("selfname").Text, Panel.self.Text("enemyname").Text)
            == (Viewed.player.playername, Viewed.GetRivalName(checkMirror: false))),
        ("magic cards", () => Panel.equipbtn.Grayed == (Viewed.player.equipBagList.Count == 0)),
        ("bench", () => Panel.readyherolist.Select(cell => cell.hero).SequenceEqual(Viewed.readyherolist)),
        ("corner", () => Panel.GetController("corner").Page
            == (BattleChooseCardPanel.IsOpen || Viewed != BattleField.mine && BattleField.mine!.hp > 0 ? "back" : "pause")),
        ("participants", () => Panel.statuslist.TrueForAll(entry => entry.GetController("c1").Page == OtherStatusUI.PhaseOf(entry.field))),
        ("rating", () => !IsOnBar || Panel.selfRating == Viewed.myherolist.Sum(hero => hero.rating)),
        ("hero count", () => !IsOnBar || Panel.herocountText.Text.Contains($"]{Viewed.myherolist.Count}[")),
        ("heroes' colours", () => !IsOnBar || Viewed.GetTeamAndReadyHeroes().TrueForAll(hero => hero.skeleton.Tint.GrayPhase == 0)),
    ];

    /// <summary>
    /// Follows the player's gaze: when a rival is looked at, the displays must tell of the rival's
    /// field.
    /// </summary>
    static BattleField Viewed => BattleField.current;

    /// <summary>
    /// Rating, hero count and colours are compared only while a living participant prepares and the
    /// keys are on the right-hand bar; elsewhere those checks count as true.
    /// </summary>
    static bool IsOnBar => Viewed is { progress: RoundProgress.PREPARE, hp: > 0 } && UIControlG.NowShowControlUITV == Panel.controlright;

    [Theory]
    [InlineData(BattleType.BattleRank, 2)]
    [InlineData(BattleType.BattleTrain, 7)]
    [InlineData(BattleType.BattleChallenge, 12)]
    public void No_display_stays_behind_under_random_keys(BattleType type, int seed)
    {
        // One press in 8 frames makes at most 1,500 presses in 12,000 frames.
        const int Frames = 12_000, FramesPerPress = 8;
        StartBattle(type, seed);
        var dice = new Random(seed);
        var late = new int[displays.Length];
        for (int frame = 0; frame < Frames && Panel != null && Match.battleprogress == BattleProgress.FIGHTING; frame++)
        {
            // Escape is forced on the pause screen, so the random keys can neither linger there
            // nor pick anything from it.
            if (frame % FramesPerPress == 0) Host.Press(PausePanel.Current != null ? Key.Escape : keys[dice.Next(keys.Length)]);
            else Host.Step();
            // The panel and the field are tested again for each display, as the battle may have
            // ended in this very frame.
            for (int i = 0; i < displays.Length && Panel != null && Viewed != null; i++)
            {
                // One true reading sets the count back to 0, so only 100 wrong frames in a row
                // fail, not 100 in total.
                late[i] = displays[i].IsTrue() ? 0 : late[i] + 1;
                Assert.True(late[i] < Patience, $"{displays[i].Name}: wrong in frame {frame}, round {Match.round}, {Viewed.progress}");
            }
        }
    }
}
