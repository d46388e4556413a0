namespace Hexbanner;

/// <summary>A sound that buttons and animations play, by its name in the list of sounds.</summary>
public partial class QvAudioClipAlias : EngineObject
{
    public string alias = "";
}
