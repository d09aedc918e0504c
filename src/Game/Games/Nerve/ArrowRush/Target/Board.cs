// The turning target. Only colours and labels rotate: its shading is a still picture, which is faster to draw.
using Orvel.App.Models;
using Orvel.Ui.Layout;

namespace Orvel.Games.Nerve.ArrowRush;

public sealed class Board : Component
{
    private readonly List<RingHitArea> _hitAreas = [];
    private readonly List<RingLabel> _labels = [];
    private readonly TargetFace _face = new();
    private readonly Image _glaze = new(TargetArt.GetGlaze(1));
    private readonly SceneObject _labelsContainer = new("Labels");
    private float _spinSpeed;

    /// <summary>The object that turns with the target, and the parent of stuck arrows.</summary>
    public SceneObject SpinRoot { get; } = new("SpinRoot");

    /// <summary>Hit areas of all pieces, ring by ring from the outside in.</summary>
    public IReadOnlyList<RingHitArea> HitAreas => _hitAreas;

    public static SceneObject Build()
    {
        var board = new Board();
        return new SceneObject("Target") { Size = new Vector2(TargetArt.Size), Components = { board } }.With(
            new SceneObject("Face") { Components = { board._face } },
            new SceneObject("Glaze") { Components = { board._glaze } }.Stretch(),
            board.SpinRoot.With(board._labelsContainer));
    }

    /// <summary>Builds a still target for a popup or tutorial.</summary>
    public static SceneObject BuildSample(RiskModel risk, float size, IMultiplierModifier modifier)
    {
        SceneObject target = Build().Out(out Board board);
        target.Scale = new Vector2(size / TargetArt.Size);
        board.Setup(risk.Rings, 0, modifier);
        return target;
    }

    /// <summary>A random point in the area, with every spot equally likely.</summary>
    public static Vector2 GetRandomLocalPoint(RingHitArea area) => CircularLayoutUtils.GetAnchoredPosition(
        Rng.Range(area.StartAngle, area.EndAngle), MathF.Sqrt(Rng.Range(area.InnerRadius * area.InnerRadius, area.OuterRadius * area.OuterRadius)));

    public void Setup(List<List<BaseChanceItem>> rings, float spinSpeed, IMultiplierModifier modifier)
    {
        _spinSpeed = spinSpeed;
        _labels.ForEach(static label => label.Object.Destroy());
        _labels.Clear();
        _hitAreas.Clear();
        _face.Clear();
        _glaze.Picture = TargetArt.GetGlaze(rings.Count);
        foreach ((int index, List<BaseChanceItem> pieces) in rings.Index())
            AddRing(Ring.Of(index, rings.Count, pieces.Count), pieces, modifier);
    }

    public void SetModifier(IMultiplierModifier modifier)
    {
        for (int i = 0; i < _hitAreas.Count; i++)
        {
            _hitAreas[i] = _hitAreas[i].WithModifier(modifier);
            _labels[i].Refresh(_hitAreas[i]);
        }
    }

    /// <summary>Shows a hit: flashes this piece of the target.</summary>
    public void Strike(int area)
    {
        _labels[area].Flash();
        _face.Mark(area);
    }

    protected override void OnUpdate()
    {
        SpinRoot.Rotation = (SpinRoot.Rotation + _spinSpeed * Time.Delta) % 360;
        _face.Object.Rotation = SpinRoot.Rotation;
    }

    private void AddRing(Ring ring, List<BaseChanceItem> pieces, IMultiplierModifier modifier)
    {
        for (int i = 0; i < pieces.Count; i++)
        {
            _hitAreas.Add(ring.CreateHitArea(pieces[i], i, modifier));
            _labelsContainer.Add(RingLabel.Build(_hitAreas[^1], ring.LabelSize).Out(out RingLabel label)).ApplyTo(ring.GetLabelLocation(i));
            _labels.Add(label);
            _face.Add(ring, i, () => label.PieceColor);
        }
    }
}
