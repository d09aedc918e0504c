// The pufferfish beside the octopus, which puffs up after a loss.
namespace Orvel.Games.Quick.ZezoveRevoved;

/// <summary>
/// Animates a fish that drifts about and swells for a moment when Puff is called. Puff only sets a
/// timer; OnUpdate turns it into a target of 1 or 0, which a damped spring follows, and derives the
/// picture, size and place from the spring.
/// </summary>
public sealed class Pufferfish : Component
{
    private const float PuffSeconds = 0.9f;

    private readonly SceneObject _fish = new("Fish");
    private readonly SceneObject _calm = ReefArt.Part("puffer");
    private readonly SceneObject _puffed = ReefArt.Part("puffer-puffed");
    private readonly SceneObject _tail = ReefArt.Part("puffer-tail");
    private float _age, _puffLeft, _puff, _puffSpeed;

    public static SceneObject Build()
    {
        var fish = new Pufferfish();
        fish._tail.Pivot = new Vector2(0.1f, 0.5f);
        return new SceneObject("Pufferfish") { Scale = new Vector2(0.85f) }
            .With(fish)
            .With(fish._fish.With(fish._tail.At(62, 0), fish._calm, fish._puffed));
    }

    public void Puff() => _puffLeft = PuffSeconds;

    protected override void OnUpdate()
    {
        _age += Time.Delta;
        _puffLeft -= Time.Delta;
        // Moves like a spring, so the fish overshoots when it puffs up and when it shrinks.
        _puffSpeed += (260 * ((_puffLeft > 0 ? 1 : 0) - _puff) - 14 * _puffSpeed) * Time.Delta;
        // Uses the speed just updated, which keeps the spring steadier than the old speed would.
        _puff += _puffSpeed * Time.Delta;
        // Swaps the pictures partway through the swelling, so the growth hides the change.
        _puffed.Active = _puff > 0.4f;
        _calm.Active = !_puffed.Active;
        _fish.Scale = new Vector2(1 + 0.35f * _puff);
        _fish.Position = new Vector2(26 * MathF.Sin(0.5f * _age), 16 * MathF.Sin(1.1f * _age) + 24 * _puff);
        _fish.Rotation = 5 * MathF.Cos(1.1f * _age);
        _tail.Rotation = 14 * MathF.Sin(7 * _age);
    }
}
