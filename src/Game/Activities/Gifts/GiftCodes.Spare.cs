using System.Text.Json.Nodes;

namespace Lampshore.Game;

// Offered, but called by nothing at present.
public static partial class GiftCodes
{
    /// <summary>Redeems at the gateway, which answers with the rewards. The game uses the game server, which mails them.</summary>
    public static void SubmitcdKey(string cdkey, string accountid)
    {
        string query = $"id={Uri.EscapeDataString(accountid)}&code={Uri.EscapeDataString(cdkey)}";
        GameHttp.GetInstance().Get($"{GameHttp.baseurl}api/activecode?{query}", reply =>
        {
            if (reply == GameHttp.Error) GameManager.NoticeNoInternet("提交失败");
            else if (!ServerJson.TryRead(reply, "The gift code's answer", ReadAnswer, out var answer)) Ui.Tell(Refusal(null));
            else if (answer.Rewards == null) Ui.Tell(Refusal(answer.Code));
            else RewardPubPanel.GetInstance().Refresh(answer.Rewards.FindAll(GameManager.CheckRewardIsCorrect));
        });
    }

    static (List<Reward>? Rewards, int? Code) ReadAnswer(JsonNode? reply) =>
        reply.IsSuccess() ? ([.. reply.Elements("data").Select(ReadReward)], null) : (null, reply.ValueOrNone<int>("data"));

    static Reward ReadReward(JsonNode? item) => new((RewardType)item.Number("type_id"), item.Number("targetid"), item.Number("num"));
}
