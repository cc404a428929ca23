using System.Xml;
using System.Xml.Linq;

namespace Lampshore.Engine.Ui;

/// <summary>One element of a layout or style file, read once and shared by all objects that are made from it.</summary>
sealed class LayoutNode
{
    LayoutNode(XElement element, string file, string package)
    {
        Tag = element.Name.LocalName;
        Package = package;
        Place = new(file, ((IXmlLineInfo)element).LineNumber);
        Attributes = [.. element.Attributes().Select(attribute => (attribute.Name.LocalName, attribute.Value))];
        if (!element.HasElements && element.Value.Trim() is { Length: > 0 } text) Attributes = [.. Attributes, ("text", text)];
        Children = [.. element.Elements().Select(child => new LayoutNode(child, file, package))];
    }

    public string Tag { get; }
    public string Package { get; }
    public Place Place { get; }
    public (string Name, string Value)[] Attributes { get; }
    public LayoutNode[] Children { get; }

    public string Name => this["name"] ?? "";

    /// <summary>The address of the component that this element defines.</summary>
    public string Address => field ??= $"{UiPackages.Scheme}{Package}/{Name}";

    /// <summary>The layers written directly inside this element.</summary>
    public Look? OwnLook => field ??= Array.Exists(Children, child => Layer.IsTag(child.Tag)) ? new Look(this, Theme.Current) : null;

    /// <summary>What a "transition" element describes.</summary>
    public Timeline Timeline => field ??= new Timeline(this);

    public string? this[string attribute]
    {
        get
        {
            foreach (var (name, value) in Attributes)
            {
                if (name == attribute) return value;
            }
            return null;
        }
    }

    /// <summary>The file's outermost element; none, with a report, when it is not well-formed.</summary>
    public static LayoutNode? Parse(string xml, string file, string package)
    {
        try
        {
            return new LayoutNode(XDocument.Parse(xml, LoadOptions.SetLineInfo).Root!, file, package);
        }
        catch (XmlException fault)
        {
            LayoutFaults.Report(new(file, fault.LineNumber), fault.Message);
            return null;
        }
    }

    public string Need(string attribute) => this[attribute] ?? throw new FormatException($"'{attribute}' is missing");

    public float Number(string attribute, float fallback) => this[attribute] is { } word ? Words.Number(word) : fallback;

    public void Fault(string problem) => LayoutFaults.Report(Place, problem);

    public void Try(Action read) => LayoutFaults.Try(Place, $"<{Tag}>", read);

    /// <summary>Reports every attribute but these.</summary>
    public void AllowOnly(params ReadOnlySpan<string> known)
    {
        foreach (var (name, _) in Attributes)
        {
            if (!known.Contains(name)) Fault($"<{Tag}> has no attribute '{name}'");
        }
    }
}
