/*
 * Measures a ranked match at one busy moment. A Spectator plays until the offer of round 4 is
 * open, then the preparation clock is stopped and FrameBench takes 90 pictures of one state after
 * another. The states build on each other, so their order matters: the offer is closed before the
 * board is measured, and the interface is hidden and shown again before the changes.
 */
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class RoundBench : Command
{
    const int Round = 4, PicturesOfAChange = 90;

    public override string Usage => "round [--seed N] [--cpu]";
    public override string Summary => "A ranked round: its pictures, and the worst as the offer opens or the field changes.";

    public override void Run(Arguments arguments)
    {
        using var bench = new FrameBench(arguments);
        Startup.Run();
        var spectator = new Spectator(() => Runtime.RunFrame());
        spectator.Start("ranked", arguments);
        var match = BattleManager.GetInstance();
        while (match.round < Round || !BattleChooseCardPanel.IsOpen) spectator.Step();
        // Without this the preparation could run out in the middle of the measurements and turn
        // the board into a fight.
        match.preparetimeCountingSwitch = false;

        var panel = BattlePanel.Current;
        bench.Measure("the offer", PicturesOfAChange);
        LiveBattleScreen.ClosePreparation();
        bench.Measure("the board", PicturesOfAChange);
        panel.gcom.Visible = false;
        bench.Measure("the board without interface", PicturesOfAChange);
        panel.gcom.Visible = true;
        Change("opening the offer", panel.CallBtn);
        foreach (var field in match.fieldlist[1..]) Change($"going to field {field.posid}", () => panel.LookAt(field));

        void Change(string what, Action change)
        {
            // Posted and not called, so that the change runs inside a measured frame. With no time
            // to settle, the costly first pictures after it are part of the result.
            Runtime.Post(change);
            bench.Measure(what, PicturesOfAChange, settleSeconds: 0);
        }
    }
}
