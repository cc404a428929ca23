/*
 * Runs battles on the frame loop of MatchSimulator and draws bars over the units. Start looks the
 * kind up and lets RandomBattle begin it, while a crowd is set up by hand: start a match, step
 * until aiCanHandle, fill the fields, mark them ready. AddHeroStatusUi gives a unit its PlainBar,
 * which owns a Bars renderer that reads the unit's state afresh at each draw.
 */
using Lampshore.Game;
using SkiaSharp;

namespace Lampshore.Tools;

/// <summary>A battle that plays itself, with plain bars over its units: for looking at fights without their screens.</summary>
sealed class Spectator(Action runFrame) : MatchSimulator(runFrame)
{
    /// <summary>
    /// Lists the keys of types plus crowd, which Start handles apart; a new kind belongs in both.
    /// </summary>
    public const string Kinds = "ranked|adventure|tower|practice|story|monsters|training|test|crowd";

    const int CrowdLevel = 20;

    static readonly Dictionary<string, BattleType> types = new()
    {
        ["ranked"] = BattleType.BattleRank,
        ["adventure"] = BattleType.BattleChallenge,
        ["tower"] = BattleType.BOSSCHALLENGE,
        ["practice"] = BattleType.BattleTeamTrain,
        ["story"] = BattleType.GUIDE00,
        ["monsters"] = BattleType.MonsterRound,
        ["training"] = BattleType.BattleTrain,
        ["test"] = BattleType.BattleTest,
    };

    static BattleManager Match => BattleManager.GetInstance();

    /// <summary>Starts a random battle of one of the <see cref="Kinds"/>. A crowd is one fight of any heroes, "--units" of them.</summary>
    public void Start(string kind, Arguments arguments)
    {
        int seed = (int)arguments.Number("seed", 1);
        if (kind == "crowd") StartCrowd(seed, (int)arguments.Number("units", 30));
        else if (types.TryGetValue(kind, out var type)) Start(seed, () => RandomBattle.Start(type));
        else throw new UsageException($"There is no battle '{kind}'");
    }

    public override StatusBar AddHeroStatusUi(Hero unit) => new PlainBar(unit);

    void StartCrowd(int seed, int units)
    {
        Start(seed, () => Match.StartRankBattle(BattleType.BattleTest, 2));
        while (!Match.aiCanHandle) Step();

        // As in any match, the cards of the player's deck are among them.
        var deck = BattleField.mine.player.cardlist.ConvertAll(card => card.heroinfo);
        // The deck comes first so that DistinctBy keeps its heroes over others with the same
        // skeletonID, and they lead the first team.
        var heroes = deck.Concat(GameManager.RandomSort(GameManager.localdata.GetHeroInfoCanUse())).DistinctBy(hero => hero.skeletonID);
        // With 30 units each team is a chunk of 15, and Zip drops chunks beyond the number of
        // fields. Units must be at least 2, since Chunk rejects a size of 0.
        foreach (var (field, team) in Match.fieldlist.Zip(heroes.Chunk(units / 2)))
        {
            var cells = field.UpHeroGrids.Where(cell => !cell.hidden && cell.xindex < BoardLayout.FirstRivalColumn);
            // The shortest attack range gets the cell with the greatest X. Where heroes outnumber
            // cells, Zip leaves out those with the longest range.
            foreach (var (hero, cell) in team.OrderBy(hero => hero.attrange).Zip(cells.OrderByDescending(cell => cell.Position.X)))
                field.InitHero(hero.id, deck.Contains(hero) ? 1 : Rng.Range(1, 4), CrowdLevel, [], 0, 0, cell, TeamType.SELF);
            field.progress = RoundProgress.READY;
        }
        Match.CheckAllField(RoundProgress.READY);
    }

    sealed class PlainBar : StatusBar
    {
        readonly Bars bars;

        /// <summary>
        /// The bars sit on a scene object of their own under the unit, so Dispose can destroy them
        /// and leave the unit.
        /// </summary>
        public PlainBar(Hero unit) : base(unit) => bars = new SceneObject("bars", unit.Owner).Add(new Bars(this));

        public override void Dispose() => bars.Owner.Destroy();
    }

    /// <summary>Health in the side's colour, and skill points below it.</summary>
    sealed class Bars(StatusBar status) : Renderer
    {
        const int AboveAllUnits = 200;

        static readonly SKRect frame = new(-27, -6, 27, 6), health = new(-25, -4, 25, 1), points = new(-25, 2, 25, 4);
        static readonly SKColor ink = new(20, 18, 40), own = new(110, 220, 110), rival = new(240, 90, 80), sky = new(100, 190, 255);
        static readonly SKPaint paint = new();

        protected override void OnCreated() => SortingOrder = AboveAllUnits;

        protected override void Draw(Painter painter)
        {
            var unit = status.Unit;
            if (status is not { IsShown: true, HasBars: true } || unit.currentgrid == null) return;
            float height = (unit.heroinfo.hpoffset.Y - unit.heroinfo.rootoffset.Y) * BoardLayout.UnitScale;
            painter.Canvas.Translate(unit.skeleton.Owner.LocalPosition.X * UnitsPerSceneUnit, -height * UnitsPerSceneUnit);
            if (Camera.Main.Mirrored) painter.Canvas.Scale(-1, 1);

            // Drawn first and in full, as the other two go on top and leave its edge visible.
            Fill(frame, 1, ink);
            Fill(health, unit.attribute.GetHpPercent(), status.Side == TeamType.SELF ? own : rival);
            Fill(points, unit.attribute.GetSpPercent(), sky);

            void Fill(SKRect bar, float share, SKColor color)
            {
                paint.Color = color;
                // Shrinks from the right: health at 0.4 of its width of 50 ends at -25 + 20 = -5.
                // The clamp keeps shares outside 0 to 1 within the bar.
                painter.Canvas.DrawRect(bar with { Right = bar.Left + bar.Width * Math.Clamp(share, 0, 1) }, paint);
            }
        }
    }
}
