// One game in the list of games: a poster that opens it when tapped.
using Orvel.Ui.Stating;

namespace Orvel.Meta.MoreApps;

public enum UIStates { Loading, Ready, Retry, Inactive }

public sealed class MoreAppsItem : Component
{
    /// <summary>Distance between two posters' centres, and height of one with its play button.</summary>
    public const float Pitch = 780, Height = 1070;

    private const float SideScale = 0.84f, OffsetY = 34;

    private readonly GameDefinition _game;
    private readonly StateBy<UIStates> _moreAppsItemState = [];
    private readonly Image _poster = new() { RendersInBackground = true }, _emblem = new();
    private SceneObject _card = null!, _play = null!, _bulbs = null!;
    private Label _name = null!;
    private float _press;

    private MoreAppsItem(GameDefinition game) => _game = game;

    public UIStates State => _moreAppsItemState.State;

    public bool IsSpawning { get; private set; }

    public static SceneObject Build(GameDefinition game, Action tapped)
    {
        var item = new MoreAppsItem(game);
        var button = new Button { Clicked = tapped };
        button.StateChanged += () => item._press = button.IsPressed ? 1 : 0;
        SceneObject frame = new("Frame") { Size = PosterFrame.Size, Components = { new Image(PosterFrame.Empty) { RendersInBackground = true } } };
        SceneObject emblem = new SceneObject("Emblem") { Size = new Vector2(360), Components = { item._emblem } }.At(0, 110);
        SceneObject retry = Make.IconButton("retry", Look.Violet, item.Spawn, 110, 104).At(0, -150).Named("Retry");
        SceneObject name = Make.Text(game.Title.ToString(), 112, weight: 800, outline: 9).Named("Name").Out(out item._name);
        name.Size = new Vector2(640, 150);
        item._name.AutoShrink = true;
        item._name.Shadow = 7;
        item._card = new SceneObject("Card") { Size = PosterFrame.Size, Components = { item._poster } }.With(
            frame,
            item._bulbs = PosterFrame.Bulbs(),
            emblem,
            retry,
            name.Bottom(96),
            item._play = PlayButton(button).Bottom(-36));
        item._moreAppsItemState.Add(UIStates.Loading, frame, emblem);
        item._moreAppsItemState.Add(UIStates.Retry, frame, emblem, retry);
        item._moreAppsItemState.State = UIStates.Loading;
        return new SceneObject(game.App.ToString())
        {
            Active = false,
            Size = new Vector2(Pitch, Height),
            Components = { button, item },
            Children = { item._card },
        };
    }

    /// <summary>Loads and shows the game's poster. If that fails, the page shows the game's emblem and a retry button.</summary>
    public void Spawn()
    {
        if (!IsSpawning)
            SpawnAsync().Forget($"the poster of {_game.App}");
    }

    /// <summary>Called when the player has scrolled to this page: restarts the bounce of the game's name.</summary>
    public void Reset()
    {
        Tween.Kill(_name.Object, complete: true);
        _name.Object.PunchScale(0.1f, 0.4f, 2).Delay(0.15f).Real();
    }

    /// <param name="away">Distance from the window's centre, in posters; positive to the right.</param>
    /// <param name="reach">Distance at which posters are out of sight, in posters.</param>
    public void Place(float away, float reach)
    {
        if (!(Object.Active = Math.Abs(away) < reach + 0.3f))
            return;
        _emblem.Picture ??= Picture.Named(_game.Emblem);
        float back = Math.Min(1, Math.Abs(away));
        if (back <= 0.002f)
            back = 0;
        _card.Scale = new Vector2(1 - (1 - SideScale) * back);
        // Scaling down the side pages widens the gaps between them, so move them inwards.
        float inward = (0.4f * back + 0.8f * Math.Max(0, Math.Abs(away) - 1)) * (1 - SideScale) * Pitch;
        _card.Position = new Vector2(-Math.Sign(away) * inward, OffsetY - 8 * _press);
        _play.Scale = new Vector2(Math.Max(0, 1 - 1.6f * back));
        _play.Active = _bulbs.Active = back < 0.6f;
    }

    private async Task SpawnAsync()
    {
        SetState(UIStates.Loading, isSpawning: true);
        UIStates end = UIStates.Retry;
        try
        {
            // Load all of the game's pictures, because the player may open this game next.
            await Picture.Preload(name => GameDefinition.OwnerOfPicture(name) == _game.App);
            _poster.Picture = PosterFrame.Around(_game.Poster());
            end = UIStates.Ready;
        }
        finally
        {
            SetState(end, isSpawning: false);
        }
    }

    private void SetState(UIStates state, bool isSpawning)
    {
        IsSpawning = isSpawning;
        _moreAppsItemState.State = state;
    }

    // Only a picture: a tap anywhere on the poster opens the game.
    private static SceneObject PlayButton(Button page)
    {
        var face = new SceneObject("Face") { Components = { new Surface(), new Shine(page) { SecondsBetweenGlints = 2.5f } } };
        var look = new ButtonFace(page, face, Look.Green);
        var button = new SceneObject("Open") { Size = new Vector2(420, 136), Components = { new Surface(), look }, Children = { face.Stretch() } };
        look.SetContent(Text("CONTROLS.PLAY"), null);
        return button;
    }
}
