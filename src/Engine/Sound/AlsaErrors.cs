using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Hexbanner.Engine;

/// <summary>On Linux systems without a sound card, ALSA fills the console with useless error messages.</summary>
internal static unsafe class AlsaErrors
{
    public static void Hide()
    {
        if (NativeLibrary.TryLoad("libasound.so.2", out var library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(nint file, int line, nint function, int error, nint format) { }
}
