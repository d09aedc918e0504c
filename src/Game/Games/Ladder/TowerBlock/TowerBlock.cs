// One floor of the tower, which drops from the crane and stays on or slides off.
namespace Orvel.Games.Ladder.TowerBlock;

public sealed class TowerBlock(Image blockImage, SceneObject bracket) : Component
{
    public const float Width = 270, Height = 160;

    private const float DropDuration = 0.5f;

    private Sequence? _animation;

    /// <summary>The visible part of the block, which squashes and sways while the block keeps its position.</summary>
    public SceneObject Body => blockImage.Object;

    public static SceneObject Build()
    {
        var image = new Image();
        var size = new Vector2(Width, Height);
        SceneObject bracket = TowerArt.Part("bracket");
        bracket.Pivot = new Vector2(0, 1);
        return new SceneObject("Block") { Size = size, Components = { new TowerBlock(image, bracket) } }.With(
            new SceneObject("Body") { Size = size, Pivot = new Vector2(0.5f, 0), Components = { image } }.Bottom(0).With(bracket));
    }

    public TowerBlock Initialize(int index, Picture sprite)
    {
        blockImage.Picture = sprite;
        Object.Name = $"Block_{index}";
        Body.Position = Vector2.Zero;
        Body.Scale = Vector2.One;
        bracket.Active = false;
        return this;
    }

    /// <summary>Puts a bracket under a floor that sticks out far.</summary>
    /// <param name="overhang">Distance that the floor sticks out; negative on the left.</param>
    public void AddBracket(float overhang)
    {
        int side = Math.Sign(overhang);
        bracket.Active = Math.Abs(overhang) >= bracket.Width;
        bracket.Pin(0.5f, 0, side * (Width / 2 - 12) - overhang, 5).Scale = Vector2.Zero;
        bracket.ScaleTo(new Vector2(side, 1), 0.2f).Ease(Ease.OutBack);
    }

    public void AnimateDrop(Vector2 target, bool isSuccess, Action onHitTarget, Action onComplete)
    {
        _animation?.Kill();
        Object.Rotation = MathF.IEEERemainder(Object.Rotation, 360);
        _animation = new Sequence()
            .Append(Object.MoveTo(target, DropDuration).Ease(Ease.InSine))
            .Join(Object.RotateTo(0, DropDuration).Ease(Ease.InSine))
            .Call(() => Sounds.Play(isSuccess ? TowerBlockSounds.Land : TowerBlockSounds.Slip))
            .Call(onHitTarget);
        if (!isSuccess)
            AppendFall(_animation, target);
        _animation.For(this).Done(onComplete);
    }

    // Stop the drop animation, so that a block removed in mid-air doesn't report a landing.
    protected override void OnDeactivated() => _animation?.Kill();

    private void AppendFall(Sequence drop, Vector2 from)
    {
        int side = from.X >= 0 ? 1 : -1;
        Vector2 edge = from + new Vector2(side * 0.6f * Width, 0.4f * Height);
        drop.Append(Object.MoveTo(edge, 0.15f * DropDuration).Ease(Ease.OutSine))
            .Append(Object.MoveTo(edge + new Vector2(side * 100, -5 * Height), 0.7f * DropDuration).Ease(Ease.InQuad))
            .Join(Object.RotateTo(-45 * side, 0.3f * DropDuration).Ease(Ease.InQuad));
    }
}
