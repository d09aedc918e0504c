// A card on the table, with its front, its back and its shadow.
namespace Orvel.Games.Common.Cards;

public enum CardFace { Sprite, Layered }

public class PlayingCard : OrvelBehaviour
{
    /// <summary>Default size; other sizes must keep the aspect ratio of 2 : 3.</summary>
    public static readonly Vector2 Size = new(120, 180);

    private BaseCardView _view = null!;
    private SceneObject _shadow = null!;
    private float _flight;
    private Vector2 _bow;

    public int Id { get; set; }
    public SwipeCard Swipe { get; private set; } = null!;
    public CardFaceSwapper FaceSwapper { get; private set; } = null!;

    /// <summary>The card without its shadow, as the parent for badges.</summary>
    public SceneObject Body { get; private set; } = null!;

    /// <summary>Height above the table, from 0 (on the table) to 1 (fully raised).</summary>
    public float Altitude { get; set; }

    /// <summary>Changes when this pooled object is reused for another card, so that delayed code can notice it.</summary>
    internal int Life { get; private set; }

    /// <summary>Builds a card that lies face up and can't be dragged.</summary>
    public static SceneObject Build(CardFace face = CardFace.Sprite) => Build(new PlayingCard(), face);

    public static SceneObject Build(PlayingCard card, CardFace face)
    {
        SceneObject front = face == CardFace.Sprite ? SpriteCardView.Build() : LayeredCardView.Build();
        SceneObject back = CardArt.Layer("Back", CardArt.Back);
        back.TurnY = 180;
        card._view = front.Require<BaseCardView>();
        card._shadow = CardArt.Layer("Shadow", CardArt.Shadow);
        card._shadow.BlocksInput = false;
        card._shadow.AnchorMin = -CardArt.ShadowReach / Size;
        card._shadow.AnchorMax = Vector2.One + CardArt.ShadowReach / Size;
        card.Body = new SceneObject("Body").Stretch().With(back, front);
        card.Swipe = new PlayingSwipeCard(card) { EnableInput = false };
        card.FaceSwapper = new CardFaceSwapper(front, back);
        return new SceneObject("Card") { Size = Size, Components = { card, card.Swipe, card.FaceSwapper } }.With(card._shadow, card.Body);
    }

    public PlayingCard Setup(int id)
    {
        Id = id;
        Life++;
        _view.Setup(id);
        return this;
    }

    public Task ReturnTo(SceneObject deckPosition) => Swipe.Bring(deckPosition, targetAlpha: 0, ease: Ease.InSine);

    /// <summary>Only lifts the card off the table and lowers it; another animation must move it.</summary>
    /// <param name="bow">Sideways distance from the straight path, halfway through the flight; 0 to fly straight.</param>
    public void Fly(float seconds, Vector2 bow = default)
    {
        Tween.Kill(this);
        _bow = bow;
        Tween.Value(0f, 1f, seconds, time => _flight = 4 * time * (1 - time)).Ease(Ease.OutSine).For(this);
    }

    protected override void OnLateUpdate()
    {
        float turn = Object.TurnY * MathF.PI / 180;
        float edge = MathF.Abs(MathF.Sin(turn));
        // Raise the card while it turns over, so that its edge doesn't cut through the table.
        float height = Math.Max(Altitude, Math.Max(_flight, edge));
        Vector2 offset = _bow * _flight * new Vector2(MathF.Cos(turn), 1);
        Body.Scale = new Vector2(1 + 0.1f * height);
        Body.Position = offset + new Vector2(0, 0.04f * Object.Height * height);
        _shadow.Position = offset - new Vector2(0, Object.Height * (0.02f + 0.09f * height));
        _shadow.Alpha = 1 - 0.35f * height;
    }

    protected override void OnDeactivated()
    {
        Tween.Kill(this);
        Tween.Kill(Object);
        _flight = 0;
        Altitude = 0;
    }
}
