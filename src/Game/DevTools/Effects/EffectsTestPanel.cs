/*
 * Puts heroes and monsters on the battle's board, page by page, and lets buttons try buffs and
 * animations on them. Init creates the stage, board and camera before it calls Turn(0), which
 * needs the first two. Turn swaps the whole cast: it destroys the old manager's object, creates
 * the units and adds a new testFxManager. The buttons read Manager at the press and so reach the
 * page now shown. Closed destroys the stage and switches the camera off.
 */
using System.Numerics;

namespace Lampshore.Game;

/// <summary>The scene in which an artist sees how the buffs' effects sit on every hero and monster, a dozen at a time.</summary>
public sealed class EffectsTestPanel() : TestScreen<EffectsTestPanel>("EffectsTestPanel")
{
    const int Columns = 7, PerRow = 4, PerPage = 12, OrdersPerRow = 10;

    static readonly Vector3 cameraPlace = new(0, 10.3f, -6.8f);
    static readonly Vector2 firstPlace = new(-2.7f, 1.5f), spacing = new(1.8f, -1.6f);

    SceneObject stage, board;
    int page;

    public testFxManager Manager { get; private set; }

    /// <summary>
    /// The name is all that tells a unit what to show: testFxPosition reads the id out of
    /// "unit(hero102)". Heroes come first, so the pages with monsters are at the end.
    /// </summary>
    static List<string> Names =>
    [
        .. Data.herolist.Select(hero => $"unit(hero{hero.id})"),
        .. Data.monsterList.Select(monster => $"unit(monster{monster.id})"),
    ];

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        stage = Scenery.Create(Scenery.Dusk).Owner;
        board = BoardView.Create(stage).Owner;
        Camera.Main.Owner.Position = cameraPlace;
        Camera.Main.FieldOfView = BattleManager.PreparationView;
        Camera.Main.Enabled = true;

        // Seven buffs fill the first row, and the null after fade brings the second to seven as
        // well. GetOrAdd keeps a second press of fade from adding another fader to the same unit.
        SetFocusGrid(Columns,
            Buff("stun", BuffType.STUN), Buff("frozen", BuffType.FROZEN), Buff("silence", BuffType.SILENCE),
            Buff("fire", BuffType.LOSEHPBYTIME), Buff("shield", BuffType.SHIELD), Buff("immune", BuffType.IMMUNECONTROL),
            Buff("god", BuffType.INVINCIBILITY),
            Animation("idle"), Animation("jump"), Animation("attack2"),
            Bind("fade", () => Manager.testlist.ForEach(unit => unit.Owner.GetOrAdd<@test>())), null,
            Bind("previous", () => Turn(-1)), Bind("next", () => Turn(1)));
        BindClose();
        Turn(0);
    }

    protected override void Closed()
    {
        stage.Destroy();
        Camera.Main.Enabled = false;
    }

    UiObject Buff(string button, BuffType type) => Bind(button, () => Manager.AddBuff(type));

    UiObject Animation(string name) => Bind(name, () => Manager.PlayAnim(name));

    void Turn(int pages)
    {
        var all = Names.Chunk(PerPage).ToList();
        // Adding the count keeps the remainder from going negative: with 9 pages, one step back
        // from page 0 is (0 - 1 + 9) % 9 = 8, the last. There must be at least one name, as zero
        // pages would mean a division by zero.
        page = (page + pages + all.Count) % all.Count;
        gcom.Text("page").Text = $"{page + 1}/{all.Count}";

        // Null on the first call. Later it is the component on the old cast's object, the parent
        // of the units now leaving.
        Manager?.Owner.Destroy();
        var cast = new SceneObject("units", stage);
        foreach (var (index, name) in all[page].Index())
        {
            // Index 5 gives row 1, column 1, and so the flat place (-2.7 + 1.8, 1.5 - 1.6) =
            // (-0.9, -0.1), which the tilt then turns onto the board. The row also sets the
            // sorting order, 10, 20 or 30, and the steps of ten leave room for an effect at order
            // + 1.
            var (row, column) = Math.DivRem(index, PerRow);
            var onBoard = new Vector3(firstPlace + spacing * new Vector2(column, row), 0);
            var unit = new SceneObject(name, cast) { Position = board.Position + Vector3.Transform(onBoard, BoardLayout.Tilt) };
            unit.Add(new testFxPosition(gcom.Component("bars"), order: (row + 1) * OrdersPerRow) { hero = name.Contains("hero") });
        }
        // Added last, because the manager collects the cast's children when it is created; a unit
        // added afterwards would be missing from testlist.
        Manager = cast.Add<testFxManager>();
    }
}
