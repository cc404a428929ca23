/*
 * Celebrates a level-up as a chain of screens. The level sheet comes first; closing it hands the
 * bonuses of that level to the talent panel, where each closing opens the next one until none is
 * left. Both panels read the level from the save, so the level-up must be stored before they open.
 */
namespace Lampshore.Game;

/// <summary>A commander cheering beside a sheet that tells why.</summary>
public abstract class CommanderCheer<T>(string item) : ScreenPanel<T>("Chessplayer", item) where T : CommanderCheer<T>, new()
{
    const float FigureScale = 230;

    protected ChessPlayerInfo commander { get; private set; }

    protected int Level => Commanders.LevelOf(commander.id);

    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Anywhere;
        var confirm = Bind("confirmBtn", Close);
        SetFocusRow(confirm).backBtn = confirm;
        // This controller counts from 0 for quality 1, whereas the gallery's own takes the quality
        // as it is.
        SetControllerState("Quality", (int)commander.quality - 1);
        gcom.Text("name").Text = commander.name;
        var figure = Commanders.ShowFigure(gcom, commander.id, FigureScale);
        if (!figure.HasAnimation("victory")) return;
        figure.Play("victory");
        figure.Queue("idle", loop: true);
    }

    protected void Cheer(int id)
    {
        // Set before the panel is shown, because Init reads the commander's quality, name and
        // figure.
        commander = Data.KnownCommander(id);
        Show(true);
    }
}

/// <summary>Shows what a commander's new level has done for its skill. The talents that come with it follow.</summary>
public sealed class ChessPlayerUpPanel() : CommanderCheer<ChessPlayerUpPanel>("ChessPlayerUpPanel")
{
    public void Open(int id)
    {
        Cheer(id);
        // The save already holds the new level, so the old one is one less: on reaching 5 the
        // sheet shows 4 and 5.
        gcom.Text("oldlv").Text = $"{Level - 1}";
        gcom.Text("newlv").Text = $"{Level}";
        Commanders.ShowSkillAt(gcom.Component("skill"), commander, Level - 1, showLevel: false, nextTitle: "升级后: ");
        Audio.PlaySound("ui/Char_Level_Up");
    }

    /// <summary>
    /// Equality picks only what starts at this very level. If nothing does, the list is empty and
    /// Open returns without showing a panel.
    /// </summary>
    protected override void Closed() => ChessPlayerTalentPanel.GetInstance()
        .Open([.. ChessPlayerTalentVo.BonusesOf(commander).Where(talent => talent.activeLv == Level)], commander.id);
}

/// <summary>Announces talents, one at a time.</summary>
public sealed class ChessPlayerTalentPanel() : CommanderCheer<ChessPlayerTalentPanel>("ChessPlayerTalentPanel")
{
    /// <summary>Those that are still to come.</summary>
    List<ChessPlayerTalentVo> Chesslist = [];

    public void Open(List<ChessPlayerTalentVo> talents, int id)
    {
        if (talents.Count == 0) return;
        // Three talents leave two here, then one, then none, and the empty list ends the chain at
        // the check above.
        Chesslist = talents[1..];
        Cheer(id);
        gcom.Text("lv").Text = $"{Level}";
        talents[0].Show(gcom.Component("n42"), id);
    }

    protected override void Closed() => GetInstance().Open(Chesslist, commander.id);
}
