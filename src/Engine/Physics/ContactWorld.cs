// Finds the colliders that a moving collider touches on its path.
namespace Orvel.Engine.Physics;

public sealed class ContactWorld
{
    private const float Near = 0.01f;

    private readonly List<Collider> _colliders = [];

    internal void Add(Collider collider) => _colliders.Add(collider);

    internal void Remove(Collider collider) => _colliders.Remove(collider);

    /// <summary>Collects every contact on the path of a moving collider, in no particular order.</summary>
    internal void Find(Collider mover, Vector2 from, Vector2 to, List<Contact> found)
    {
        Vector2 halfBox = mover.Box * mover.Scale / 2;
        Vector2 low = Vector2.Min(from, to);
        Vector2 high = Vector2.Max(from, to);
        float radius = mover.Radius * mover.Scale;
        foreach (Collider other in _colliders)
        {
            if (other == mover || other.Object.Tag == mover.Object.Tag)
                continue;
            Vector2 center = other.Center;
            float scale = other.Scale;
            float reach = radius + other.Radius * scale;
            Vector2 box = halfBox + other.Box * scale / 2;
            Vector2 far = box + new Vector2(reach);
            if (center.X < low.X - far.X || center.X > high.X + far.X || center.Y < low.Y - far.Y || center.Y > high.Y + far.Y)
                continue;
            if (FindContactNormal(from - center, to - center, box, reach) is { } normal)
                found.Add(new Contact(other, normal));
        }
    }

    // Returns the surface normal at the first contact on the path, or null if there is none.
    private static Vector2? FindContactNormal(Vector2 from, Vector2 to, Vector2 box, float reach)
    {
        // The mover counts as a point, and the other shape is enlarged instead.
        // Each step is as long as the distance between them, so that the point can't skip the shape.
        float length = Vector2.Distance(from, to);
        float travelled = 0;
        for (int i = 0; i < 48; i++)
        {
            Vector2 point = length > 0 ? Vector2.Lerp(from, to, travelled / length) : from;
            Vector2 away = point - Vector2.Clamp(point, -box, box);
            float distance = away.Length() - reach;
            if (distance <= Near)
            {
                Vector2 normal = away != Vector2.Zero ? away : point;
                return normal != Vector2.Zero ? Vector2.Normalize(normal) : Vector2.UnitY;
            }
            travelled += distance;
            if (travelled > length)
                return null;
        }
        return null;
    }
}
