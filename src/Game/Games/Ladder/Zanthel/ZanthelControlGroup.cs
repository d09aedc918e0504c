// The ladders' panel, and a button at the foot of each lane that tells what it would bring.
using System.Globalization;

namespace Orvel.Games.Ladder.Zanthel;

public sealed class ZanthelControlGroup : LadderControlGroup
{
    public List<LaneButtonView> LaneButtons { get; } = [];

    public SceneObject BuildLanes(Action<int> choose)
    {
        var row = new SceneObject("Lanes") { Size = new Vector2(1032, 124) };
        foreach (int lane in Enumerable.Range(0, ZanthelRules.LaneCount))
        {
            SceneObject one = row.Add(Make.Button(" ", Look.Green, () => choose(lane), 300, 124).Named($"Lane{lane}").At(335 * (lane - 1), 0).Out(out Button button).Out(out ButtonFace face));
            (face.KeepsColorDisabled, button.Interactable) = (true, false);
            LaneButtons.Add(one.Add(new LaneButtonView(button, face)));
        }
        return row;
    }

    public override void SetControlState(bool isGameRunning)
    {
        base.SetControlState(isGameRunning);
        if (isGameRunning)
            return;
        LaneButtons.ForEach(static lane => lane.SetInteractable(false));
        ResetLaneButtonStates();
    }

    public void SetInGameControls(bool collectEnabled, bool laneSelectionEnabled)
    {
        SetButtons(canGo: false, canTake: collectEnabled);
        foreach (LaneButtonView lane in LaneButtons)
            lane.SetInteractable(laneSelectionEnabled);
    }

    public void ResetLaneButtonStates() => LaneButtons.ForEach(static lane => lane.SetUnselected());

    public void SetLaneButtonsResolving(int selectedLaneIndex)
    {
        LaneButtons.ForEach(static lane => lane.SetDisabled());
        LaneButtons[selectedLaneIndex].SetSelected();
    }
}

/// <summary>Green while it can be chosen, gold when it is, and between rounds a sandstone slab that only tells.</summary>
public sealed class LaneButtonView(Button button, ButtonFace face) : Component
{
    private static readonly ButtonLook s_stone = Look.Accent(new Color(0xFFB5502E));

    public static string Format(float multiplier) => string.Create(CultureInfo.InvariantCulture, $"X{multiplier:0.#}");

    public void SetInteractable(bool isInteractable)
    {
        button.Interactable = isInteractable;
        if (isInteractable)
            SetUnselected();
    }

    public void SetSelected() => face.Look = Look.Gold;

    public void SetUnselected() => face.Look = button.Interactable ? Look.Green : s_stone;

    public void SetDisabled() => face.Look = Look.Disabled;

    public void SetMultiplier(float multiplier) => face.Text = Format(multiplier);
}
