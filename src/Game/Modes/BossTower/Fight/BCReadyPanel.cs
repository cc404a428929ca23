/*
 * Shows the units of the run, the team's stones and the enemies of one node, and sends the team
 * into battle. Refresh takes the node and opens the panel; Init builds the lists, binds cards and
 * buttons, and draws both sides. A click goes to UpHero, a drag to the other half of the class,
 * and both save the team and call RefreshSelf. Start checks the team and may ask before ToBattle
 * begins the fight.
 */
using static Lampshore.Game.TowerRun;

namespace Lampshore.Game;

/// <summary>Before a fight: the player puts up to six of the run's units on the team, which stays for the next fights.</summary>
public sealed partial class BCReadyPanel() : ScreenPanel<BCReadyPanel>("BossChallenge", "BCReadyPanel")
{
    const int Columns = 5;
    const float MemberZoom = 70, TallestMember = 129, LeaderZoom = 150, TallestLeader = 300;
    const string HowToTakeOff = "点击已上阵英雄即可下阵";

    public List<BCReadyIcon> itemlist = [];
    public UiComponent startbtn;

    /// <summary>
    /// One for each place of the team, at the index of that place.
    /// </summary>
    readonly List<BCReadyHero> selfherolist = [];
    BCRoundSave current;
    /// <summary>
    /// The question about a team that is not full is asked once; after that, Start goes straight to
    /// battle.
    /// </summary>
    bool tobattletip = true;

    /// <summary>The first who could join the team.</summary>
    BCReadyIcon? Waiting => itemlist.Find(icon => IsAlive(icon.cardgroup) && !IsOnTeam(icon.cardgroup));

    /// <summary>There is room on the team, and somebody to fill it.</summary>
    bool HaveCanUpTeam => Team.GetTeamHeroCount() < MostOnTeam && Waiting != null;

    public void Refresh(BCRoundSave node)
    {
        // Set before Show, because building the panel reads the node in RefreshEnemy.
        current = node;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        // Floor counts from 0, so floor 0 reads as the first.
        gcom.Child("title").Title = $"魔王挑战第{Floor + 1}层";
        for (int place = 0; place < MostOnTeam; place++) selfherolist.Add(new(gcom.Component($"self{place}"), MemberZoom, TallestMember));
        itemlist = BCReadyIcon.Fill(gcom.List("cardlist"), UnitsInOrder);
        startbtn = Bind("startbtn", Start);
        BindCards();
        RefreshSelf();
        RefreshEnemy();
        mono.OnUpdate = Drag;
    }

    void BindCards()
    {
        foreach (var icon in itemlist)
        {
            icon.gcom.SetClick(() => UpHero(icon));
            var button = UIManager.AddTvBtnG(icon.gcom);
            button.Preview(() => ShowHint(icon.cardgroup));
        }
        UIManager.AddTvBtnG(startbtn).Preview(() => ShowHint(null));

        // Twelve cards make rows of 5, 5 and 2, with the start button alone in a fourth row.
        List<UiObject[]> rows = [.. itemlist.Select(icon => (UiObject)icon.gcom).Chunk(Columns), [startbtn]];
        // With somebody on the team the focus starts in the last row, on the start button;
        // otherwise on the first card.
        control = ControlUITVG.On(gcom).FillRows(rows, startY: Team.GetTeamHeroCount() > 0 ? rows.Count - 1 : 0);
        control.backBtn = Bind("CloseBtn", Close);
        control.upAction = MoveUp;

        // The start button stands to the right of the cards, too.
        foreach (var row in rows[..^1]) UIManager.AddTvBtnG(row[^1]).AppointRightBtn = control.buttons.Count;
        // Buttons are numbered from 1 through the rows, so with twelve cards the start button is
        // 13, and left of it comes 12, the last card.
        UIManager.AddTvBtnG(startbtn).AppointLeftBtn = itemlist.Count;
    }

    void MoveUp()
    {
        // The call counts from 1 while nowX and nowY count from 0, so an unchanged nowY names the
        // row above. Where there is none, the player learns how to take a unit off instead.
        if (!control.ChangeChooseBtn(control.nowX + 1, control.nowY, enterKey.Up)) Ui.Notice(HowToTakeOff);
    }

