namespace Lampshore.Game;

/// <summary>
/// The list of formations beside the board. The focus previews one with pale likenesses, and a press lines the team up in it.
/// The choice is the field's own record, and holds until the player places a hero by hand.
/// </summary>
public sealed partial class FormationPanel() : ScreenPanel<FormationPanel>("battle", "ForMationcom")
{
    const int LessonFormation = 8;

    public readonly List<FormationItem> items = [];

    /// <summary>The one with the focus.</summary>
    public FormationItem chooseFormationItem;

    /// <summary>The table of the close button.</summary>
    public ControlUITVG upControl;

    /// <summary>A lesson wants a formation applied before it closes.</summary>
    public bool isguide;

    BattleField field;

    /// <summary>It has slid in, and is not yet on its way out.</summary>
    bool previews;

    FormationInfoVo Choice => this.field.formationInfoVo;

    /// <summary>The next after those in sight, or the last.</summary>
    FormationItem FirstBelow => items[Math.Min(items.FindLastIndex(item => !ScrollPane.CutsOff(item.button)) + 1, items.Count - 1)];

    static BattlePanel Panel => BattlePanel.Existing;

    /// <summary>Forms a team that has changed, or has a place for who is on the bench, up again, if it follows a formation.</summary>
    public static void ReFormation()
    {
        if (!BattlePanel.CanArrange) return;
        var field = BattleManager.Viewed;
        if ((field.teamHasChanged || field.NeedTeamHero()) && field.HasHeroOnField()) field.FormUp(inside: false);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Anywhere;
        field = BattleManager.Viewed;
        waitUpdateNum = 0;
        openAct = Opened;

        var list = gcom.List("list");
        foreach (var formation in Data.FormationlistCanUse().OrderBy(formation => formation.id != Choice.id))
            items.Add(new(list.AddItem(), formation, this));
        items.ForEach(item => item.Refresh(Choice));
        control = ControlUITVG.On(gcom).Fill(1, items.Select(item => item.button), startY: Math.Max(items.FindIndex(IsStart), 0));
        control.leftAction = () => SwitchCurrentPriorityType(-1);
        control.rightAction = () => SwitchCurrentPriorityType(1);
        control.backBtn = Bind("CloseBtn", Close);
        gcom.Child("more").OnClick(() => list.Scroll.ScrollTo(FirstBelow.button, animated: true, asFirst: true));

        upControl = ControlUITVG.On(control.backBtn).Fill(1, [control.backBtn]);
        control.Adjoin(enterKey.Up, upControl);
        upControl.backAction = Close;
        upControl.backBtn = control.backBtn;
        upControl.onPanelChange = () => GenerateGhost(null);
    }

    public void ShowHideFormationPanel(bool show)
    {
        if (!show)
        {
            Close();
        }
        else if (Current == null && BattlePanel.CanArrange)
        {
            TeamPanel.Current?.Show(false);
            Show(true);
            field.EnterChooseCard(refreshgrid: true);
            field.RefreshGrids(GridType.CANTUSE, enemy: false);
            Panel.ChangeUnderBtnsState(true, null);
            Panel.MakeRoom(true);
        }
    }

    public override void Close()
    {
        if (isguide) Ui.AddNoticePanel("请选择一个阵型", showno: false, yesact: null);
        else Show(false);
    }

    public override void Show(bool show)
    {
        if (!show && gcom.Exists() && !IsDismissed)
        {
            previews = false;
            DeleteGhost();
            Preparation.LeaveCloseView(field);
            Panel.MakeRoom(false);
            Panel.ChangeUnderBtnsState(false, null);
        }
        base.Show(show);
    }

    public override void Dispose()
    {
        DisposeGhosts();
        base.Dispose();
    }

    protected override void Closed() => Preparation.FocusBar(Panel.readybtng);

    bool IsStart(FormationItem item) => GuideAutoTeam.IsRunning
        ? item.formation.id == LessonFormation
        : item.formation.id == Choice.id || item.formation.id == Save.account.formationId;

    void Opened()
    {
        previews = true;
        GuideAutoTeam.Resume();
    }

    internal void Chosen(FormationItem item)
    {
        chooseFormationItem = item;
        GetController("ArrowState").Page = item == items[0] ? "first" : item == items[^1] ? "last" : "middle";
        if (previews) GenerateGhost(item.formation);
    }

    /// <summary>Pressed again, it goes on to the next priority, unless the team has changed and is first to be lined up anew.</summary>
    internal void Pressed(FormationItem item)
    {
        if (Choice.id != item.formation.id)
        {
            Choice.id = item.formation.id;
            Choice.priorityType = Formation.ByRating;
            Save.UpdateFormationId(Choice.id);
        }
        else if (!field.teamHasChanged)
        {
            Choice.priorityType = Choice.priorityType % Formation.ByVocation + 1;
        }
        Apply(item.formation);
    }

    /// <summary>Only the applied formation has one.</summary>
    internal void SetPriority(Formation formation, int type)
    {
        if (formation.id != Choice.id || type is < Formation.ByRating or > Formation.ByVocation) return;
        Choice.priorityType = type;
        Apply(formation);
    }

    void SwitchCurrentPriorityType(int step) => SetPriority(chooseFormationItem.formation, Choice.priorityType + step);

    void Apply(Formation formation)
    {
        isguide = false;
        DeleteGhost();
        field.FormUp(inside: true);
        items.ForEach(item => item.Refresh(Choice));
        GenerateGhost(formation);
    }
}
