using Lampshore.Engine.Ui;
using Lampshore.Tests.Ui;

namespace Lampshore.Tests.Rewards;

/// <summary>The game on a plain screen with an account bar, which gives rewards.</summary>
public abstract class RewardTest : GameTest
{
    protected const int Owned = 101, Unowned = 901;

    protected RewardTest()
    {
        Screen = GridPanel.Open("a");
        Bar = Ui.AddAccountBar(Screen.gcom.AddChild(UiPackages.Create("Lib", "AccountUI")));
    }

    protected GPanelBase Screen { get; }
    protected AccountUI Bar { get; }

    /// <summary>How often a completion has run.</summary>
    protected int Completions { get; private set; }

    protected static RewardPubPanel Panel => RewardPubPanel.GetInstance();

    protected static GPanelBase? OpenPanel => RewardPubPanel.Current ?? RewardCardPanel.Current ?? (GPanelBase?)RewardNoticePanel.Current;

    /// <summary>Reads "Coin 500, Card:101 8".</summary>
    protected static List<Reward> List(string text) =>
    [
        .. text.Split(", ").Select(entry => entry.Split(':', ' ')).Select(words =>
            new Reward(Enum.Parse<RewardType>(words[0]), words.Length > 2 ? int.Parse(words[1]) : 0, int.Parse(words[^1]))),
    ];

    protected static int Copies(int hero) => Save.GetCardSave(hero)!.Count;

    protected static string TextOf(AccountUI bar, string child) => bar.gcom.Text(child).Text;

    protected void Complete() => Completions++;

    /// <summary>Confirms until the screen below has the focus again and nothing flies.</summary>
    protected void ConfirmAll(Action? confirm = null)
    {
        for (Settle(); !Screen.control.IsLive; Settle())
        {
            if (Front is NewCardToUsePanel or CardCanLvUpTipPanel) Host.Press(Key.Escape); // a yes would lead away to the cards
            else if (confirm == null) Host.Press(Key.Return);
            else confirm();
        }
        Host.RunUntil(() => Ui.extralist.Count == 0);
    }
}
