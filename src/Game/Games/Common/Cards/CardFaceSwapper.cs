// Shows a card's front or back, depending on which side faces the player.
namespace Orvel.Games.Common.Cards;

public sealed class CardFaceSwapper(SceneObject frontRoot, SceneObject backRoot) : OrvelBehaviour
{
    public const float Threshold = 0.001f;

    private readonly Image[] _images = [.. frontRoot.FindAll<Image>(), .. backRoot.FindAll<Image>()];
    private float _lastTurn = float.NegativeInfinity;

    public bool IsFrontFacingCamera => MathF.Cos(Object.TurnY * MathF.PI / 180) > 0;

    public void ForceRefresh()
    {
        _lastTurn = float.NegativeInfinity;
        OnLateUpdate();
    }

    /// <summary>Turns the card over; at once if the duration is 0.</summary>
    public async Task Flip(float flipDuration, Ease flipEase)
    {
        float from = Object.TurnY % 360;
        if (flipDuration > 0)
            await Tween.Value(from, from + 180, flipDuration, turn => Object.TurnY = turn).Ease(flipEase).For(Object);
        else
            Object.TurnY = from + 180;
    }

    /// <summary>Stops all movement and turns the card face down.</summary>
    public void ResetToBack()
    {
        Tween.Kill(Object);
        (Object.Rotation, Object.TurnY) = (0, 180);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        ForceRefresh();
    }

    protected override void OnLateUpdate()
    {
        if (MathF.Abs(Object.TurnY - _lastTurn) < Threshold)
            return;
        _lastTurn = Object.TurnY;
        frontRoot.Active = IsFrontFacingCamera;
        backRoot.Active = !IsFrontFacingCamera;

        // Darkens the card as it turns edge-on, away from the light.
        byte light = (byte)MathF.Round(165 + 90 * MathF.Abs(MathF.Cos(_lastTurn * MathF.PI / 180)));
        foreach (Image image in _images)
            image.Color = new Color(light, light, light);
    }
}
