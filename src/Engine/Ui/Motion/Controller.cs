namespace Lampshore.Engine.Ui;

/// <summary>
/// A switch of a component. Its layout says what each page shows. An index that the layout says nothing about, -1 included, is a page
/// on which nothing special holds.
/// </summary>
public sealed class Controller
{
    readonly UiComponent owner;
    readonly bool isStandIn;
    string[] names = [];
    int index;

    internal Controller(string name, UiComponent owner, bool isStandIn = false)
    {
        Name = name;
        this.owner = owner;
        this.isStandIn = isStandIn;
    }

    /// <summary>Raised after another page has taken effect.</summary>
    public event Action? Changed;

    /// <summary>How the layout follows the page.</summary>
    internal event Action? Turned;

    public string Name { get; }

    public int Index
    {
        get => index;
        set
        {
            if (Turn(value)) Guard.Run(Changed);
        }
    }

    /// <summary>The name of the page; empty when it has none. Setting a name that it lacks is logged once and changes nothing.</summary>
    public string Page
    {
        get => names.ElementAtOrDefault(index) ?? "";
        set
        {
            if (Array.IndexOf(names, value) is >= 0 and var found) Index = found;
            else if (!isStandIn)
                Log.Once(LogLevel.Error, $"{owner.Address ?? owner.ToString()}: the controller '{Name}' has no page '{value}'");
        }
    }

    /// <summary>As many as were declared, or more if the layout speaks of more.</summary>
    public int PageCount { get; private set; } = 1;

    /// <summary>For the many switches whose page 1 means "on".</summary>
    public bool IsOn
    {
        get => index == 1;
        set => Index = value ? 1 : 0;
    }

    /// <summary>The attribute by which layouts set its page.</summary>
    internal Property PageProperty => field ??= new(Name, typeof(UiComponent), "", (_, page) => Index = page == "" ? index : IndexOf(page));

    /// <summary>Turns the page without raising <see cref="Changed"/>.</summary>
    public void SetQuietly(int page) => Turn(page);

    /// <summary>"c1", "c1:yesno,yes" or "c1*20", each with "=first page" if that is not page 0.</summary>
    internal static Controller Declare(string declaration, UiComponent owner)
    {
        string[] halves = declaration.Split('=', 2), head = halves[0].Split([':', '*'], 2);
        var controller = new Controller(head[0], owner);
        if (halves[0].Contains(':')) controller.names = head[1].Split(',');
        controller.Mention((halves[0].Contains('*') ? (int)Words.Number(head[1]) : controller.names.Length) - 1);
        if (halves.Length > 1) controller.index = controller.IndexOf(halves[1]);
        return controller;
    }

    internal bool Knows(string page) => int.TryParse(page, out _) || names.Contains(page);

    /// <summary>A page as layouts write it: its index, or its name.</summary>
    internal int IndexOf(string page) => Mention(int.TryParse(page, out int number) ? number
        : Array.IndexOf(names, page) is >= 0 and var named ? named
        : throw new FormatException($"the controller '{Name}' has no page '{page}'"));

    internal int Mention(int page)
    {
        PageCount = Math.Max(PageCount, page + 1);
        return page;
    }

    bool Turn(int page)
    {
        if (page == index) return false;
        index = page;
        Guard.Run(Turned);
        return true;
    }
}
