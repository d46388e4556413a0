/*
 * Builds a scene from code alone: a camera, a backdrop, two facing columns of fighters, a title
 * and music. Each fighter is an object with a renderer, a controller and a SampleFighter, whose
 * coroutine alternates between an idle and an attack clip. The object's name links the two
 * classes, because SampleFighter builds the path of its clips from it.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A skirmish to look at until the battle opens first.</summary>
internal static class SampleScene
{
    /// <summary>
    /// Both arrays are read with the same row index, and the loop runs to the length of this one,
    /// so the other needs at least as many names.
    /// </summary>
    private static readonly string[] left = ["Footman", "Archer", "Healer", "Unicorn"];
    private static readonly string[] right = ["Orc", "Skeleton", "Bear", "DragonRed"];

    [Scene("Sample")]
    [Example("sample")]
    public static void Build()
    {
        new GameObject("camera").AddComponent<Camera>().background = Color.black;
        AddBackdrop("Backdrops/meadow");
        for (var row = 0; row < left.Length; row++)
        {
            // Odd rows stand 90 further out: the rows get x 170, 260, 170, 260 and y 70, -20,
            // -110, -200. The y value is also used as z, so the depth follows the height on the
            // screen.
            var (x, y) = (170 + row % 2 * 90, 70 - row * 90);
            AddFighter(left[row], new Vector3(-x, y, y), 1);
            AddFighter(right[row], new Vector3(x, y, y), -1);
        }
        AddTitle();
        QvSoundManager.current.PlayMusic("Music/Theme1", loop: true);
    }

    private static void AddBackdrop(string path)
    {
        var (width, height) = (683, 384);
        // A rectangle of 1366 by 768 around the origin, made of two triangles that share the
        // diagonal from corner 0 to corner 2.
        var mesh = new Mesh
        {
            vertices = [new(-width, -height, 0), new(-width, height, 0), new(width, height, 0), new(width, -height, 0)],
            uv = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
        };
        mesh.SetTriangles([0, 1, 2, 0, 2, 3]);
        mesh.Apply();
        var backdrop = new GameObject("backdrop").AddComponent<MeshRenderer>();
        backdrop.transform.localPosition = new Vector3(0, 0, 1000);
        backdrop.mesh = mesh;
        backdrop.sharedMaterial = new Material(Shader.sprite) { mainTexture = Resources.Load<Texture>(path) };
    }

    private static void AddFighter(string name, Vector3 place, float facing)
    {
        var figure = new GameObject(name);
        figure.transform.localPosition = place;
        // A facing of -1 mirrors the figure by a negative x scale, so both sides can use the same
        // kind of artwork.
        figure.transform.localScale = new Vector3(facing * 0.62f, 0.62f, 1);
        figure.AddComponent<ClipRenderer>();
        figure.AddComponent<ClipController>();
        figure.AddComponent<SampleFighter>();
    }

    private static void AddTitle()
    {
        var title = new GameObject("title").AddComponent<TextMesh>();
        title.transform.localPosition = new Vector3(0, 300, -10);
        title.text = App.Name;
        title.font = Resources.Load<Font>("Fonts/Title");
        title.fontSize = 84;
        title.outline = 0.1f;
        title.outlineColor = Color.Hex("#3A1F4A");
        title.anchor = TextAnchor.MiddleCenter;
        title.color = Color.Hex("#FFE9B0");
        // The title grows from 0.6 to 1.06 of its size in 0.35 seconds and settles at 1 after half
        // a second.
        title.gameObject.AddComponent<Timeline>(timeline => timeline.playAutomatically = true)
            .Move(value => title.transform.localScale = new Vector3(value, value, 1), (0, 0.6f), (0.35f, 1.06f), (0.5f, 1))
            .Play();
    }
}

/// <summary>Breathes, and now and then strikes.</summary>
internal sealed class SampleFighter : Component
{
    private ClipController controller;

    protected override void WhenStarted()
    {
        // Requires a ClipController on the same object; AddFighter adds it before this component.
        controller = GetComponent<ClipController>()!;
        StartCoroutine(Fight());
    }

    private IEnumerator Fight()
    {
        while (true)
        {
            Play("e_unit_idle", ClipLoopMode.Loop);
            // The idle clip loops and has no end to wait for, so a random time from 1 to 6 seconds
            // ends it. This also keeps the fighters from striking in step. The attack plays once
            // and is polled each frame until it stops.
            yield return new WaitSeconds(1 + GlobalRandom.Range(0f, 5f));
            Play("e_unit_attack", ClipLoopMode.Once);
            while (controller.isPlaying)
                yield return null;
        }
    }

    private void Play(string clip, ClipLoopMode loopMode)
    {
        // The asset and the loop mode are set before Play, so that the clip starts with both.
        controller.clip!.asset = ClipAsset.Load($"Figures/{name}/{clip}");
        controller.loopMode = loopMode;
        controller.Play(true);
    }
}
