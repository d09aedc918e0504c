// Detects when an object touches others.
namespace Orvel.Engine.Physics;

/// <summary>The other collider in a contact, and the surface normal that points away from it.</summary>
public readonly record struct Contact(Collider Other, Vector2 Normal)
{
    public string Tag => Other.Object.Tag;
}

/// <summary>Call <see cref="Sweep"/> after moving the object, to raise the contact events. Objects with the same tag never touch.</summary>
public sealed class Collider : Component
{
    private List<Contact> _lastContacts = [], _contacts = [];
    private Vector2? _lastCenter;

    /// <summary>Radius of a circle. A box grows by this radius on every side, with rounded corners.</summary>
    public float Radius { get; set; }

    /// <summary>Width and height of a box; zero for a circle.</summary>
    public Vector2 Box { get; set; }

    /// <summary>Raised when a contact begins.</summary>
    public event Action<Contact>? Entered;

    /// <summary>Raised instead of <see cref="Entered"/> if the previous <see cref="Sweep"/> had already found the contact.</summary>
    public event Action<Contact>? Stayed;

    internal Vector2 Center => Object.ToWorld(Object.Rect.Center);

    internal float Scale => new Vector2(Object.WorldMatrix.M11, Object.WorldMatrix.M12).Length();

    /// <summary>Finds contacts along the whole path since the last call, so that a fast object can't pass through others.</summary>
    public void Sweep()
    {
        Vector2 to = Center;
        (_lastContacts, _contacts) = (_contacts, _lastContacts);
        _contacts.Clear();
        Runtime.Get<ContactWorld>().Find(this, _lastCenter ?? to, to, _contacts);
        _lastCenter = to;
        // Stop if a handler deactivates or moves this object: the remaining contacts belong to its old path.
        for (int i = 0; i < _contacts.Count && IsActive && _lastCenter == to; i++)
            RaiseEvents(_contacts[i]);
    }

    /// <summary>Call this after teleporting the object, so that Sweep doesn't report contacts with everything in between.</summary>
    public void ResetSweep()
    {
        _lastCenter = null;
        _contacts.Clear();
    }

    protected internal override void OnActivated()
    {
        ResetSweep();
        Runtime.Get<ContactWorld>().Add(this);
    }

    protected internal override void OnDeactivated()
    {
        Runtime.Get<ContactWorld>().Remove(this);
        ResetSweep();
    }

    private void RaiseEvents(Contact contact)
    {
        Collider other = contact.Other;
        if (!other.IsActive)
            return;
        bool isNew = true;
        foreach (Contact before in _lastContacts)
            isNew &= before.Other != other;
        Call(isNew ? Entered : Stayed, contact);
        other.Call(isNew ? other.Entered : other.Stayed, new Contact(this, -contact.Normal));
    }

    // Logs the handler's exceptions, which must not interrupt the code that moves the object.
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
