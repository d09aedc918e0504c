// A circle or an upright box around the middle of its object that notices what it touches.
namespace Orvel.Engine.Physics;

/// <summary>What was touched, and the direction from there to the one who hears of it.</summary>
public readonly record struct Contact(Collider Other, Vector2 Normal)
{
    public string Tag => Other.Object.Tag;
}

/// <summary>
/// Whoever moves the object calls <see cref="Sweep"/>; both sides hear of the contact, whichever of them moved.
/// Objects of the same tag pass through each other.
/// </summary>
public sealed class Collider : Component
{
    private List<Contact> _touched = [], _touching = [];
    private Vector2? _last;

    /// <summary>A circle's radius; around a box, the rounding of its corners.</summary>
    public float Radius { get; set; }

    /// <summary>A box's width and height; zero for a circle.</summary>
    public Vector2 Box { get; set; }

    /// <summary>A contact begins.</summary>
    public event Action<Contact>? Entered;

    /// <summary>A contact goes on, at every sweep.</summary>
    public event Action<Contact>? Stayed;

    internal Vector2 Center => Object.ToWorld(Object.Rect.Center);

    internal float Scale => new Vector2(Object.WorldMatrix.M11, Object.WorldMatrix.M12).Length();

    /// <summary>Finds all contacts on the straight way from where it stood at the last sweep, so that nothing fast is missed.</summary>
    public void Sweep()
    {
        Vector2 to = Center;
        (_touched, _touching) = (_touching, _touched);
        _touching.Clear();
        Runtime.Get<ContactWorld>().Find(this, _last ?? to, to, _touching);
        _last = to;
        // A handler may switch this object off or move it elsewhere: nothing of the old way counts any more.
        for (int i = 0; i < _touching.Count && IsActive && _last == to; i++)
            Tell(_touching[i]);
    }

    /// <summary>The object was put elsewhere without a way between: the next sweep begins where it stands then.</summary>
    public void Teleport()
    {
        _last = null;
        _touching.Clear();
    }

    protected internal override void OnActivated()
    {
        Teleport();
        Runtime.Get<ContactWorld>().Add(this);
    }

    protected internal override void OnDeactivated()
    {
        Runtime.Get<ContactWorld>().Remove(this);
        Teleport();
    }

    private void Tell(Contact contact)
    {
        Collider other = contact.Other;
        if (!other.IsActive)
            return;
        bool isNew = true;
        foreach (Contact before in _touched)
            isNew &= before.Other != other;
        Call(isNew ? Entered : Stayed, contact);
        other.Call(isNew ? other.Entered : other.Stayed, new Contact(this, -contact.Normal));
    }

    // What a handler throws must not stop the mover on its way.
    private void Call(Action<Contact>? handler, Contact contact)
    {
        try
        {
            handler?.Invoke(contact);
        }
        catch (Exception error)
        {
            Log.Exception(error, ToString());
        }
    }
}
