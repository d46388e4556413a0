/*
 * Plays a comic from start to end without outside control. WhenStarted runs Tell, which takes the
 * pages from the subclass, waits for SwitchFrame to show each picture, speaks its texts in a new
 * chat and closes that chat before the next page. After the last page it loads nextScene.
 * Subclasses are built with Make, which adds the camera and the chat but leaves nextScene to the
 * given action.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A comic: full-screen pictures with texts below them. Another scene is loaded at the end.</summary>
public abstract class ComicsScreen : GameScreen
{
    /// <summary>
    /// The camera stands at -100 and a greater depth is farther away, so the chat at 50 lies in
    /// front of the pictures at 100.
    /// </summary>
    private const float FrameDepth = 100, ChatDepth = 50;

    public ChatBase chatPrototype;
    public string nextScene;

    private ScreenPicture? _currentFrame;

    protected static T Make<T>(Action<T> set) where T : ComicsScreen, new()
    {
        var root = new GameObject(typeof(T).Name);
        Kit.Group(root.transform, "Camera", z: -100).gameObject.AddComponent<Camera>(it =>
        {
            it.isMain = true;
            it.background = Color.black;
        });
        return root.AddComponent<T>(it =>
        {
            it.chatPrototype = Templates.Load<ChatComics>("Ui/ChatComics")!;
            set(it);
        });
    }

    protected override void WhenStarted() => StartCoroutine(Tell());

    protected override void DoDestroy()
    {
        base.DoDestroy();
        QvTextureManager.current.IncrementBatch();
    }

    /// <summary>The pictures in their order, each with the keys of its texts.</summary>
    protected abstract IEnumerable<(string picture, string[] texts)> GetPages();

    private IEnumerator Tell()
    {
        var overlay = Loader.FinishLoading();
        foreach (var (picture, texts) in GetPages())
        {
            yield return SwitchFrame(picture);
            // Hidden only after SwitchFrame, so the loading overlay covers the scene until the
            // first picture is ready.
            if (overlay != null)
                yield return overlay.Hide();
            var chat = OpenChat();
            foreach (var text in texts)
                yield return chat.SpeakEmpty(Localization.GetMessage(text), 0);
            yield return chat.Close();
        }
        Loader.LoadLevel(nextScene);
    }

    private ChatBase OpenChat() => Instantiate(chatPrototype, new Vector3(0, 0, ChatDepth));

    private Routine SwitchFrame(string picture) => StartCoroutine(DoSwitchFrame(picture));

    /// <summary>Shows the first picture at once, and cross-fades to each later one.</summary>
    private IEnumerator DoSwitchFrame(string picture)
    {
        var frame = ScreenPicture.Add(transform, picture, FrameDepth);
        frame.startOpacity = 0;
        yield return null;
        while (QvTextureManager.current.isLoading)
            yield return null;
        if (_currentFrame != null)
        {
            // Moves the old picture from 100 to 110, behind the new one, which then fades in over
            // it in about a second.
            _currentFrame.transform.localPosition += new Vector3(0, 0, 10);
            for (; frame.opacity < 1; frame.opacity += Time.delta)
                yield return null;
            Destroy(_currentFrame.gameObject);
        }
        // Shows the first picture, which skips the fade, and cuts off what the last step of a fade
        // added beyond 1.
        frame.opacity = 1;
        _currentFrame = frame;
    }
}
