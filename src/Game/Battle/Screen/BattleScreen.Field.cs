using System.Numerics;

namespace Lampshore.Game;

// What a field shows while its rounds go by. Rules tell of every field; the screen knows which one it shows.
public partial class BattleScreen
{
    public virtual bool IsOfferOpen => false;

    /// <summary>The player is carrying a hero over the board.</summary>
    public virtual bool IsPlacing => false;

    /// <summary>Another field has come onto the screen: all that belongs to a field is drawn anew, and the old one's labels go.</summary>
    /// <param name="first">There was none before.</param>
    public virtual void ChangeField(BattleField field, bool first, bool showTipArrow) { }

    /// <summary>What the buttons offer depends on the field's progress.</summary>
    public virtual void ChangeFieldBtns(BattleField field) { }

    /// <summary>The field's line in the lists of all participants.</summary>
    public virtual void RefreshFieldStatus(BattleField field) { }

    /// <summary>The line that tells what is going on, and against whom.</summary>
    public virtual void RefreshRoundNote(BattleField field) { }

    /// <param name="change">Shown beside the coins, unless it is 0.</param>
    public virtual void RefreshCoin(BattleField field, int change) { }

    /// <summary>The card offer, if it is open, looks again at what the field can afford.</summary>
    public virtual void RefreshOfferCoins(BattleField field) { }

    /// <param name="slot">Of the bench, from 1.</param>
    public virtual void RefreshReadyHero(BattleField field, int slot) { }

    public virtual void RefreshHeroCount(BattleField field) { }

    /// <summary>How many the rival has. The real screen counts them by itself.</summary>
    public virtual void RefreshTopHeroNumber(int count) { }

    public virtual void RefreshVocation(BattleField field) { }

    public virtual void RefreshSerial(string streak) { }

    /// <param name="rating">Or <see cref="BattleField.HiddenRating"/>.</param>
    public virtual void RefreshRatingText(bool isSelf, int rating, float seconds) { }

    public virtual void RefreshRatingProgress(bool isSelf, float share, float seconds) { }

    /// <summary>Slides the list of participants out of the way, or back.</summary>
    public virtual void HideStatusList(bool hide) { }

    /// <summary>Slides the bench out of the way, or back.</summary>
    public virtual void HideReadyList(bool hide) { }

    public virtual void ShowBattleTopInfo() { }

    public virtual void HideBattleTopInfo() { }

    /// <summary>The fight opens: the participant's magic cards fly to its heroes.</summary>
    public virtual void AddMagicCardIconEffect(BattleField field) { }

    /// <summary>Both teams stand.</summary>
    public virtual void StartPK() { }

    /// <param name="tip">"roundWin" or "roundLose".</param>
    public virtual void ShowTip(string tip) { }

    /// <summary>The field has settled its round: its bag may have changed, and the view of the other fields closes.</summary>
    public virtual void ShowRoundEnd(BattleField field) { }

    /// <summary>The number that rises from a commander who is hit.</summary>
    public virtual void InitChessDamage(int damage, Vector3 position, BattleField field, Action done) => done();

    /// <summary>Draws the orb until it is over.</summary>
    public virtual void ShowEnergy(HeroEnergy orb) { }

    /// <summary>A hero's middle in the screen's pixels. Only a screen knows where its bench is.</summary>
    public virtual Vector2 PointOf(Hero hero, bool onBoard) =>
        onBoard ? Camera.Main.WorldToScreen(hero.heroBone.GetCenterPosition()) : default;

    /// <summary>A hero has risen: its skill is stronger now.</summary>
    public virtual void ShowStarUp(Hero hero, bool onBoard) { }

    /// <summary>The name over a box, for as long as the box exists and its field is shown.</summary>
    public virtual void ShowEquipNameLabel(Drop drop) { }

    /// <summary>A box's card flies to the bag.</summary>
    /// <param name="taken">The bag had room for it.</param>
    public virtual void EquipPickUpEffect(Drop drop, bool taken) { }

    /// <summary>The card that silences a commander flies from its holder to the middle, and is shown large.</summary>
    public virtual void ShowBlockingCard(MagicCard card, ChessPlayer holder, Action done) => done();

    /// <summary>The card that has saved the commander is shown, and flies to it.</summary>
    /// <param name="spent">It was the card's last rescue.</param>
    public virtual void ShowRescue(EquipInfoVo card, bool spent, ChessPlayer commander, Action done) => done();

    /// <summary>One after the other; there may be none.</summary>
    public virtual void ShowSpentMagicCards(List<EquipInfoVo> cards, MagicCardSelectType type, Action done) => done();
}
