// Code may not depend on higher layers, other games or the unused helpers in Spare.
using System.Reflection;
using Mono.Cecil;
using Mono.Cecil.Cil;

namespace Orvel.Game.Tests;

public class LayerTests
{
    /// <summary>Namespaces by layer, lowest first. Any other namespace is above them all.</summary>
    private static readonly string[][] s_layers = [["Foundation"], ["App"], ["Ui", "Services"], ["Play"], ["Tutorial", "Meta"], ["Games"]];

    private static readonly string[] s_games =
    [
        .. typeof(GameStart).Assembly.GetTypes()
            .Where(static type => type.IsDefined(typeof(GameAttribute)))
            .Select(static type => type.Namespace + "."),
    ];

    [Fact]
    public void NoReferenceRunsUpwardsOrIntoAnotherGame()
    {
        using ModuleDefinition game = ModuleDefinition.ReadModule(typeof(GameStart).Assembly.Location);
        string[] wrong = [.. (
            from type in game.GetTypes()
            let user = Outermost(type)
            // Exempt, because these partial classes have a second file in the root folder, which uses the services.
            where user.Name is not (nameof(GameManager) or nameof(OrvelBehaviour))
            from named in NamedBy(type).SelectMany(Parts)
            let used = Outermost(named)
            where used.Scope == game && used.Namespace.StartsWith("Orvel", StringComparison.Ordinal) && !MayName(user.Namespace, used.Namespace)
            select $"{user.FullName} names {used.FullName}").Distinct()];
        Assert.True(wrong.Length == 0, string.Join("\n", wrong));
    }

    [Theory]
    [InlineData("Orvel.Ui.Kit", "Orvel.Services.Ads", true)]
    [InlineData("Orvel.Games.Plinko.Paths", "Orvel.Games.Plinko", true)]
    [InlineData("Orvel.Pages", "Orvel.Games.Plinko", true)]
    [InlineData("Orvel.App", "Orvel.Ui", false)]
    [InlineData("Orvel.Meta.Store", "Orvel", false)]
    [InlineData("Orvel.Tutorial", "Orvel.Games.Common", false)]
    [InlineData("Orvel.Games.Table.Keno", "Orvel.Games.Plinko.Paths", false)]
    [InlineData("Orvel.Games.Common", "Orvel.Games.Plinko", false)]
    public void TheRuleKnowsWhatMayBeNamed(string user, string used, bool isAllowed) => Assert.Equal(isAllowed, MayName(user, used));

    [Fact]
    public void TheGameNeedsNoneOfItsSpareParts()
    {
        using ModuleDefinition game = ModuleDefinition.ReadModule(typeof(GameStart).Assembly.Location, new ReaderParameters { ReadSymbols = true });
        string[] wrong = [.. (
            from method in game.GetTypes().SelectMany(static type => type.Methods)
            // Skips methods that the compiler adds, e.g. to records: they belong to no file.
            where IsSpare(method) == false
            from step in method.Body.Instructions
            where step.Operand is MethodReference used && used.DeclaringType.Scope == game && IsSpare(used.Resolve()) == true
            select $"{method.FullName} uses {((MethodReference)step.Operand).FullName}").Distinct()];
        Assert.True(wrong.Length == 0, string.Join("\n", wrong));

        static bool? IsSpare(MethodDefinition? method) =>
            method?.DebugInformation.SequencePoints.FirstOrDefault()?.Document.Url.Replace('\\', '/').Contains("/src/Game/Spare/", StringComparison.Ordinal);
    }

    private static bool MayName(string user, string used) =>
        RankOf(user) == s_layers.Length || (RankOf(used) <= RankOf(user) && (GameOf(used) == null || GameOf(used) == GameOf(user)));

    private static int RankOf(string space)
    {
        string? layerName = space.Split('.').ElementAtOrDefault(1);
        int rank = Array.FindIndex(s_layers, layer => layer.Contains(layerName));
        return rank >= 0 ? rank : s_layers.Length;
    }

    private static string? GameOf(string space) => Array.Find(s_games, game => (space + ".").StartsWith(game, StringComparison.Ordinal));

    private static TypeReference Outermost(TypeReference type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    private static IEnumerable<TypeReference?> NamedBy(TypeDefinition type) =>
    [
        type.BaseType,
        .. type.Interfaces.Select(static implemented => implemented.InterfaceType),
        .. type.Fields.Select(static field => field.FieldType),
        .. type.Methods.SelectMany(static method => method.Parameters.Select(static parameter => parameter.ParameterType).Append(method.ReturnType)),
        .. type.Methods.Where(static method => method.HasBody).SelectMany(static method => method.Body.Instructions).SelectMany(NamedBy),
    ];

    private static IEnumerable<TypeReference?> NamedBy(Instruction step) => step.Operand switch
    {
        TypeReference type => [type],
        GenericInstanceMethod method => [method.DeclaringType, .. method.GenericArguments],
        // Every layer inherits OrvelBehaviour's methods: count whatever they use as used by their caller.
        MethodReference { DeclaringType.Name: nameof(OrvelBehaviour) } method => method.Resolve().Body.Instructions.SelectMany(NamedBy),
        MemberReference member => [member.DeclaringType],
        _ => [],
    };

    // Splits a composed type: a list of chips into the list and the chip.
    private static IEnumerable<TypeReference> Parts(TypeReference? type) => type switch
    {
        null or GenericParameter => [],
        GenericInstanceType generic => [generic.ElementType, .. generic.GenericArguments.SelectMany(Parts)],
        TypeSpecification wrapped => Parts(wrapped.ElementType),
        _ => [type],
    };
}
