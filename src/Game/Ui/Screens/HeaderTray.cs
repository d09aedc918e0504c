// Base class of panels that fold out under a button of the header. A press elsewhere, Escape, a tutorial or another menu folds them in.
namespace Orvel.Ui.Screens;

public abstract class HeaderTray : OrvelBehaviour
{
    /// <summary>
    /// Whether any tray of the header is open. Nothing else should then open automatically, because the player is busy in the tray.
    /// </summary>
    public static bool IsAnyOpen => Scene.FindAll<HeaderTray>().Any(static tray => tray.IsOpen);

    public abstract bool IsOpen { get; }

    /// <summary>The tray's background. Its pivot is at the button, so that it unfolds from there.</summary>
    protected SceneObject Ground { get; } = new("Tray")
    {
        Scale = Vector2.Zero,
        Alpha = 0,
        CatchesInput = true,
        Components = { new Surface(Look.Toast with { Top = new(0xFF3B2791), Bottom = new(0xFF281868) }) },
    };

    protected abstract void FoldIn();

    protected override void OnActivated()
    {
        Input.AnyPressed += OnPressed;
        ListenWhileActive<MenuChangedEvent>(_ => Close());
        ListenWhileActive<TutorialStartedEvent>(_ => Close());
    }

    protected override void OnDeactivated()
    {
        Input.AnyPressed -= OnPressed;
        Close();
    }

    protected void Close()
    {
        if (IsOpen)
            FoldIn();
    }

    protected void ShowGround(bool isOpen)
    {
        Ground.BlocksInput = isOpen;
        Tween.Kill(Ground);
        if (isOpen)
        {
            BackKey.Add(Close);
            Ground.ScaleTo(1, 0.22f).Ease(Ease.OutBack, 1.1f).Real();
            Ground.FadeTo(1, 0.1f).Real();
        }
        else
        {
            BackKey.Remove(Close);
            Ground.ScaleTo(0.3f, 0.25f).Ease(Ease.InBack, 1.1f).Real();
            Ground.FadeTo(0, 0.2f).Ease(Ease.InQuad).Real();
        }
    }

    // A press outside the tray closes it, except during a tutorial: an overlay then covers the rest of the screen, and pressing the
    // overlay mustn't do anything.
    private void OnPressed(Pointer pointer)
    {
        if (pointer.Hit?.FindAbove<HeaderTray>() != this && !IsTutorialActive)
            Close();
    }
}
