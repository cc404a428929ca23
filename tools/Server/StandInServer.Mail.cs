using System.Text.Json;

namespace Lampshore.Server;

// What reaches a character from outside the game: mail, and the goods of a payment.
public sealed partial class StandInServer
{
    /// <summary>A character that is in the game is told at once.</summary>
    public MailData SendMail(long characterId, string title, string content, params IEnumerable<Reward> rewards)
    {
        var awards = rewards.Select(reward =>
            new { ClassName = "FullAward", Type = (int)reward.type, TypeID = reward.id, Count = reward.count }).ToList();
        lock (Gate)
        {
            var mail = new MailData
            {
                Id = State.NextId(), Title = title, Content = content, Status = MailStatus.None, CreationTimestamp = Clock(),
                AwardString = awards.Count > 0 ? JsonSerializer.Serialize(awards) : null,
            };
            State.Characters.Single(character => character.Id == characterId).Mails.Insert(0, mail);
            Store();
            SessionOf(characterId)?.Client.MailCreated(mail);
            return mail;
        }
    }

    /// <summary>Counts a payment and mails its goods. False when there is no such character or product.</summary>
    /// <param name="receipt">A payment that comes again with the same one is not counted again.</param>
    public bool Pay(long characterId, int productId, string? receipt = null)
    {
        lock (Gate)
        {
            var payer = State.Characters.Find(character => character.Id == characterId);
            var product = PayProp.All.FirstOrDefault(product => product.id == productId);
            if (payer == null || product == null) return false;
            if (receipt != null && payer.Payments.Exists(payment => payment.Receipt == receipt)) return true;

            payer.Payments.Add(new(Now, product.price, receipt));
            SessionOf(characterId)?.PushTotals();
            SendMail(characterId, "购买成功", $"感谢购买{product.Name}，请查收。", GoodsOf(product));
            return true;
        }
    }

    public GameSession? SessionOf(long characterId)
    {
        lock (Gate) return Sessions.FindLast(session => session.Character?.Id == characterId);
    }

    /// <summary>The server has no design data, so a pack of cards is mailed as it is, for the game to draw.</summary>
    static IEnumerable<Reward> GoodsOf(PayProp product)
    {
        if (product.addDiamond > 0) yield return new(RewardType.Diamond, 0, product.addDiamond);
        if (product.addCoin > 0) yield return new(RewardType.Coin, 0, product.addCoin);
        if (!product.IsMembership) yield break;
        yield return new(RewardType.VIP, 0, 1);
        yield return new(RewardType.RandomCard, PayProp.MemberCardPack, PayProp.MemberCardCopies);
    }
}
