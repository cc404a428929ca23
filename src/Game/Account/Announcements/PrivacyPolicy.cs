namespace Lampshore.Game;

/// <summary>What the online game sends and keeps. Whoever changes that, or runs a real server, must change this text.</summary>
static class PrivacyPolicy
{
    public const string Text = """
        这份说明讲的是：联网游玩《灯洲星棋》时，游戏会把哪些信息交给服务器，又拿它们做什么。单机游玩时，游戏不会连接任何网络。

        [color=cinnabar]一、账号[/color]
        游客登录时，游戏会在这台设备上随机生成一个编号，用来找回你的角色。用手机或微信登录时，游戏只会得到平台给出的账号编号和年龄，不会得到你的密码。

        [color=cinnabar]二、存档[/color]
        你的昵称、进度、英雄和物品都保存在服务器上，所以换一台设备也能接着玩。

        [color=cinnabar]三、年龄与充值[/color]
        为了执行未成年人的充值限额，游戏会把由年龄推算出的出生日期交给服务器，服务器会记下每日和每月的充值金额。

        [color=cinnabar]四、统计[/color]
        游戏会记录钻石和召唤券的用途、每日任务的完成情况、最高段位、每一趟魔王挑战的难度，以及游戏从哪个版本升级到哪个版本。服务器开启统计时，还会上报登录、充值和购买，连同角色编号、系统类型、渠道、版本和时间。

        [color=cinnabar]五、游戏不会做的事[/color]
        游戏不会读取你的通讯录、位置、相册或其他文件。

        [color=cinnabar]六、你的权利[/color]
        如果想查阅或删除服务器上的数据，请联系这台服务器的运营者，并告知设置页里的角色编号。
        """;
}
