using System.Numerics;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

// The makers of every animated figure, and the two pools for what is used again and again.
public partial class GameManager
{
    /// <summary>The hostess, as a name for <see cref="Init2DModel"/>.</summary>
    public const string HostessModel = "npc4";

    /// <summary>The name of the figures that never enter a pool.</summary>
    const string Unpooled = "skeleton";

    const string Idle = "idle";
    const int MeleeDummy = 998, RangedDummy = 999, SkinsPerForm = 3, ModelSortingOrder = 200;

    // What rests in them dies with the world.
    static readonly ObjectPool skeletonPool = new(), objectPool = new();

    /// <param name="lv">Its stars, which choose the skin.</param>
    /// <param name="needparent">It hangs on a new holder, "hero_101": the figure's <c>Owner.Parent</c>.</param>
    public static Figure InitHero(int id, int lv = 1, bool needparent = false)
    {
        var hero = localdata.GetHeroInfo(id);
        int skeleton = hero != null && HasFigure(FigurePaths.Hero(hero.skeletonID)) ? hero.skeletonID
            : hero?.attrange > 1 ? RangedDummy
            : MeleeDummy;
        var figure = TakeFigure("h" + skeleton, FigurePaths.Hero(skeleton), needparent ? "hero_" + id : null);
        ChangeHeroSkin(figure, lv, hero?.NeedChangeSkin() ?? false);
        return Dress(figure, skin: null, Idle);
    }

    /// <param name="needParent">It hangs on a new holder, "monster_1001".</param>
    public static Figure InitMonster(int id, bool needParent = false)
    {
        var monster = localdata.GetMonsterInfo(id);
        int skeleton = monster?.skeletonID ?? id;
        return Dress(TakeFigure("m" + skeleton, FigurePaths.Monster(skeleton), needParent ? "monster_" + id : null), monster?.skin, Idle);
    }

    /// <param name="id">Used as it is: see <see cref="GetChessPlayerId"/>.</param>
    /// <param name="needParent">It hangs on a new holder, "chessPlayer".</param>
    public static Figure InitChessPlayer(int id, bool needAppear = false, bool needParent = false)
    {
        var figure = TakeFigure("cp" + id, FigurePaths.Commander(id), needParent ? "chessPlayer" : null);
        if (needAppear) figure.Play("appear");
        figure.Queue(Idle, loop: true);
        figure.Advance(.5f);
        return figure;
    }

    /// <summary>Any pooled figure, with that skin and that animation in a loop as far as it has them.</summary>
    public static Figure InitSkeletonAnimation(string url, string? skinName, string? skinAnimation) =>
        Dress(TakeFigure(url, FigurePaths.Of(url)), skinName, skinAnimation);

    /// <summary>The guide who speaks in lessons and tips.</summary>
    public static Figure InitNpcSkeletonAnimation(string skinName = "lv1", string skinAnimation = Idle)
    {
        var figure = InitSkeletonAnimation("npc/npc01/npc01", skinName, skinAnimation);
        figure.Advance(.1f);
        return figure;
    }

    /// <summary>An ornament of the interface, always new; the caller owns it.</summary>
    /// <param name="name1">Which one, where several share the <paramref name="name"/>.</param>
    public static Figure InitUISkeleton(string name, string? animationName, float scale, string? name1 = null, string? skin = null)
    {
        var figure = Dress(NewFigure(Unpooled, FigurePaths.Of($"ui/{name}/{name1 ?? name}")), skin, animationName);
        figure.Owner.LocalScale = new(scale);
        figure.Advance(.2f);
        return figure;
    }

    /// <summary>A new chest; the caller owns it.</summary>
    public static Figure InitChest(BoxType type, string? name = null, bool loop = true)
    {
        var figure = Dress(NewFigure(Unpooled, FigurePaths.Of("chest/chest")), $"{(int)type}", animation: null);
        figure.Play(name ?? Idle, loop);
        figure.Advance(.1f);
        return figure;
    }

    /// <summary>A large character for menus, to be given back with <see cref="ReturnSceneObject"/>.</summary>
    public static SceneObject Init2DModel(string name)
    {
        var model = objectPool.Take(name) ?? Dress(NewFigure(name, FigurePaths.Of($"npc/{name}/{name}")), skin: null, Idle).Owner;
        model.Get<Figure>()!.SortingOrder = ModelSortingOrder;
        return model;
    }

    /// <summary>The skin of so many stars, of the advanced form with <paramref name="changeSkin"/>, as far as the figure has it.</summary>
    public static void ChangeHeroSkin(Figure figure, int lv, bool changeSkin)
    {
        string skin = SkinOf(lv, changeSkin);
        Dress(figure, figure.HasSkin(skin) ? skin : SkinOf(lv, advanced: false), animation: null);
    }

    public static string SkinOf(int star, bool advanced) => $"lv{star + (advanced ? SkinsPerForm : 0)}";

    /// <summary>The pooled holder of that name with all that hangs on it; none when there is none.</summary>
    public static SceneObject? InitHeroObj(string name) => objectPool.Take(name);

    public static void ReturnSkeleton(Figure? skeleton)
    {
        if (!skeleton.Exists()) return;
        skeleton.ClearTracks();
        if (skeleton.Owner.Name == Unpooled) skeleton.Owner.Destroy();
        else Return(skeletonPool, skeleton.Owner);
    }

    public static void ReturnSceneObject(SceneObject? obj)
    {
        if (obj.Exists()) Return(objectPool, obj);
    }

    /// <summary>Destroys the pooled figures whose names start with the tag: "h" heroes, "m" monsters, "c" commanders.</summary>
    public static void RemoveSkeleton(string tag) => skeletonPool.Clear(tag);

    public static void RemoveSceneObject(string tag) => objectPool.Clear(tag);

    static void EmptyPools()
    {
        skeletonPool.Clear();
        objectPool.Clear();
    }

    static void Return(ObjectPool pool, SceneObject thing)
    {
        if (!pool.Return(thing)) Log.Warning("池里已经存在此元素");
    }

    static bool HasFigure(string path) => Figure.IsDefined(FigurePaths.NameOf(path));

    static Figure NewFigure(string objectName, string path)
    {
        var figure = Figure.Create(FigurePaths.NameOf(path));
        figure.Owner.Name = objectName;
        return figure;
    }

    static Figure TakeFigure(string poolName, string path, string? holder = null)
    {
        var figure = skeletonPool.Take(poolName)?.Get<Figure>() is { } rested ? Renew(rested, path) : NewFigure(poolName, path);
        if (holder != null) figure.Owner.SetParent(new SceneObject(holder));
        return figure;
    }

    /// <summary>Nobody sets back what they changed on a figure, so it forgets all of that here, their handlers included.</summary>
    static Figure Renew(Figure figure, string path)
    {
        figure.SetSkeleton(FigurePaths.NameOf(path));
        figure.Enabled = true;
        figure.Speed = 1;
        figure.Clock = FigureClock.Game;
        figure.Layer = 0;
        figure.SortingOrder = 0;
        figure.FlipX = false;
        figure.Tint = Tint.None;
        figure.Jitter = 0;
        figure.HasShadow = true;
        var thing = figure.Owner;
        thing.Visible = true;
        thing.LocalPosition = default;
        thing.LocalRotation = Quaternion.Identity;
        thing.LocalScale = Vector3.One;
        return figure;
    }

    static Figure Dress(Figure figure, string? skin, string? animation)
    {
        if (skin != null && figure.HasSkin(skin)) figure.SetSkin(skin);
        if (animation != null && figure.HasAnimation(animation)) figure.Play(animation, loop: true);
        return figure;
    }
}
