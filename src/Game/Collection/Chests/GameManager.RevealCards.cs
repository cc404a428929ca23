namespace Lampshore.Game;

// What the reveals do with their cards after a grant.
public partial class GameManager
{
    const float CopiesCountSeconds = .8f;

    /// <summary>Flies the granted copies into the hero's card, and counts them there. The action runs once, at the end.</summary>
    /// <param name="oldsave">The hero's state before the grant; <paramref name="cardsave"/> is the present one.</param>
    public static void RefushCard(Card card, HeroSave oldsave, HeroSave cardsave, Action? act)
    {
        card.ChangePieceToCard(oldsave, oldsave.IsAtTopLevel ? Finish : Count);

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
