// Draws the game window on the graphics card or, without a usable one, on the CPU.
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Orvel.Engine.Hosting;

internal abstract unsafe class WindowScreen : IDisposable
{
    /// <summary>The graphics card's context, or null when drawing on the CPU.</summary>
    public virtual GRContext? Gpu => null;

    public abstract SKCanvas Begin(int width, int height);

    /// <summary>Shows the finished frame, and may block until the display's next refresh.</summary>
    public abstract void Present();

    public abstract void Dispose();

    /// <summary>Creates a hidden window, drawn by the graphics card if possible, otherwise by the CPU.</summary>
    public static (IntPtr Window, WindowScreen? Screen) Open(string title, int width, int height, bool allowSoftwareGpu)
    {
        if (SDL_GetCurrentVideoDriver() != "x11")
            return OpenBest(title, width, height, allowSoftwareGpu);
        // Ignore the errors of a broken OpenGL driver: by default, X11 ends the program at the first one.
        delegate* unmanaged[Cdecl]<IntPtr, IntPtr, int> handler = XSetErrorHandler(&Ignore);
        try
        {
            return OpenBest(title, width, height, allowSoftwareGpu);
        }
        finally
        {
            XSetErrorHandler(handler);
        }
    }

    [DllImport("libX11.so.6")]
    private static extern delegate* unmanaged[Cdecl]<IntPtr, IntPtr, int> XSetErrorHandler(delegate* unmanaged[Cdecl]<IntPtr, IntPtr, int> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Ignore(IntPtr display, IntPtr error) => 0;

    private static (IntPtr Window, WindowScreen? Screen) OpenBest(string title, int width, int height, bool allowSoftwareGpu)
    {
        const SDL_WindowFlags Flags =
            SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        if (OperatingSystem.IsMacOS())
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 2);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        }
        SDL_Window* window = SDL_CreateWindow(title, width, height, Flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (window != null && GlScreen.TryCreate(window, allowSoftwareGpu) is { } gl)
            return ((IntPtr)window, gl);
        if (window != null)
            SDL_DestroyWindow(window);
        window = SDL_CreateWindow(title, width, height, Flags);
        return ((IntPtr)window, window == null ? null : CpuScreen.TryCreate(window));
    }
}

internal sealed unsafe class GlScreen : WindowScreen
{
    private const uint Rgba8 = 0x8058;

    // A frame of 5120 x 2880 pixels uses up to 424 MB. What doesn't fit is made anew in each frame, which is slow.
    private const long CacheBytes = 512 << 20;

    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private readonly GRContext _gpu;
    private GRBackendRenderTarget? _target;
    private SKSurface? _surface;

    private GlScreen(SDL_Window* window, SDL_GLContextState* context, GRContext gpu)
    {
        _window = window;
        _context = context;
        _gpu = gpu;
    }

    public override GRContext Gpu => _gpu;

    public static GlScreen? TryCreate(SDL_Window* window, bool allowSoftwareGpu)
    {
        SDL_GLContextState* context = SDL_GL_CreateContext(window);
        if (context == null)
            return null;
        // Leave out EGL functions: with GLX, SDL returns stubs for them, which crash when called.
        GRGlGetProcedureAddressDelegate find =
            static name => name.StartsWith("egl", StringComparison.Ordinal) ? IntPtr.Zero : SDL_GL_GetProcAddress(name);
        GRGlInterface? gl = GRGlInterface.CreateOpenGl(find) ?? GRGlInterface.CreateGles(find);
        if (gl != null && (allowSoftwareGpu || !IsSoftware()) && GRContext.CreateGl(gl) is { } gpu)
        {
            gpu.SetResourceCacheLimit(CacheBytes);
            SDL_GL_SetSwapInterval(1);
            return new GlScreen(window, context, gpu);
        }
        SDL_GL_DestroyContext(context);
        return null;
    }

    // Detects an emulated graphics card, which is slower than drawing on the CPU directly.
    private static bool IsSoftware()
    {
        const uint Renderer = 0x1F01;
        var getString = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        string name = Marshal.PtrToStringUTF8((IntPtr)getString(Renderer)) ?? "";
        return name.Contains("llvmpipe") || name.Contains("softpipe") || name.Contains("SwiftShader");
    }

    public override SKCanvas Begin(int width, int height)
    {
        if (_surface == null || _target!.Width != width || _target.Height != height)
        {
            _surface?.Dispose();
            _target?.Dispose();
            _target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
            _surface = SKSurface.Create(_gpu, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
                ?? throw new InvalidOperationException("Can't draw in the window.");
        }
        return _surface.Canvas;
    }

    public override void Present()
    {
        _gpu.Flush(submit: true);
        SDL_GL_SwapWindow(_window);
    }

    public override void Dispose()
    {
        _surface?.Dispose();
        _target?.Dispose();
        _gpu.Dispose();
        SDL_GL_DestroyContext(_context);
    }
}

/// <summary>Draws on the CPU, straight into the window's pixels.</summary>
internal sealed unsafe class CpuScreen(SDL_Window* window) : WindowScreen
{
    private SKSurface? _surface;
    private IntPtr _pixels;
    private int _width, _height;

    public static CpuScreen? TryCreate(SDL_Window* window)
    {
        // Try accelerated windows last: they usually need OpenGL, which has just failed.
        foreach (string accelerated in (string[])["0", "1"])
        {
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, accelerated);
            if (SDL_GetWindowSurface(window) != null)
                return new CpuScreen(window);
        }
        return null;
    }

    public override SKCanvas Begin(int width, int height)
    {
        // Get the pixel buffer in every frame: the system replaces it when the window's size changes.
        SDL_Surface* shown = SDL_GetWindowSurface(window);
        if (shown == null)
            throw new InvalidOperationException("Can't draw in the window.");
        if (_surface == null || _pixels != shown->pixels || _width != shown->w || _height != shown->h)
        {
            _surface?.Dispose();
            _pixels = shown->pixels;
            _width = shown->w;
            _height = shown->h;
            var info = new SKImageInfo(_width, _height, ColorsOf(shown->format), SKAlphaType.Premul);
            _surface = SKSurface.Create(info, _pixels, shown->pitch);
        }
        return _surface.Canvas;
    }

    public override void Present() => SDL_UpdateWindowSurface(window);

    public override void Dispose() => _surface?.Dispose();

    // Converts SDL's pixel format to Skia's.
    private static SKColorType ColorsOf(SDL_PixelFormat format) => format switch
    {
        SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 => SKColorType.Bgra8888,
        SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
        SDL_PixelFormat.SDL_PIXELFORMAT_RGB565 => SKColorType.Rgb565,
        SDL_PixelFormat.SDL_PIXELFORMAT_XRGB2101010 => SKColorType.Bgr101010x,
        _ => throw new NotSupportedException($"The display uses an unknown pixel format: {format}."),
    };
}
