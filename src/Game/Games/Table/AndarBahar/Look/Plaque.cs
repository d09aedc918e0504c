// The sign on the table's rim: shows the rank to match, then the winning side.
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Table.AndarBahar;

public sealed class Plaque(Label call) : Component
{
    /// <summary>
    /// Indexed by rank - 11, so the order must stay jack, queen, king.
    /// </summary>
    private static readonly string[] s_courtKeys = ["ANDAR_BAHAR.JACK", "ANDAR_BAHAR.QUEEN", "ANDAR_BAHAR.KING"];

    public static SceneObject Build()
    {
        SceneObject text = Make.Text("", 42, TerraceArt.Ivory, weight: 800).Named("Call").Stretch(24, 0, 24, 0).Out(out Label call);
        call.AutoShrink = true;
        SurfaceLook look = TerraceArt.Inlay(TerraceArt.Brass, 36) with { Depth = 6, Base = new(0xFF9A5410), Shadow = 0.35f };
        return Make.Box(look, 680, 72, "Plaque").With(text).With(new Plaque(call));
    }

    /// <summary>
    /// Rebuilds the text from the machine's current state, so it has to be called after every state
    /// change, as the menu does.
    /// </summary>
    public void Announce(AndarBaharMachine machine)
    {
        int count = machine.TargetDealCount;
        string rank = NameOf(CardUtils.CalculateRank(machine.MiddleCardId));
        // A completed deal of 7 cards names ANDAR, because SideOf(7) is 0. A pause before any card
        // was seen falls through to the betting text.
        call.Text = machine.CurrentState switch
        {
            AndarBaharMachineState.Idle => "",
            AndarBaharMachineState.Dealing => Text("ANDAR_BAHAR.CALL.DEAL", rank),
            AndarBaharMachineState.Completed => Text("ANDAR_BAHAR.CALL.MATCH", AndarBaharRules.SideNames[AndarBaharRules.SideOf(count)], count),
            AndarBaharMachineState.Paused when machine.SeenCardCount > 0 => Text("ANDAR_BAHAR.CALL.STOPPED", rank, machine.SeenCardCount),
            _ => Text("ANDAR_BAHAR.CALL.BET", rank),
        };
        // Stop a fade that is still running, or it would fight the new one over the alpha.
        Tween.Kill(call.Object);
        call.Object.Alpha = 0;
        call.Object.FadeTo(1, 0.2f);
    }

    /// <summary>
    /// The ace is tested first, so only other ranks reach the court keys: 12 gives index 1, the
    /// queen. A rank above 13 there would be out of bounds.
    /// </summary>
    private static string NameOf(int rank) => rank switch
    {
        CardUtils.AceRank => Text("ANDAR_BAHAR.ACE"),
        > 10 => Text(s_courtKeys[rank - 11]),
        _ => $"{rank}",
    };
}
