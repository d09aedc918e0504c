// Control panel of Zanthel: the take and play buttons, and a button for each lane with its multiplier.
using System.Globalization;

namespace Orvel.Games.Ladder.Zanthel;

public sealed class ZanthelControlGroup : LadderControlGroup
{
    /// <summary>
    /// BuildLanes fills this in lane order, so an index here is also a lane index. The menu and
    /// SetLaneButtonsResolving index it directly and need BuildLanes to have run.
    /// </summary>
    public List<LaneButtonView> LaneButtons { get; } = [];

    public SceneObject BuildLanes(Action<int> choose)
    {
        var row = new SceneObject("Lanes") { Size = new Vector2(1032, 124) };
        foreach (int lane in Enumerable.Range(0, ZanthelRules.LaneCount))
        {
            // Centred on lane 1: x is -335, 0 and 335, which leaves gaps of 35 between buttons 300
            // wide.
            SceneObject laneButton = row.Add(Make.Button(" ", Look.Green, () => choose(lane), 300, 124)
                .Named($"Lane{lane}")
                .At(335 * (lane - 1), 0)
                .Out(out Button button)
                .Out(out ButtonFace face));
            // LaneButtonView picks the look of a disabled button itself, such as gold for the
            // chosen lane, so disabling must not recolour the face.
            face.KeepsColorWhenDisabled = true;
            button.Interactable = false;
            LaneButtons.Add(laneButton.Add(new LaneButtonView(button, face)));
        }
        return row;
    }

    public override void SetControlState(bool isGameRunning)
    {
        base.SetControlState(isGameRunning);
        if (isGameRunning)
            return;
        // Disable first: SetUnselected reads Interactable, and in the reverse order the buttons
        // would stay green.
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

    /// <summary>
    /// Dims all lanes, then lights the chosen one, whose SetSelected replaces the tweens that
    /// SetDisabled has just started.
    /// </summary>
    public void SetLaneButtonsResolving(int selectedLaneIndex)
    {
        LaneButtons.ForEach(static lane => lane.SetDisabled());
        LaneButtons[selectedLaneIndex].SetSelected();
    }
}

/// <summary>A lane's button: green while it can be pressed, gold once chosen, otherwise only a number on the road.</summary>
public sealed class LaneButtonView(Button button, ButtonFace face) : Component
{
    private static readonly ButtonLook s_painted = new(SurfaceLook.Plain(SKColors.Transparent), new(0xFFFFF6DC), new(0xFF9A5232));

    public static string Format(float multiplier) => string.Create(CultureInfo.InvariantCulture, $"X{multiplier:0.#}");

    /// <summary>
    /// Enabling restores the green look, but disabling leaves the look as it is, so the caller must
    /// set the next one.
    /// </summary>
    public void SetInteractable(bool isInteractable)
    {
        button.Interactable = isInteractable;
        if (isInteractable)
            SetUnselected();
    }

    public void SetSelected() => Show(Look.Gold, new Vector2(1.06f), 1);

    public void SetUnselected() => Show(button.Interactable ? Look.Green : s_painted, button.Interactable ? Vector2.One : new Vector2(1.1f, 0.8f), 1);

    public void SetDisabled() => Show(s_painted, new Vector2(0.86f), 0.5f);

    public void SetMultiplier(float multiplier) => face.Text = Format(multiplier);

    private void Show(ButtonLook look, Vector2 scale, float alpha)
    {
        face.Look = look;
        // Ends the previous scale and fade, which would otherwise pull against the new ones when
        // states change within 0.2 seconds.
        Tween.Kill(Object);
        Object.ScaleTo(scale, 0.2f).Ease(Ease.OutBack);
        Object.FadeTo(alpha, 0.2f);
    }
}
