namespace Lampshore.Game;

// What the reveals do with their cards after a grant.
public partial class GameManager
{
    const float CopiesCountSeconds = .8f;

    /// <summary>After a grant: the heroes that these opened cards have made the player's.</summary>
    public static List<int> GetNewCardID(List<Card> cards) =>
        [.. cards.Select(card => card.process.Find(Grant.IsNewHero)).OfType<RewardProcess>().Select(step => step.rewarddata.id)];

    /// <summary>Takes a card from the hero's state before a grant to the present one. The action runs once, at the end.</summary>
    /// <param name="newsave">The copies fly in and are counted; otherwise it all shows at once.</param>
    public static void RefushCard(Card card, HeroSave oldsave, HeroSave cardsave, bool newsave, Action? act)
    {
        if (newsave) card.ChangePieceToCard(oldsave, oldsave.IsAtTopLevel ? Finish : Count);
        else Finish();

        void Count()
        {
            // A hero who has just been made has used the copies up: the bar fills, and then starts anew.
            bool isMade = !oldsave.IsHaveHero() && cardsave.IsHaveHero();
            int need = oldsave.CopiesNeeded, last = isMade ? need : cardsave.Count;
            card.gcom.TweenNumber(oldsave.Count, last, CopiesCountSeconds, n => card.cardItem.ShowCopies((int)n, need))
                .Eased(Ease.Linear).OnComplete(() =>
                {
                    if (isMade) card.Burst();
                    Finish();
                });
        }

        void Finish()
        {
            card.RefreshCardShow(cardsave);
            Guard.Run(act);
        }
    }
}
