// The golden piece that slides under the chosen one of a few equally large options.
namespace Orvel.Ui.Kit;

public sealed class SlidingPiece : Component
{
    /// <summary>Between the well's edge and its options.</summary>
    public const float Edge = 6;

    private readonly bool _isVertical;
    private int _index = -1, _count;
    private float _at;

    private SlidingPiece(SceneObject piece, bool isVertical) => (Piece, _isVertical) = (piece, isVertical);

    public SceneObject Piece { get; }

    /// <summary>Fills the well to which it is added; the options are added behind it.</summary>
    public static SceneObject Build(bool isVertical = false)
    {
        SceneObject piece = Make.Box(Look.Gold.Surface with { Radius = 26, Depth = 8 }, 0, 0, "Chosen");
        piece.Active = false;
        piece.Size = isVertical ? new Vector2(0, -14) : new Vector2(-2, -10);
        piece.Position = new Vector2(0, isVertical ? 4 : 5);
        return new SceneObject("Track") { Children = { piece }, Components = { new SlidingPiece(piece, isVertical) } }.Stretch(Edge, Edge, Edge, Edge);
    }

    /// <summary>Under no option it isn't seen.</summary>
    public void MoveUnder(int index, int count)
    {
        if ((index, count) == (_index, _count))
            return;
        bool slides = IsActive && Piece.Active && count == _count;
        (_index, _count) = (index, count);
        Tween.Kill(this);
        Piece.Active = index >= 0 && index < count;
        if (!Piece.Active)
            return;
        if (slides)
            Tween.Value(_at, index, 0.2f, Place).Ease(Ease.OutBack, 1.1f).Real().For(this);
        else
            Place(index);
    }

    private void Place(float at)
    {
        _at = at;
        float from = at / _count, to = (at + 1) / _count;
        (Piece.AnchorMin, Piece.AnchorMax) = _isVertical ? (new Vector2(0, 1 - to), new Vector2(1, 1 - from)) : (new Vector2(from, 0), new Vector2(to, 1));
    }
}
