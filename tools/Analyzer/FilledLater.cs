using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Lampshore.Analyzer;

/// <summary>
/// A field or property that always holds something has to be filled by the constructor, says the compiler. Here a method that others call
/// may do it, such as Init or Open: itself or through methods of its class, but not within an if or a loop. An early return before that is
/// overlooked. What a reader fills is known by its attribute. Whether all that happens in time is for the tests to say.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class FilledLater : DiagnosticSuppressor
{
    static readonly SymbolEqualityComparer same = SymbolEqualityComparer.Default;

    static readonly Dictionary<string, SuppressionDescriptor> rules =
        new[] { "CS8618", "CS9264" }.ToDictionary(id => id, id => new SuppressionDescriptor($"Later{id}", id, "It is filled later"));

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions => [.. rules.Values];

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        var filled = new Dictionary<ISymbol, HashSet<ISymbol>>(same);
        foreach (var report in context.ReportedDiagnostics)
        {
            var place = report.AdditionalLocations.FirstOrDefault() ?? report.Location; // a written constructor is reported in its place
            var file = place.SourceTree!;
            var member = context.GetSemanticModel(file).GetDeclaredSymbol(file.GetRoot().FindNode(place.SourceSpan))!;
            var type = member.ContainingType;
            if (!filled.ContainsKey(type)) filled[type] = FilledBy(type, context.GetSemanticModel);
            bool isRead = member.GetAttributes().Any(mark => mark.AttributeClass?.Name is "ColumnAttribute" or "FieldAttribute");
            if (isRead || filled[type].Contains(member)) context.ReportSuppression(Suppression.Create(rules[report.Id], report));
        }
    }

    static HashSet<ISymbol> FilledBy(INamedTypeSymbol type, Func<SyntaxTree, SemanticModel> modelOf)
    {
        var (filled, followed) = (new HashSet<ISymbol>(same), new HashSet<ISymbol>(same));
        foreach (var method in type.GetMembers().OfType<IMethodSymbol>())
            if (method.DeclaredAccessibility != Accessibility.Private) Follow(method);
        return filled;

        void Follow(IMethodSymbol method)
        {
            if (!same.Equals(method.ContainingType, type) || !followed.Add(method)) return;
            foreach (var code in method.DeclaringSyntaxReferences.Select(part => part.GetSyntax()))
            {
                var model = modelOf(code.SyntaxTree);
                foreach (var step in code.DescendantNodes(RunsAlways))
                {
                    if (step is InvocationExpressionSyntax && SymbolOf(step) is IMethodSymbol called) Follow(called);
                    if (step is not AssignmentExpressionSyntax { Left: var left }) continue;
                    var targets = left is TupleExpressionSyntax several ? several.Arguments.Select(one => one.Expression) : [left];
                    filled.UnionWith(targets.Select(SymbolOf).OfType<ISymbol>());
                }

                ISymbol? SymbolOf(SyntaxNode node) => model.GetSymbolInfo(node).Symbol?.OriginalDefinition;
            }
        }
    }

    static bool RunsAlways(SyntaxNode node) => node is not (IfStatementSyntax or SwitchStatementSyntax or SwitchExpressionSyntax
        or ConditionalExpressionSyntax or ForStatementSyntax or CommonForEachStatementSyntax or WhileStatementSyntax
        or AnonymousFunctionExpressionSyntax or LocalFunctionStatementSyntax);
}
