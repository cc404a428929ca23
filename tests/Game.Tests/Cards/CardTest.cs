using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Cards;

/// <summary>A veteran at the hub, and ways to give a hero what it needs to grow.</summary>
public abstract class CardTest : GameTest
{
    /// <summary>A green hero of the first deck, and an orange one that a new player lacks.</summary>
    protected const int Starter = 101, Stranger = 902;

    protected static CardMenuPanel Collection => CardMenuPanel.Current;
    protected static CardDetailPanel Detail => CardDetailPanel.Current;
    protected static HeroSave Card => Save.GetCardSave(Starter)!;

    protected static UiComponent Part(string name) => Detail.gcom.Component(name);

    protected static string TextOf(GPanelBase screen, string child) => screen.gcom.Text(child).FilledText;

    protected static void Give(RewardType type, int id, int count) => GameManager.ToGetReward([new(type, id, count)], false, false);

    protected static void GiveEquipment(HeroSave card) =>
        CardGrowth.MissingPieces(card).ForEach(piece => Give(RewardType.Material, piece.compose, piece.composeCount));

    protected static void GiveNode(HeroSave card, int index) =>
        CardGrowth.Node(card.GetInfo(), index).cost.ForEach(cost => Give(RewardType.Material, cost.id, cost.count));

    protected static void Own(int id) => Save.CardLevelToLevel(id, 1);

    protected static void SetCoins(int coins) => Save.AddCoin(coins - Account.coin);

    /// <summary>A picture once the focus frame has arrived.</summary>
    protected void Still(string name)
    {
        Host.Run(.4f);
        Picture(name);
    }

    protected void OpenDetail(int id = Starter, int stages = 20)
    {
        Veteran(stages);
        OpenHub();
        CardMenuPanel.OpenOnHero(id);
        Settle();
    }

    /// <summary>Presses OK until the screen has the keys again and nothing flies any more.</summary>
    protected void ConfirmUntil(GPanelBase screen)
    {
        for (int left = 20; left > 0; left--)
        {
            if (Front != screen) Keys(Key.Return);
            else if (Ui.extralist.Count > 0) Host.Run(1);
            else return;
        }
        Assert.Fail($"{FrontName} is still in front");
    }
}
