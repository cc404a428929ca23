using System.Collections;

namespace Lampshore.Game;

/// <summary>What goes on whatever screen is open: stamina returns, the marquee runs, playing time counts, and the day changes.</summary>
sealed class FrameDuties(GameManager game) : Component
{
    static readonly Wait minute = Wait.RealSeconds(60);

    protected override void OnCreated() => StartSequence(CountMinutes());

    protected override void Update()
    {
        if (Input.Pressed(Key.Home) && PlatformConfig.IsChannel(PlatformConfig.Wirlo)) Runtime.StepAside(); // its box leaves that to us
        if (!game.IsPlaying) return;
        if (!NetManager.HasMessageToRequest()) GameManager.doPowerRecoverUpdate();
        Roll(NetManager.RollMessageQue);
        if (!game.IsInScene)
        {
            Roll(game.RollMessageQue);
            if (GameManager.savedata.Login()) game.beforeBattleRank = 0; // the ladder has moved by itself, which is no climb
        }
        NetManager.CheckIdle();
    }

    static void Roll(Queue<string> lines)
    {
        bool isListening = GuideBase.IsTeaching || DialogPanel.Current != null; // to a lesson or the story, which it would disturb
        bool hasNews = lines.Count > 0 && !isListening;
        if (hasNews && RollMessagePanel.GetInstance() is { status: RollMessageStatus.READY } marquee)
            marquee.RollMessage(lines.Dequeue());
    }

    IEnumerator CountMinutes()
    {
        while (true)
        {
            yield return minute;
            if (!game.IsPlaying) continue;
            GameManager.savedata.KeepClock();
            GameManager.savedata.CheckTaskByType(TaskType.OnlineTime, 1);
            MainMenu.Current?.RefreshRedPoint(); // time alone finishes tasks, opens a sign-in and ends activities
        }
    }
}
