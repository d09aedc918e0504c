// All colliders that are switched on, and what one of them meets on a straight way.
namespace Orvel.Engine.Physics;

public sealed class ContactWorld
{
    private const float Near = 0.01f;

    private readonly List<Collider> _colliders = [];

    internal void Add(Collider one) => _colliders.Add(one);

    internal void Remove(Collider one) => _colliders.Remove(one);

    /// <summary>Lists what a collider touches on its way, in no order.</summary>
    internal void Find(Collider mover, Vector2 from, Vector2 to, List<Contact> found)
    {
        Vector2 half = mover.Box * mover.Scale / 2, low = Vector2.Min(from, to), high = Vector2.Max(from, to);
        float radius = mover.Radius * mover.Scale;
        foreach (Collider other in _colliders)
        {
            if (other == mover || other.Object.Tag == mover.Object.Tag)
                continue;
            Vector2 at = other.Center;
            float scale = other.Scale, reach = radius + other.Radius * scale;
            Vector2 box = half + other.Box * scale / 2, far = box + new Vector2(reach);
            if (at.X < low.X - far.X || at.X > high.X + far.X || at.Y < low.Y - far.Y || at.Y > high.Y + far.Y)
                continue;
            if (Touch(from - at, to - at, box, reach) is { } normal)
                found.Add(new Contact(other, normal));
        }
    }

    // Two shapes meet where a point meets their sum, a box with round corners around the origin. The point walks its way in
    // steps as long as its distance to that shape: it never steps over it. Returns the direction at the first touch.
    private static Vector2? Touch(Vector2 from, Vector2 to, Vector2 box, float reach)
    {
        float length = Vector2.Distance(from, to), way = 0;
        for (int i = 0; i < 48; i++)
        {
            Vector2 point = length > 0 ? Vector2.Lerp(from, to, way / length) : from;
            Vector2 away = point - Vector2.Clamp(point, -box, box);
            float distance = away.Length() - reach;
            if (distance <= Near)
                return Vector2.Normalize(away != Vector2.Zero ? away : point != Vector2.Zero ? point : Vector2.UnitY);
            way += distance;
            if (way > length)
                return null;
        }
        return null;
    }
}
