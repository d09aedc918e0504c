// Where a window's picture is drawn: by the graphics card, or by the CPU where there is no way to it.
using SDL;
using static SDL.SDL3;

namespace Orvel.Engine.Hosting;

internal abstract unsafe class WindowScreen : IDisposable
{
    /// <summary>Set when cached images should live on the graphics card's side.</summary>
    public virtual GRContext? Gpu => null;

    public abstract SKCanvas Begin(int width, int height);

    /// <summary>Shows what was drawn. May wait for the display, and waits for the last pixel when told to finish.</summary>
    public abstract void Present(bool finish = false);

    public abstract void Dispose();

    /// <summary>Opens a hidden window that the card can draw in, or else one for the CPU.</summary>
    public static (IntPtr Window, WindowScreen? Screen) Open(string title, int width, int height)
    {
        const SDL_WindowFlags Flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        if (OperatingSystem.IsMacOS())
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 2);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        }
        SDL_Window* window = SDL_CreateWindow(title, width, height, Flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (window != null && GlScreen.TryCreate(window) is { } gl)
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

    public static GlScreen? TryCreate(SDL_Window* window)
    {
        SDL_GLContextState* context = SDL_GL_CreateContext(window);
        if (context == null)
            return null;
        // Under GLX any name is answered with a stub, EGL's too, and calling one of those ends the process.
        GRGlGetProcedureAddressDelegate find = static name => name.StartsWith("egl", StringComparison.Ordinal) ? IntPtr.Zero : SDL_GL_GetProcAddress(name);
        GRGlInterface? gl = GRGlInterface.CreateOpenGl(find) ?? GRGlInterface.CreateGles(find);
        if (gl != null && GRContext.CreateGl(gl) is { } gpu)
        {
            SDL_GL_SetSwapInterval(1);
            return new GlScreen(window, context, gpu);
        }
        SDL_GL_DestroyContext(context);
        return null;
    }

    public override SKCanvas Begin(int width, int height)
    {
        if (_surface == null || _target!.Width != width || _target.Height != height)
        {
            _surface?.Dispose();
            _target?.Dispose();
            _target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
            _surface = SKSurface.Create(_gpu, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
                ?? throw new InvalidOperationException("The window can't be drawn in.");
        }
        return _surface.Canvas;
    }

    public override void Present(bool finish)
    {
        _gpu.Flush(submit: true, synchronous: finish);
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

internal sealed unsafe class CpuScreen : WindowScreen
{
    private readonly SDL_Renderer* _renderer;
    private SDL_Texture* _texture;
    private SKBitmap? _pixels;
    private SKCanvas? _canvas;

    private CpuScreen(SDL_Renderer* renderer) => _renderer = renderer;

    public static CpuScreen? TryCreate(SDL_Window* window)
    {
        SDL_Renderer* renderer = SDL_CreateRenderer(window, (byte*)null);
        if (renderer == null)
            renderer = SDL_CreateRenderer(window, "software");
        if (renderer == null)
            return null;
        SDL_SetRenderVSync(renderer, 1);
        return new CpuScreen(renderer);
    }

    public override SKCanvas Begin(int width, int height)
    {
        if (_canvas == null || _pixels!.Width != width || _pixels.Height != height)
        {
            Clear();
            _pixels = new SKBitmap(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
            _canvas = new SKCanvas(_pixels);
            _texture = SDL_CreateTexture(_renderer, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, SDL_TextureAccess.SDL_TEXTUREACCESS_STREAMING, width, height);
            SDL_SetTextureBlendMode(_texture, SDL_BlendMode.SDL_BLENDMODE_NONE);
        }
        return _canvas;
    }

    public override void Present(bool finish)
    {
        SDL_UpdateTexture(_texture, null, _pixels!.GetPixels(), _pixels.RowBytes);
        SDL_RenderTexture(_renderer, _texture, null, null);
        SDL_RenderPresent(_renderer);
    }

    public override void Dispose()
    {
        Clear();
        SDL_DestroyRenderer(_renderer);
    }

    private void Clear()
    {
        _canvas?.Dispose();
        _pixels?.Dispose();
        if (_texture != null)
            SDL_DestroyTexture(_texture);
        _texture = null;
    }
}