    void ShowHint(CardGroup? card) => gcom.Text("hint").Text = card == null ? ""
        : $"{card.heroinfo.name} · {card.heroinfo.vocation.Description()}　[color=gold]"
        + (!IsAlive(card) ? "已阵亡" : (Input.UsesPointer ? "点击" : "按确定键") + (IsOnTeam(card) ? "下阵" : "上阵")) + "[/color]";

    /// <summary>
    /// Redraws all that depends on who is on the team. Needed after each change, as the stones, the
    /// marks on the cards and the rating do not follow the team by themselves.
    /// </summary>
    void RefreshSelf()
    {
        var members = Enumerable.Range(0, MostOnTeam).Select(MemberAt).ToList();
        foreach (var (place, member) in members.Index())
        {
            selfherolist[place].Refresh(member);
            var standing = itemlist.Find(icon => PlaceOf(icon.cardgroup) == place);
            selfherolist[place].gcom.StandsFor = (standing ?? Waiting)?.gcom; // a click on a free place fills one
        }
        itemlist.ForEach(icon => icon.RefreshStatus());
        // Free places are null here, and OfType leaves them out of the sum.
        gcom.Text("selfratingText").SetVar("rating", members.OfType<CardGroup>().Sum(RatingOf));
    }

    /// <summary>
    /// Expects a node with a fight and throws if it has none; the map opens this panel only for
    /// nodes that have one.
    /// </summary>
    void RefreshEnemy()
    {
        RewardItem.Fill(gcom.List("reward"), current.GetReward());
        BCReadyIcon.FillEnemies(gcom.List("rival"), current);
        gcom.Text("rivalratingText").Text = $"{current.FightPower()}";
        var fight = current.Round() ?? throw new InvalidOperationException("There is no fight on this stone");
        gcom.Text("rivalName").Text = fight.name;
        AdventureLooks.StandLeader(gcom.Graph("leader"), fight, LeaderZoom, TallestLeader);
    }

    /// <summary>
    /// A click toggles: a member leaves the team, another joins if there is room. The fallen and a
    /// full team only bring a notice and return before saving.
    /// </summary>
    void UpHero(BCReadyIcon icon)
    {
        var card = icon.cardgroup;
        if (!IsAlive(card))
        {
            Ui.Notice($"{card.heroinfo.name}已在本次挑战阵亡");
            return;
        }
        if (IsOnTeam(card))
        {
            TakeOffTeam(card);
            ShowHint(card);
        }
        else if (PutOnTeam(card))
        {
            ShowHint(card);
            FocusAfter(icon);
        }
        else
        {
            Ui.Notice($"最多上阵{MostOnTeam}个英雄\n{HowToTakeOff}");
            return;
        }
        Save.SaveBCTeam();
        RefreshSelf();
    }

    /// <summary>
    /// Leads a player with keys on to the next card, or to the start button once nobody else can
    /// join. After the card at index 6, next is 7, which gives column 3 in row 2. After the last
    /// card the focus stays.
    /// </summary>
    void FocusAfter(BCReadyIcon icon)
    {
        int next = itemlist.IndexOf(icon) + 1;
        if (!HaveCanUpTeam) control.ChangeChooseBtn(startbtn.Get<TVBtnG>());
        else if (next < itemlist.Count) control.ChangeChooseBtn(next % Columns + 1, next / Columns + 1);
    }

    /// <summary>
    /// An empty team cannot fight. A team with room is questioned only if a living unit is still
    /// waiting, so a player with four survivors, all on the team, is not asked.
    /// </summary>
    void Start()
    {
        if (Team.GetTeamHeroCount() == 0)
        {
            Ui.AddNoticePanel("必须上阵英雄后才能开战", showno: false, yesact: null);
        }
        else if (HaveCanUpTeam && tobattletip)
        {
            tobattletip = false;
            Ui.AddNoticePanel("上阵未满，是否开战", showno: true, ToBattle);
        }
        else
        {
            ToBattle();
        }
    }

    /// <summary>The loading screen closes all menus.</summary>
    void ToBattle()
    {
        // The node is marked as entered before the battle is started with it.
        SetStatus(current, BCRoundSave.Entered);
        BattleManager.GetInstance().StartBossChallenge(current);
        App.backtype = BackMainType.BOSSCHALLENGE;
    }
}
