// The golden highlight that slides to the selected one of several equally large options.
namespace Orvel.Ui.Kit;

public sealed class SlidingPiece : Component
{
    /// <summary>Distance from the outer options to the edge of the selector's dark background.</summary>
    public const float Padding = 6;

    private readonly bool _isVertical;
    private int _index = -1, _count;
    private float _position;

    private SlidingPiece(SceneObject piece, bool isVertical)
    {
        Piece = piece;
        _isVertical = isVertical;
    }

    public SceneObject Piece { get; }

    /// <summary>Builds the sliding highlight; add it before the options, which are drawn over it.</summary>
    public static SceneObject Build(bool isVertical = false)
    {
        SceneObject piece = Make.Box(Look.Gold.Surface with { Radius = 26, Depth = 8 }, 0, 0, "Chosen");
        piece.Active = false;
        piece.Size = isVertical ? new Vector2(0, -14) : new Vector2(-2, -10);
        piece.Position = new Vector2(0, isVertical ? 4 : 5);
        return new SceneObject("Track") { Children = { piece }, Components = { new SlidingPiece(piece, isVertical) } }.Stretch(Padding, Padding, Padding, Padding);
    }

    /// <summary>Moves the highlight under an option, or hides it if there is no option with this index.</summary>
    public void MoveUnder(int index, int count)
    {
        if ((index, count) == (_index, _count))
            return;
        bool slides = IsActive && Piece.Active && count == _count;
        _index = index;
        _count = count;
        Tween.Kill(this);
        Piece.Active = index >= 0 && index < count;
        if (!Piece.Active)
            return;
        if (slides)
            Tween.Value(_position, index, 0.2f, Place).Ease(Ease.OutBack, 1.1f).Real().For(this);
        else
            Place(index);
    }

    private void Place(float position)
    {
        _position = position;
        float from = position / _count;
        float to = (position + 1) / _count;
        Piece.AnchorMin = _isVertical ? new Vector2(0, 1 - to) : new Vector2(from, 0);
        Piece.AnchorMax = _isVertical ? new Vector2(1, 1 - from) : new Vector2(to, 1);
    }
}
