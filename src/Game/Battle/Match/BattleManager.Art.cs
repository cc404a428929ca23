using System.Numerics;
using Lampshore.Engine.Effects;

namespace Lampshore.Game;

// Effects and the scenery.
public sealed partial class BattleManager
{
    /// <summary>What stands around the board; it exists exactly while a battle is built.</summary>
    public Scenery scenery;

    /// <summary>The scenery's object, which the fields move to the board that is shown.</summary>
    public SceneObject bgtrans => scenery.Owner;

    /// <summary>Plays an effect at a place; none when there is no such effect. One that lasts is its caller's to end.</summary>
    public static Effect? InitFx(string n, Vector3 pos, int order)
    {
        var effect = Effect.Create(n);
        if (effect != null)
        {
            effect.Owner.Position = pos;
            effect.SortingOrder = order;
        }
        return effect;
    }

    /// <summary>The effect with which a kind of buff lands; empty for none.</summary>
    public static string GetBuffInitFx(BuffType type) => type switch
    {
        BuffType.ADDMAXHP or BuffType.ADDDEFPER or BuffType.ADDATTPER or BuffType.ADDATTSPEED or BuffType.ADDMAXHPPER or BuffType.ADDDEF
            or BuffType.ADDATT or BuffType.CANNOTDIE or BuffType.REBOUNDUP or BuffType.IMMUNEDEBUFF => "buff02",
        BuffType.REDUCEDEFPER or BuffType.REDUCEATTPER or BuffType.REDUCEATTSPEED or BuffType.REDUCESP or BuffType.CANTGAINSP
            or BuffType.REDUCESPBYTIME or BuffType.REDUCEDEF or BuffType.REDUCEATT or BuffType.DISPERSE
            or BuffType.GOODBUFFINVALID => "debuff01",
        _ => "",
    };

    public void InitScence()
    {
        scenery = Scenery.Create(battletype switch
        {
            BattleType.BattleChallenge => Scenery.OfRegion(Save.levelplayerinfo.SceneID),
            BattleType.BattleRank or BattleType.GUIDE00 => Scenery.Festival,
            BattleType.BOSSCHALLENGE => Scenery.Tower,
            _ => Scenery.Dusk,
        });
        Camera.Main.Enabled = true;
    }

    /// <param name="white">False while the card offer is open.</param>
    public void ChangeBgSkeleton(bool white) => scenery?.Dimmed = !white;

    /// <summary>While a skill pauses the fight.</summary>
    public void BGToDark(bool b) => scenery?.Dark = b;

    public void SetFightingShow(bool show) => scenery?.Fighting = show;

    /// <summary>
    /// Has the figures with which the battle begins painted behind the loading screen. All stars of all decks would not fit into the
    /// memory for looks: a hero that rises wears its old skin for a moment, and rivals are painted as they come.
    /// </summary>
    public void PreloadFx()
    {
        var art = new BattleArt();
        if (battletype != BattleType.GUIDE00) art.AddDeck(Save.CardPageIndex(Account.DeckId).Select(slot => slot.ID), upToStar: 1);
        switch (battletype)
        {
            case BattleType.BattleTeamTrain:
                art.Add(Data.GetTrainInfo(Data.GetPracticeChallengesByID(TrainID)?.practiceid ?? 0));
                break;
            case BattleType.GUIDE00:
                art.Add(StoryTeam(TeamType.SELF));
                art.Add(StoryTeam(TeamType.RIVAL));
                break;
            case BattleType.BattleChallenge or BattleType.BOSSCHALLENGE:
                art.Add(rounddetail);
                if (heroHelpSystemConfig is { } help) art.AddUnit(help.heroId, isHero: true, help.heroStar);
                break;
            default:
                foreach (int wave in MonsterWaves) art.Add(Data.GetMonsterRoundInfo(wave));
                break;
        }
        art.Load();
    }

    /// <summary>The stars of a rival's team are known only when it is ready, a second before it comes onto the board.</summary>
    static void PreloadRival(BattleField field)
    {
        var art = new BattleArt();
        foreach (var hero in field.rival?.myherolist ?? []) art.AddUnit(hero.heroinfo.id, hero.isHero, hero.star);
        art.Load();
    }
}
