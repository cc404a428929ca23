/*
 * The steps open an offer, have both of its cards bought, then open the formation panel and apply
 * what is chosen there. At each hand-over the lesson hides, and the next Show(true) goes on with
 * the following step.
 */
using static Lampshore.Game.BattleSights;

namespace Lampshore.Game;

/// <summary>Buys two assassins and lines them up in a formation.</summary>
public sealed class GuideAutoTeam() : ChainLesson<GuideAutoTeam>(block: 4300, ChainState.Deploying)
{
    const int Assassins = 13;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => Half(rivals: true)) { Delay = Settling },
        new Say(0) { HandOver = HandOver.ToScreen, Then = () => BattleChooseCardPanel.GetInstance().Open(Assassins) },
        new Spot(() => Cards(2)),
        new Say(1),
        BuyCard(0), BuyCard(1) with { HandOver = HandOver.ToPlayer },
        new Spot(() => Panel?.autoteambtn),
        new Say(2) { HandOver = HandOver.ToScreen, Then = OpenFormations },
        new Spot(() => FormationPanel.Current?.chooseFormationItem.button, grow: 1.03f),
        new Say(3) { HandOver = HandOver.ToPlayer, Then = ApplyFormation },
    ];

    /// <summary>No earlier choice may stand in the lesson's way, and its own does not outlast it.</summary>
    public override void Show(bool show)
    {
        // This runs on each showing, so also on the one after the last step, where base.Show finds
        // no step left and ends the lesson.
        if (show)
        {
            Field.formationInfoVo.Reset();
            Save.UpdateFormationId(0);
        }
        base.Show(show);
    }

    static void OpenFormations()
    {
        // This comes first because the flag is set only on a panel that is already current.
        BattlePanel.Existing.AutoTeamBtn();
        FormationPanel.Current?.isguide = true;
    }

    static void ApplyFormation()
    {
        FormationPanel.Current?.chooseFormationItem.clickAction();
        FormationPanel.Current?.upControl.Focus();
    }
}
