/*
 * Wires up the controls of a test battle and writes the figures that developers watch.
 * InitTestAids runs once from the panel's Init; the buttons for degrees are refreshed whenever
 * RefreshFieldDegree is given a field. Follow calls RefreshReadOuts on each late update while a
 * field is current and the build is for developers, and that method thins the calls out before it
 * rebuilds the texts.
 */
namespace Lampshore.Game;

// For test battles: who plays the other side, and how well. For developers: damage and bonuses as they are at this moment.
public sealed partial class BattlePanel
{
    const int Degrees = 4, DpsRows = 15;

    public readonly List<AIDegreeBtn> DegreeBtns = [];

    UiComponent AIBtn;

    public void RefreshFieldDegree(BattleField field)
    {
        AIBtn.Visible = field != Mine;
        DegreeBtns.ForEach(button => button.Refresh(field));
    }

    void InitTestAids()
    {
        gcom.Child("n163").Visible = Match.battletype == BattleType.BattleTest;
        AIBtn = Bind("n165", SwitchOperator);
        AIBtn.Grayed = true;
        // Degrees count from 1, in the enum as in the names of the buttons, d1 to d4.
        for (int degree = 1; degree <= Degrees; degree++)
        {
            var button = new AIDegreeBtn((AIDegree)degree);
            button.Init(gcom.Button($"d{degree}"));
            DegreeBtns.Add(button);
        }
        gcom.Child("readouts").Visible = IsForDevelopers;
        Bind("testBtn", () => BattleTestPanel.GetInstance().Show(true));
    }

    void SwitchOperator()
    {
        Match.isAI = !Match.isAI;
        AIBtn.Title = Match.isAI ? "AI操作" : "手动操作";
        AIBtn.Grayed = !Match.isAI;
    }

    void RefreshReadOuts()
    {
        // Lets one frame in every FramesPerSecond through, and only while the battle is in its
        // fighting stage.
        if (Match.battleprogress != BattleProgress.FIGHTING || Time.Frame % Time.FramesPerSecond != 0) return;
        RefreshDpsTest();
        RefreshAllPlayerAdd();
    }

    void RefreshDpsTest()
    {
        var host = Viewed.Host;
        var rows = host.GetAllMyHeroes(checkDead: false).OrderByDescending(hero => hero.attribute.dps).Select(Row);
        // The text has fifteen rows at all times: six heroes are followed by nine placeholders,
        // and heroes beyond the fifteenth are cut off.
        gcom.Text("testdps").Text = string.Join('\n', rows.Concat(Enumerable.Repeat("空位", DpsRows)).Take(DpsRows));

        string Row(Hero hero) =>
            $"{hero.heroinfo.name}:{hero.attribute.dps / Math.Max(hero.HasHp ? host.timeCountingDps : hero.deadtime, 1):f2}";
    }

    void RefreshAllPlayerAdd()
    {
        gcom.Text("ownBonuses").Text = Viewed.player.GetAllAttribute();
        gcom.Text("rivalBonuses").Text = Viewed.rival?.player.GetAllAttribute() ?? "对方无额外加成属性";
    }
}
