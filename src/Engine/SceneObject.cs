// A node of the scene tree: a named rectangle with components and ordered children.
using System.Collections;

namespace Orvel.Engine;

public sealed class SceneObject
{
    private readonly List<SceneObject> _children = [];
    private readonly List<Component> _components = [];
    private bool _active = true;
    private bool _cached;
    private float _alpha = 1;
    private Lift? _lift;

    // The rect as set by the game, relative to the parent.
    private Vector2 _anchorMin = new(0.5f), _anchorMax = new(0.5f), _pivot = new(0.5f);
    private Vector2 _position, _size, _scale = Vector2.One;
    private float _rotation, _turnY;

    // True if the size, position and matrix below are outdated. They're calculated again when next needed.
    private bool _isTransformStale = true;
    private Vector2 _realSize, _localPosition;
    private Matrix3x2 _toWorld;

    public SceneObject(string name = "")
    {
        Name = name;
        Children = new ChildList(this);
        Components = new ComponentList(this);
    }

    public string Name { get; set; }
    public string Tag { get; set; } = "";
    public ChildList Children { get; }
    public ComponentList Components { get; }
    public SceneObject? Parent { get; private set; }
    public bool IsAlive { get; private set; } = true;

    /// <summary>Shows and updates this object, provided that all its ancestors are active too.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value || !IsAlive)
                return;
            _active = value;
            Invalidate();
            UpdateActiveInTree();
        }
    }

    public bool ActiveInTree { get; private set; }

    #region Tree

    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null)
                return;
            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
            Invalidate();
        }
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    public SceneObject Add(SceneObject child)
    {
        child.SetParent(this);
        return child;
    }

    public T Add<T>(T component) where T : Component
    {
        if (component.Object != null)
            throw new InvalidOperationException($"{component} already has an object.");
        component.Object = this;
        _components.Add(component);
        Invalidate();
        if (ActiveInTree)
            component.Activate();
        return component;
    }

    public void Remove(Component component)
    {
        component.End();
        _components.Remove(component);
        Invalidate();
    }

    /// <summary>Changes the parent, and keeps the place on screen if <paramref name="keepWorld"/> is true.</summary>
    public void SetParent(SceneObject? parent, bool keepWorld = false)
    {
        if (parent == Parent)
            return;
        if (!IsAlive)
            throw new InvalidOperationException($"\"{Name}\" was destroyed.");
        for (SceneObject? above = parent; above != null; above = above.Parent)
            if (above == this)
                throw new InvalidOperationException($"\"{Name}\" can't be moved into itself.");

        Vector2 position = keepWorld ? WorldPosition : default;
        float rotation = keepWorld ? WorldRotation : 0;
        Vector2 scale = keepWorld ? WorldScale : default;

        Invalidate();
        Parent?._children.Remove(this);
        Parent = parent;
        parent?._children.Add(this);
        InvalidateTransform();
        if (keepWorld && parent != null)
        {
            Vector2 above = parent.WorldScale;
            Scale = new Vector2(above.X == 0 ? 1 : scale.X / above.X, above.Y == 0 ? 1 : scale.Y / above.Y);
            Rotation = rotation - parent.WorldRotation;
            WorldPosition = position;
        }
        UpdateActiveInTree();
    }

    public void Destroy()
    {
        if (!IsAlive)
            return;
        Active = false;
        for (int i = _children.Count - 1; i >= 0; i--)
            if (i < _children.Count)
                _children[i].Destroy();
        foreach (Component component in _components.ToArray())
            component.End();
        IsAlive = false;
        Invalidate();
        Cached = false;
        Frozen?.Dispose();
        Frozen = null;
        Parent?._children.Remove(this);
        Parent = null;
    }

    public T? Get<T>() where T : class
    {
        foreach (Component component in _components)
            if (component is T found)
                return found;
        return null;
    }

    public T Require<T>() where T : class => Get<T>() ?? throw new InvalidOperationException($"\"{Name}\" has no {typeof(T).Name}.");

    /// <summary>The first component of this type on this object or below it, inactive objects included.</summary>
    public T? Find<T>() where T : class
    {
        if (Get<T>() is { } own)
            return own;
        foreach (SceneObject child in _children)
            if (child.Find<T>() is { } found)
                return found;
        return null;
    }

    public IEnumerable<T> FindAll<T>() where T : class
    {
        foreach (Component component in _components)
            if (component is T found)
                yield return found;
        foreach (SceneObject child in _children)
            foreach (T found in child.FindAll<T>())
                yield return found;
    }

    /// <summary>The nearest component of this type, on this object or above it.</summary>
    public T? FindAbove<T>() where T : class
    {
        for (SceneObject? node = this; node != null; node = node.Parent)
            if (node.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The first descendant with this name, at any depth, or null.</summary>
    public SceneObject? Child(string name)
    {
        foreach (SceneObject child in _children)
        {
            if (child.Name == name)
                return child;
            if (child.Child(name) is { } found)
                return found;
        }
        return null;
    }

    internal void UpdateActiveInTree()
    {
        bool active = IsAlive && _active && (Parent?.ActiveInTree ?? Runtime.IsRunning && Runtime.Current.Scene.Root == this);
        if (active == ActiveInTree)
            return;
        // Collect the components first, because the code that they run may rearrange the tree.
        List<Component> pending = Runtime.Current.Scene.PendingNotifications;
        int first = pending.Count;
        SetActiveInTree(active, pending);
        if (active)
        {
            Notify(static one => one.Create());
            Notify(static one => one.Activate());
        }
        else
        {
            Notify(static one => one.Deactivate());
        }
        pending.RemoveRange(first, pending.Count - first);

        void Notify(Action<Component> step)
        {
            // Skip objects that have changed back meanwhile.
            for (int i = first; i < pending.Count; i++)
                if (pending[i].Object.ActiveInTree == active)
                    step(pending[i]);
        }
    }

    private void SetActiveInTree(bool active, List<Component> pending)
    {
        ActiveInTree = active;
        pending.AddRange(_components);
        if (_lift != null)
            Runtime.Current.Scene.SetLifted(this, active);
        foreach (SceneObject child in _children)
            if (child._active && child.ActiveInTree != active)
                child.SetActiveInTree(active, pending);
    }

    #endregion

    #region Rect

    /// <summary>Sets both anchors to one point, from (0, 0) at the parent's bottom left to (1, 1).</summary>
    public Vector2 Anchor { get => _anchorMin; set { _anchorMin = _anchorMax = value; InvalidateTransform(); } }

    public Vector2 AnchorMin { get => _anchorMin; set => Set(ref _anchorMin, value); }
    public Vector2 AnchorMax { get => _anchorMax; set => Set(ref _anchorMax, value); }
    public Vector2 Pivot { get => _pivot; set => Set(ref _pivot, value); }

    /// <summary>Place of the <see cref="Pivot"/> relative to the <see cref="Anchor"/>, in canvas units, with y pointing up.</summary>
    public Vector2 Position { get => _position; set => Set(ref _position, value, keepsLook: true); }

    /// <summary>Width and height. If AnchorMin and AnchorMax differ, the object fills the area between them, enlarged by this size.</summary>
    public Vector2 Size { get => _size; set => Set(ref _size, value); }

    public Vector2 Scale { get => _scale; set => Set(ref _scale, value, keepsLook: true); }

    /// <summary>In degrees, counter-clockwise.</summary>
    public float Rotation
    {
        get => _rotation;
        set
        {
            if (_rotation == value)
                return;
            _rotation = value;
            InvalidateTransform(keepsLook: true);
        }
    }

    /// <summary>Rotation about the vertical axis in degrees, which makes the object look narrower.</summary>
    public float TurnY
    {
        get => _turnY;
        set
        {
            if (_turnY == value)
                return;
            _turnY = value;
            InvalidateTransform(keepsLook: true);
        }
    }

    public float Width { get { UpdateTransform(); return _realSize.X; } }
    public float Height { get { UpdateTransform(); return _realSize.Y; } }

    /// <summary>The rect in this object's own space, with the pivot at (0, 0).</summary>
    public Rect Rect
    {
        get
        {
            UpdateTransform();
            return new Rect(-_pivot.X * _realSize.X, -_pivot.Y * _realSize.Y, _realSize.X, _realSize.Y);
        }
    }

    /// <summary>Position of the pivot in the parent's space.</summary>
    public Vector2 LocalPosition
    {
        get { UpdateTransform(); return _localPosition; }
        set => Position += value - LocalPosition;
    }

    public Vector2 WorldPosition
    {
        get => ToWorld(Vector2.Zero);
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    public float WorldRotation => _rotation + (Parent?.WorldRotation ?? 0);
    public Vector2 WorldScale => _scale * (Parent?.WorldScale ?? Vector2.One);

    /// <summary>Axis-aligned bounding box in world space.</summary>
    public Rect WorldRect => ToWorld(Rect);

    /// <summary>World-space bounding box of a rect given in this object's own space.</summary>
    public Rect ToWorld(Rect rect)
    {
        Vector2 a = ToWorld(rect.Min);
        Vector2 b = ToWorld(rect.Max);
        Vector2 c = ToWorld(new Vector2(rect.X, rect.Top));
        Vector2 d = ToWorld(new Vector2(rect.Right, rect.Y));
        Vector2 min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        Vector2 max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return Engine.Rect.FromMinMax(min, max);
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, WorldMatrix);

    public Vector2 ToLocal(Vector2 world) => Matrix3x2.Invert(WorldMatrix, out Matrix3x2 inverse) ? Vector2.Transform(world, inverse) : Vector2.Zero;

    /// <summary>Returns true if a world point lies in the rect.</summary>
    public bool Contains(Vector2 world) => Matrix3x2.Invert(WorldMatrix, out Matrix3x2 inverse) && Rect.Contains(Vector2.Transform(world, inverse));

    internal bool IsHitAt(Vector2 world)
    {
        if (!Matrix3x2.Invert(WorldMatrix, out Matrix3x2 inverse))
            return false;
        Vector2 local = Vector2.Transform(world, inverse);
        return Get<IHitShape>()?.IsHitAt(local) ?? IsHitWithin(local);
    }

    internal bool IsHitWithin(Vector2 local) => Rect.Contains(local) && (!HasOvalHitArea || ((local - Rect.Center) / Rect.Size).Length() <= 0.5f);

    internal Matrix3x2 WorldMatrix { get { UpdateTransform(); return _toWorld; } }

    /// <summary>Fills the parent except for these margins.</summary>
    public SceneObject Stretch(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        Size = new Vector2(-left - right, -top - bottom);
        Position = new Vector2(left, bottom) + _pivot * Size;
        return this;
    }

    private void Set(ref Vector2 field, Vector2 value, bool keepsLook = false)
    {
        if (field == value)
            return;
        field = value;
        InvalidateTransform(keepsLook);
    }

    // keepsLook: the object was only moved, rotated or scaled, so its cached image stays valid.
    private void InvalidateTransform(bool keepsLook = false)
    {
        if (keepsLook)
            Parent?.Invalidate();
        else
            Invalidate();
        MarkTransformStale();
    }

    // Marks the cached transforms of this object and its descendants as outdated; skips branches already marked.
    private void MarkTransformStale()
    {
        if (_isTransformStale)
            return;
        _isTransformStale = true;
        foreach (SceneObject child in _children)
            child.MarkTransformStale();
    }

    private void UpdateTransform()
    {
        if (!_isTransformStale)
            return;
        Rect area = Parent?.Rect ?? default;
        Vector2 from = area.Min + _anchorMin * area.Size;
        Vector2 to = area.Min + _anchorMax * area.Size;
        _realSize = to - from + _size;
        _localPosition = from + (to - from) * _pivot + _position;
        float squeeze = _turnY == 0 ? 1 : MathF.Cos(_turnY * MathF.PI / 180);
        Matrix3x2 matrix = Matrix3x2.CreateScale(_scale.X * squeeze, _scale.Y);
        if (_rotation != 0)
            matrix *= Matrix3x2.CreateRotation(_rotation * MathF.PI / 180);
        matrix.Translation = _localPosition;
        _toWorld = Parent == null ? matrix : matrix * Parent.WorldMatrix;
        _isTransformStale = false;
    }

    #endregion

    #region Appearance and input of the whole subtree

    public float Alpha
    {
        get => _alpha;
        set
        {
            if (_alpha == value)
                return;
            _alpha = value;
            Parent?.Invalidate();
        }
    }

    /// <summary>If false, controls in this subtree stay visible but ignore taps.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>If false, taps pass through this whole subtree to the objects behind it.</summary>
    public bool BlocksInput { get; set; } = true;

    /// <summary>If true, taps on this rect never reach the objects behind it, even if nothing here handles them.</summary>
    public bool CatchesInput { get; set; }

    /// <summary>Limits taps to the ellipse inside the rect; those on the corners pass through.</summary>
    public bool HasOvalHitArea { get; set; }

    /// <summary>Hides whatever is outside the rect, whose corners are rounded by <see cref="ClipRadius"/>.</summary>
    public bool Clip { get; set { field = value; Invalidate(); } }

    public float ClipRadius { get; set { field = value; Invalidate(); } }

    /// <summary>Draws this object above the rest of the scene without moving it in the tree.</summary>
    public Lift? Lift
    {
        get => _lift;
        set
        {
            if (ActiveInTree && _lift != null)
                Runtime.Current.Scene.SetLifted(this, false);
            _lift = value;
            if (ActiveInTree && _lift != null)
                Runtime.Current.Scene.SetLifted(this, true);
            Invalidate();
        }
    }

    /// <summary>Draws this subtree from one cached image, which is redrawn only after something in it has changed.</summary>
    public bool Cached
    {
        get => _cached;
        set
        {
            if (_cached == value)
                return;
            _cached = value;
            Layer?.Image?.Dispose();
            Layer = null;
            Invalidate();
        }
    }

    internal CachedLayer? Layer { get; set; }

    /// <summary>Keeps showing this subtree as it looks now, whatever changes in it, until <see cref="Unfreeze"/>.</summary>
    public void Freeze()
    {
        if (IsFrozen || !ActiveInTree)
            return;
        Frozen?.End();
        Guard.Run(this, static node => Runtime.Current.Scene.Renderer?.Freeze(node), "the picture of a frozen object");
        Invalidate();
    }

    /// <summary>Fades out the snapshot taken by <see cref="Freeze"/>, which reveals the subtree as it looks now.</summary>
    public void Unfreeze()
    {
        if (!IsFrozen)
            return;
        Frozen!.FadeOut();
        Invalidate();
    }

    public bool IsFrozen => Frozen is { Image: not null, IsFadingOut: false };

    internal FrozenPicture? Frozen { get; set; }

    public bool InteractableInTree
    {
        get
        {
            for (SceneObject? node = this; node != null; node = node.Parent)
                if (!node.Interactable)
                    return false;
            return true;
        }
    }

    /// <summary>Call this after a change of the object's look, to redraw the cached images that show it.</summary>
    public void Invalidate()
    {
        for (SceneObject? node = this; node != null; node = node.Parent)
            if (node.Layer != null)
                node.Layer.IsStale = true;
    }

    #endregion

    public override string ToString() => Name;

    /// <summary>Children in drawing order, the last on top.</summary>
    public sealed class ChildList : IReadOnlyList<SceneObject>
    {
        private readonly SceneObject _owner;

        internal ChildList(SceneObject owner) => _owner = owner;

        public int Count => _owner._children.Count;
        public SceneObject this[int index] => _owner._children[index];

        public void Add(SceneObject? child)
        {
            if (child != null)
                _owner.Add(child);
        }

        public void Add(IEnumerable<SceneObject> children)
        {
            foreach (SceneObject child in children)
                _owner.Add(child);
        }

        public List<SceneObject>.Enumerator GetEnumerator() => _owner._children.GetEnumerator();
        IEnumerator<SceneObject> IEnumerable<SceneObject>.GetEnumerator() => GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }

    public sealed class ComponentList : IReadOnlyList<Component>
    {
        private readonly SceneObject _owner;

        internal ComponentList(SceneObject owner) => _owner = owner;

        public int Count => _owner._components.Count;
        public Component this[int index] => _owner._components[index];

        public void Add(Component? component)
        {
            if (component != null)
                _owner.Add<Component>(component);
        }

        public List<Component>.Enumerator GetEnumerator() => _owner._components.GetEnumerator();
        IEnumerator<Component> IEnumerable<Component>.GetEnumerator() => GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}

/// <summary>Layers above the scene, from lowest to highest.</summary>
public enum Layer { Popover, Tutorial, System }

/// <summary>Places an object in a layer above the rest of the scene, without moving it in the tree.</summary>
public sealed record Lift(Layer Layer, int Order = 0, bool Clickable = true);
