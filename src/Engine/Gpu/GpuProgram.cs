using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>A vertex shader and a fragment shader.</summary>
internal sealed unsafe class GpuProgram : IDisposable
{
    private const string Corners = """
        #version 330
        layout(location = 0) in vec2 place;
        layout(location = 1) in vec2 texturePlace;
        layout(location = 2) in vec4 color;
        uniform vec4 view;
        uniform vec2 stack;
        out vec2 at;
        out vec4 ink;
        void main()
        {
            gl_Position = vec4(place * view.xy + view.zw, stack.x + float(gl_VertexID) * stack.y, 1.0);
            at = texturePlace;
            ink = color;
        }
        """;

    /// <summary>
    /// A stretched nine-slice sprite may be minified in one direction only. The mipmap that fits this direction would blur the
    /// other one, so the direction that is minified less selects the mipmap.
    /// </summary>
    public const string Plain = """
        #version 330
        in vec2 at;
        in vec4 ink;
        uniform sampler2D picture;
        out vec4 result;
        void main()
        {
            vec2 size = vec2(textureSize(picture, 0));
            vec2 sideways = dFdx(at) * size;
            vec2 upwards = dFdy(at) * size;
            float ratio = (dot(sideways, sideways) + 1e-9) / (dot(upwards, upwards) + 1e-9);
            result = texture(picture, at, -0.5 * abs(log2(ratio))) * ink;
        }
        """;

    /// <summary>
    /// For overlapping quads that are blended as one: each masks the later ones, except at its soft edge, where the background
    /// would be visible otherwise.
    /// </summary>
    public const string FadeGroup = """
        #version 330
        in vec2 at;
        in vec4 ink;
        uniform sampler2D picture;
        uniform float farthest;
        out vec4 result;
        void main()
        {
            vec4 color = texture(picture, at);
            if (color.a == 0.0)
                discard;
            result = color * ink;
            gl_FragDepth = color.a < 0.9 ? farthest : gl_FragCoord.z;
        }
        """;

    /// <summary>For images with their alpha in a second texture, which couldn't be premultiplied.</summary>
    public const string Split = """
        #version 330
        in vec2 at;
        in vec4 ink;
        uniform sampler2D picture;
        uniform sampler2D alpha;
        out vec4 result;
        void main()
        {
            float a = texture(alpha, at).r;
            result = vec4(texture(picture, at).rgb * a, a) * ink;
        }
        """;

    private readonly Raylib_cs.Shader shader;
    private readonly Dictionary<string, int> places = [];

    /// <param name="corners">Another program for the corners than that of all triangles.</param>
    public GpuProgram(string pixels, string corners = Corners)
    {
        shader = Raylib.LoadShaderFromMemory(corners, pixels);
        Use();
        Set("picture", 0);
        Set("alpha", 1);
    }

    public void Use() => Rlgl.EnableShader(shader.Id);

    public void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4);
    public void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);
    public void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);
    private void Set(string name, int value) => Set(name, &value, ShaderUniformDataType.Int);

    private void Set(string name, void* value, ShaderUniformDataType type)
    {
        if (PlaceOf(name) is var place and >= 0)
            Rlgl.SetUniform(place, value, (int)type, 1);
    }

    /// <summary>Negative when the program has no such uniform.</summary>
    private int PlaceOf(string name)
    {
        if (!places.TryGetValue(name, out var place))
            places[name] = place = Raylib.GetShaderLocation(shader, name);
        return place;
    }

    public void Dispose() => Raylib.UnloadShader(shader);
}
