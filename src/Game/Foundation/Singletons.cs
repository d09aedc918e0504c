// Base classes for components, objects and settings that exist once in a running game.
using System.Reflection;

namespace Orvel.Foundation;

/// <summary>Base class of components that exist only once, and are created on first use.</summary>
public abstract class SingletonBehaviour<T> : Component where T : SingletonBehaviour<T>, new()
{
    private static State Current => Runtime.Get<State>();

    public static bool IsInitialized => Runtime.IsRunning && Current.Instance is { IsAlive: true };

    /// <summary>Throws once the game has ended; code that may run later must use <see cref="InstanceOrNone"/>.</summary>
    public static T Instance => InstanceOrNone ?? throw new InvalidOperationException($"The game has ended: there is no {typeof(T).Name} any more.");

    /// <summary>Like <see cref="Instance"/>, but null after the game was closed.</summary>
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

    /// <summary>Does nothing, but calling it on <see cref="Instance"/> creates the component.</summary>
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

/// <summary>Base class of plain objects that exist only once, created at their first use.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    public static T Instance => Runtime.Get<T>();
}

/// <summary>Names the file from which a settings class is loaded.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ScriptablePathAttribute(string folderName, string fileName) : Attribute
{
    public string FolderName => folderName;
    public string FileName => fileName;
}

/// <summary>Base class of settings that are shipped with the game as JSON files.</summary>
public abstract class ScriptableSingletonRuntime<T> where T : ScriptableSingletonRuntime<T>, new()
{
    public static T Instance => Runtime.Get<State>().Instance;

    /// <summary>Reads the settings from their JSON file, or creates default ones if it's missing.</summary>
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
