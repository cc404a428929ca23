/*
 * Writes a snapshot of the session's account, payment, age and time figures into one text of the
 * hub, and logs the character's total.
 */
namespace Lampshore.Game;

// For testers: who is logged in, and what the server has counted for them.
public sealed partial class MainMenu
{
    /// <summary>
    /// The figures, even the current time, stand still until the next call; a call that returns
    /// early leaves panel and text as they were.
    /// </summary>
    public void RefreshAccount()
    {
        // Either is enough: the channel with any test type, or this test type on any channel.
        bool isForTesters = StartPanel.IsDeveloperChannel || GameConfig.GetInstance().testType == TestType.Kaldor;
        if (!isForTesters || !NetManager.IsLogin()) return;
        var character = NetManager.ChosenCharacter;
        gcom.Child("diagnosis").Visible = true;
        gcom.Text("diagnosis.loginaccount").Text = $"""
            账号:{NetManager.Account}
            角色:{character.Id}
            今日充值:{NetManager.GetPayMoneyOfDay()}
            本月累充:{NetManager.GetPayMoneyOfMonth()}
            登录时间:{TimeUtil.ToText(NetManager.ConvertLongToDateTime(NetManager.loginTimeStamp))}
            生日:{NetManager.GetLoginBirth():yyyy年M月d日},年龄:{NetManager.GetLoginAge()}
            防沉迷规则:{NetManager.gameruledata?.AddictionCategory}
            当前时间:{TimeUtil.ToText(Now)}
            角色累计充值:{character.Totalpay}
            """;
        Log.Info($"登录的角色ID:{character.Id}累计充值:{character.Totalpay}");
    }
}
