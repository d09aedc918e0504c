// Objects that exist once in a running game: scene components, plain objects and settings read from the assets.
using System.Reflection;

namespace Orvel.Foundation;

/// <summary>A component that exists once. Found in the scene, or made in an object of its own at its first use.</summary>
public abstract class SingletonBehaviour<T> : Component where T : SingletonBehaviour<T>, new()
{
    private static State Current => Runtime.Get<State>();

    public static bool IsInitialized => Runtime.IsRunning && Current.Instance is { IsAlive: true };

    /// <summary>The one component. Code that may run while the game ends asks <see cref="InstanceOrNone"/>.</summary>
    public static T Instance => InstanceOrNone ?? throw new InvalidOperationException($"The game has ended: there is no {typeof(T).Name} any more.");

    /// <summary>Once the game quits none is made any more: this is the one that is still there, or null.</summary>
    public static T? InstanceOrNone
    {
        get
        {
            if (!Runtime.IsRunning)
                return null;
            State state = Current;
            if (state.Instance is { IsAlive: true })
                return state.Instance;
            if (Scene.IsQuitting || !Scene.Root.IsAlive)
                return null;
            state.Instance = Scene.Find<T>();
            if (state.Instance == null)
            {
                state.Instance = new T();
                Scene.Root.Add(new SceneObject(typeof(T).Name) { Components = { state.Instance } });
            }
            return state.Instance;
        }
    }

    /// <summary>Does nothing: calling it on the instance makes the instance exist.</summary>
    public void Touch()
    {
    }

    protected override void OnCreated()
    {
        State state = Current;
        if (state.Instance is not { IsAlive: true })
        {
            state.Instance = (T)this;
        }
        else if (state.Instance != this)
        {
            Log.Exception(new InvalidOperationException($"Instance of {typeof(T).Name}  already exists, removing "));
            Object.Remove(this);
        }
    }

    private sealed class State
    {
        public T? Instance { get; set; }
    }
}

/// <summary>A plain object that exists once, made at its first use.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    public static T Instance => Runtime.Get<T>();
}

/// <summary>Names the settings asset of a class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ScriptablePathAttribute(string folderName, string fileName) : Attribute
{
    public string FolderName => folderName;
    public string FileName => fileName;
}

/// <summary>Settings that come with the game; without a file they have their defaults.</summary>
public abstract class ScriptableSingletonRuntime<T> where T : ScriptableSingletonRuntime<T>, new()
{
    public static T Instance => Runtime.Get<State>().Instance;

    /// <summary>The settings as they are shipped, also before a game runs.</summary>
    public static T LoadOrCreateInstance()
    {
        ScriptablePathAttribute path = typeof(T).GetCustomAttribute<ScriptablePathAttribute>()
            ?? throw new InvalidOperationException($"{typeof(T).Name} must have a [ScriptablePath(folderName, fileName)] attribute.");
        string file = AssetFiles.PathOf($"Settings/{path.FileName}.json");
        return File.Exists(file) ? ObjectUtils.FromJson(File.ReadAllText(file), new T()) : new T();
    }

    private sealed class State
    {
        public T Instance { get; } = LoadOrCreateInstance();
    }
}
