/*
 * Polls two keys and one touch in each frame and logs counts of resources. TakeTouch picks a touch
 * that has just begun on the ground layer, and WatchTouch follows it in later frames until it has
 * rested long enough or is no longer stationary. Only after that can another touch be taken.
 */
namespace Hexbanner;

/// <summary>
/// For developers: logs the loaded resources when B is pressed or a finger rests on an empty area for two seconds, and the paths
/// of all textures when N is pressed.
/// </summary>
public sealed class ResourcesDebugger : GlobalSingletonBehaviour<ResourcesDebugger>
{
    private const float SecondsToHold = 2;

    /// <summary>
    /// Retained from TakeTouch until WatchTouch releases it; null means that no touch is being
    /// watched.
    /// </summary>
    private QvTouchInfo? touch;
    private float left;

    protected override void EachFrame()
    {
        if (touch is null)
            TakeTouch();
        else
            WatchTouch();
        if (Input.IsReleased(KeyCode.B))
            LogStatistics();
        if (Input.IsReleased(KeyCode.N))
            QvTextureManager.current.DumpTextures();
    }

    private void TakeTouch()
    {
        foreach (var began in QvInputManager.current.groundLayer.Touches)
            if (touch is null && began.State == QvTouchState.Began)
            {
                touch = began.Retain();
                left = SecondsToHold;
            }
    }

    private void WatchTouch()
    {
        // Any state other than Stationary ends the watch without logging, even if the time has run
        // out.
        var isHeld = touch!.State == QvTouchState.Stationary;
        left -= Time.delta;
        if (isHeld && left > 0)
            return;
        if (isHeld)
            LogStatistics();
        touch.Release();
        touch = null;
    }

    private static void LogStatistics()
    {
        var shown = FindObjectsOfType<MeshRenderer>(includeInactive: true);
        // OfType drops nulls and Distinct counts shared objects once: three renderers with the
        // same material add 1.
        var materials = shown.SelectMany(renderer => renderer.sharedMaterials).OfType<Material>().Distinct().Count();
        var meshes = shown.Select(renderer => renderer.mesh).OfType<Mesh>().Distinct().Count();
        Log.Info($"""
            ------------
            textures - {QvTextureManager.current.loadedTextures}
            materials - {QvMaterial.loadedMaterials}
            meshes - {QvQuadMesh.loadedMeshes}
            sprite meshes - {QvSpriteMesh.loadedMeshes}
            sounds - {QvSoundManager.current.loadedClips}
            materials in the scene - {materials}
            meshes in the scene - {meshes}
            ------------
            """);
    }
}
