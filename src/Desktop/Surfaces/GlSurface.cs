using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lampshore.Desktop;

sealed unsafe class GlSurface : IWindowSurface
{
    const uint GlRgba8 = 0x8058, GlRenderer = 0x1F01;
    const long TextureBudget = 128 << 20;

    /// <summary>Layers and buffers that no picture has needed for so long are given back, long before the budget is reached.</summary>
    const long UnusedMilliseconds = 2000;

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    readonly GRGlInterface functions;
    readonly SceneRinse? rinse;
    GRBackendRenderTarget? target;
    SKSurface? surface;

    GlSurface(SDL_Window* window, SDL_GLContextState* context, GRGlInterface functions, GRContext gpu)
    {
        this.window = window;
        this.context = context;
        this.functions = functions;
        Gpu = gpu;
        gpu.SetResourceCacheLimit(TextureBudget);
        var getString = (delegate* unmanaged<uint, nint>)SDL_GL_GetProcAddress("glGetString");
        Name = $"OpenGL on {Marshal.PtrToStringUTF8(getString(GlRenderer))}";
        Screen.IsGpuSimulated = Name.Contains("llvmpipe");
        if (Screen.IsGpuSimulated) rinse = new(gpu);
    }

    public string Name { get; }
    public GRContext Gpu { get; }

    /// <summary>Call before the window is made.</summary>
    public static void AskForFormat()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        if (!OperatingSystem.IsMacOS()) return;

        // Unless asked, macOS gives a profile too old to draw with.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 2);
    }

    /// <summary>None when the machine has no OpenGL to draw with.</summary>
    public static GlSurface? TryCreate(SDL_Window* window, bool waitForDisplay)
    {
        var context = SDL_GL_CreateContext(window);
        if (context == null) return null;
        SDL_GL_SetSwapInterval(waitForDisplay ? 1 : 0);
        var functions = GRGlInterface.Create() ?? GRGlInterface.Create(FindFunction);

        // Hardly any path is drawn here, and a stencil for the window and for each surface of its size would take 8 MB.
        var options = new GRContextOptions { AvoidStencilBuffers = true };
        if (functions != null && GRContext.CreateGl(functions, options) is { } gpu) return new(window, context, functions, gpu);

        functions?.Dispose();
        SDL_GL_DestroyContext(context);
        return null;
    }

    public SKCanvas? Begin(SKSizeI size)
    {
        if (target?.Size != size)
        {
            DropSurface();
            target = new(size.Width, size.Height, sampleCount: 0, stencilBits: 0, new GRGlFramebufferInfo(0, GlRgba8));
            surface = SKSurface.Create(Gpu, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        }
        if (rinse != null) Workers.Pause(); // software GL draws on all cores
        return surface?.Canvas;
    }

    public void Present()
    {
        Gpu.Flush();
        if (rinse != null) Finish(rinse);
        SDL_GL_SwapWindow(window);
        Gpu.PurgeUnusedResources(UnusedMilliseconds);
    }

    public void Dispose()
    {
        DropSurface();
        rinse?.Dispose();
        Gpu.AbandonContext(releaseResources: true); // cached images may outlive the window
        Gpu.Dispose();
        functions.Dispose();
        SDL_GL_DestroyContext(context);
    }

    /// <summary>When it returns, software GL has drawn the picture. The display may still let it wait.</summary>
    void Finish(SceneRinse rinse)
    {
        rinse.AfterPicture();
        Gpu.Submit(synchronous: true);
        Workers.GoOn();
    }

    /// <summary>
    /// On Linux Skia finds only a GLX context by itself, and Wayland's is EGL. It is not told of EGL's own functions: a driver may
    /// answer with stubs for them, which crash.
    /// </summary>
    static nint FindFunction(string name) => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name);

    void DropSurface()
    {
        surface?.Dispose();
        target?.Dispose();
    }
}
