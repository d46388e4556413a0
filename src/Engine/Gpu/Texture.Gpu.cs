using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>The GPU part of a texture.</summary>
public sealed unsafe partial class Texture
{
    private static readonly HashSet<Texture> uploaded = [];

    private static long pendingPixels;

    private Image waiting;
    private uint id;
    private (TextureFilter, TextureWrap)? parameters;
    private bool hasSmallerCopies;

    /// <summary>
    /// The mipmap bias in hundredths of a level: slightly minified textures stay sharp, and mipmaps are only used from about half
    /// the size on, where they prevent flickering.
    /// </summary>
    private const int SmallerCopiesLater = -50;

    /// <summary>An image that was read in the background but never used isn't destroyed explicitly.</summary>
    ~Texture() => FreePendingPixels();

    /// <summary>The pixels of all textures in GPU memory or waiting to be uploaded, without mipmaps.</summary>
    public static long pixelsInMemory => pendingPixels + uploaded.Sum(texture => (long)texture.width * texture.height);

    internal bool isTarget { get; private init; }

    /// <summary>The owner keeps the pixels and uploads them with <see cref="UploadRows"/>.</summary>
    internal bool hasOwner { get; init; }

    internal bool isUploaded => id != 0;

    internal uint framebuffer { get; private set; }

    /// <summary>The OpenGL id of the texture, which is uploaded if necessary.</summary>
    internal uint Ready()
    {
        ReloadIfReleased();
        if (waiting.Data != null)
        {
            ReleaseGpuTexture();
            id = Rlgl.LoadTexture(waiting.Data, waiting.Width, waiting.Height, waiting.Format, 1);
            int levels;
            Rlgl.GenTextureMipmaps(id, waiting.Width, waiting.Height, waiting.Format, &levels);
            hasSmallerCopies = levels > 1;
            uploaded.Add(this);
            FreePendingPixels();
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
        uploaded.Add(this);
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
        FreePendingPixels();
        waiting = picture;
        resource = null;
        Interlocked.Add(ref pendingPixels, (long)picture.Width * picture.Height);
    }

    /// <summary>
    /// For a texture whose owner keeps and changes the pixels: uploads some rows, or all of them after a change of size. Two
    /// bytes per pixel, brightness and alpha.
    /// </summary>
    internal void UploadRows(byte[] pixels, int newWidth, int newHeight, int firstRow, int rowCount)
    {
        fixed (byte* all = pixels)
        {
            if (id == 0 || (width, height) != (newWidth, newHeight))
            {
                ReleaseGpuTexture();
                id = Rlgl.LoadTexture(all, newWidth, newHeight, PixelFormat.UncompressedGrayAlpha, 1);
                uploaded.Add(this);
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
        FreePendingPixels();
        ReleaseGpuTexture();
    }

    private void FreePendingPixels()
    {
        if (waiting.Data == null)
            return;
        Interlocked.Add(ref pendingPixels, -(long)waiting.Width * waiting.Height);
        Raylib.UnloadImage(waiting);
        waiting = default;
    }

    private void ReleaseGpuTexture()
    {
        if (id == 0)
            return;
        if (framebuffer != 0)
            Rlgl.UnloadFramebuffer(framebuffer);
        Rlgl.UnloadTexture(id);
        ClearGpuState();
    }

    private void ClearGpuState()
    {
        id = 0;
        framebuffer = 0;
        parameters = null;
        hasSmallerCopies = false;
        uploaded.Remove(this);
    }

    /// <summary>
    /// Closing the window destroys all GPU memory. Textures with an owner are filled again; all others are loaded again for the
    /// next window.
    /// </summary>
    internal static void ReleaseAllGpuTextures()
    {
        foreach (var texture in uploaded.ToArray())
        {
            texture.ClearGpuState();
            texture.isDestroyed = !texture.isTarget && !texture.hasOwner;
        }
        Resources.ClearCache();
    }
}
