using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>The half of a texture that lies in the graphics memory.</summary>
public sealed unsafe partial class Texture
{
    private static readonly HashSet<Texture> sent = [];

    private static long waitingPixels;

    private Image waiting;
    private uint id;
    private (TextureFilter, TextureWrap)? parameters;
    private bool hasSmallerCopies;

    /// <summary>
    /// In hundredths of a level: pictures that are drawn a little smaller than they are stay sharp, and only
    /// from about half their size on do the smaller copies keep them from flickering.
    /// </summary>
    private const int SmallerCopiesLater = -50;

    /// <summary>A picture that was read for somebody who no longer waits for it is never destroyed.</summary>
    ~Texture() => DropWaiting();

    /// <summary>Of all pictures in the graphics memory and on their way there, without the smaller copies.</summary>
    public static long pixelsInMemory => waitingPixels + sent.Sum(texture => (long)texture.width * texture.height);

    internal bool isTarget { get; private init; }

    /// <summary>Somebody keeps the pixels and sends them with <see cref="SendRows"/>.</summary>
    internal bool hasOwner { get; init; }

    internal bool isSent => id != 0;

    internal uint framebuffer { get; private set; }

    /// <summary>The number under which the graphics processor knows the picture, which is sent there if needed.</summary>
    internal uint Ready()
    {
        Wake();
        if (waiting.Data != null)
        {
            Unsend();
            id = Rlgl.LoadTexture(waiting.Data, waiting.Width, waiting.Height, waiting.Format, 1);
            int levels;
            Rlgl.GenTextureMipmaps(id, waiting.Width, waiting.Height, waiting.Format, &levels);
            hasSmallerCopies = levels > 1;
            sent.Add(this);
            DropWaiting();
        }
        else if (isTarget && id == 0)
            MakeTarget();
        if (parameters != (filter, wrap))
            SetParameters();
        return id;
    }

    private void MakeTarget()
    {
        id = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(framebuffer, id,
            FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        sent.Add(this);
    }

    private void SetParameters()
    {
        if (id == 0)
            return;
        parameters = (filter, wrap);
        var scaling = filter == TextureFilter.Nearest ? Rlgl.TEXTURE_FILTER_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR;
        var border = wrap == TextureWrap.Repeat ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        var shrinking = hasSmallerCopies && filter == TextureFilter.Linear ? Rlgl.TEXTURE_FILTER_MIP_LINEAR : scaling;
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, shrinking);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIPMAP_BIAS_RATIO, SmallerCopiesLater);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, scaling);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, border);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, border);
    }

    private void Replace(Image picture)
    {
        DropWaiting();
        waiting = picture;
        resource = null;
        Interlocked.Add(ref waitingPixels, (long)picture.Width * picture.Height);
    }

    /// <summary>
    /// For a picture that its owner keeps and changes: sends some rows, or all of it when the size is new.
    /// Two bytes a pixel, brightness and alpha.
    /// </summary>
    internal void SendRows(byte[] pixels, int newWidth, int newHeight, int firstRow, int rowCount)
    {
        fixed (byte* all = pixels)
        {
            if (id == 0 || (width, height) != (newWidth, newHeight))
            {
                Unsend();
                id = Rlgl.LoadTexture(all, newWidth, newHeight, PixelFormat.UncompressedGrayAlpha, 1);
                sent.Add(this);
                (width, height) = (newWidth, newHeight);
            }
            else
                Rlgl.UpdateTexture(id, 0, firstRow, width, rowCount, PixelFormat.UncompressedGrayAlpha,
                    all + firstRow * width * 2);
        }
    }

    internal override void DestroyNow()
    {
        base.DestroyNow();
        DropWaiting();
        Unsend();
    }

    private void DropWaiting()
    {
        if (waiting.Data == null)
            return;
        Interlocked.Add(ref waitingPixels, -(long)waiting.Width * waiting.Height);
        Raylib.UnloadImage(waiting);
        waiting = default;
    }

    private void Unsend()
    {
        if (id == 0)
            return;
        if (framebuffer != 0)
            Rlgl.UnloadFramebuffer(framebuffer);
        Rlgl.UnloadTexture(id);
        Forget();
    }

    private void Forget()
    {
        id = 0;
        framebuffer = 0;
        parameters = null;
        hasSmallerCopies = false;
        sent.Remove(this);
    }

    /// <summary>
    /// When the window closes, its graphics memory goes with it. What somebody can fill again lives on;
    /// the rest is loaded anew for the next window.
    /// </summary>
    internal static void ForgetAll()
    {
        foreach (var texture in sent.ToArray())
        {
            texture.Forget();
            texture.isDestroyed = !texture.isTarget && !texture.hasOwner;
        }
        Resources.Forget();
    }
}
