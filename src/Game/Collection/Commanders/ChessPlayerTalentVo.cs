namespace Lampshore.Game;

/// <summary>A commander's talent as it is shown, be it a bonus or a skill.</summary>
/// <param name="activeLv">The commander's level from which it works.</param>
public sealed record ChessPlayerTalentVo(string name, string icon, string des, int activeLv)
{
    const int DigitScale = 58;

    public string des { get; } = ConvertDes(des);

    public string IconUrl => "ui://Lib/" + icon;

    public static IEnumerable<ChessPlayerTalentVo> BonusesOf(ChessPlayerInfo commander) => commander.talents
        .Select(Data.chessTalentLlist.Known)
        .Select(talent => new ChessPlayerTalentVo(talent.name, talent.icon, talent.des, talent.activeLevel));

    /// <summary>In the order in which they come.</summary>
    public static List<ChessPlayerTalentVo> AllOf(ChessPlayerInfo commander)
    {
        var skills = commander.talentSkills.Select(Data.chessSkillList.Known)
            .Select(skill => new ChessPlayerTalentVo(skill.name, skill.icon, skill.des, skill.activeLv));
        return [.. BonusesOf(commander).Concat(skills).OrderBy(talent => talent.activeLv)];
    }

    public bool IsActiveFor(int commander) => Commanders.IsOwned(commander) && Commanders.LevelOf(commander) >= activeLv;

    /// <summary>Its picture, in colours once it works.</summary>
    public void ShowBadge(UiComponent badge, int commander)
    {
        badge.Icon = IconUrl;
        badge.Controller("state").Page = IsActiveFor(commander) ? "active" : "locked";
    }

    /// <summary>On a "Chessplayer/CommanderTalent".</summary>
    public void Show(UiComponent label, int commander)
    {
        label.Title = name;
        label.Icon = IconUrl;
        label.Text("des").Text = des;
        label.Text("activeLv").SetVar("lv", activeLv);
        label.Controller("state").Page = IsActiveFor(commander) ? "active" : Commanders.IsOwned(commander) ? "early" : "missing";
    }

    /// <summary>A signed number at the end is drawn in digit pictures, or else all numbers.</summary>
    static string ConvertDes(string text)
    {
        int sign = text.Contains('+') ? text.LastIndexOf('+') : text.LastIndexOf('-');
        return sign < 0
            ? GameManager.NumbersInDigits(text, isWhite: false)
            : text[..sign] + GameManager.ConvertStringToImageHtmlString(text[sign..], isWhite: false, DigitScale, convert: true);
    }
}
