using System.Globalization;
using System.Text;

namespace Hexbanner.Studio;

/// <summary>
/// The figures that fly up over the battle field, ready with contour and shade. They are nearly white, so that the game can colour
/// them. The description is the text form of BMFont.
/// </summary>
public sealed class NumberMaker : Maker
{
    const string Letters = "0123456789-+%!?,.x ";
    const int Size = 96, Contour = 9, Margin = Contour + 4, LineHeight = Size + 2 * Margin;

    public override string[] Sources => ["Fonts", "Interface/Lettering.cs", "Baking/Atlas.cs"];

    public override IEnumerable<Action> Jobs(Output output) => [() => Make(output)];

    static void Make(Output output)
    {
        var atlas = new Atlas();
        foreach (var letter in Letters) atlas.Add(WidthOf(letter) + 2 * Margin, LineHeight, canvas => Paint(canvas, letter));
        using var picture = atlas.Draw(1024, out var places);
        output.WritePicture("Fonts/Numbers.png", picture);
        output.Write("Fonts/Numbers.fnt", Encoding.ASCII.GetBytes(Describe(picture, places)));
    }

    static int WidthOf(char letter) => (int)MathF.Ceiling(Lettering.Width(letter.ToString(), Size, Face.Title));

    static void Paint(SKCanvas canvas, char letter)
    {
        const float Baseline = Margin + Size * .78f;
        Lettering.Draw(canvas, letter.ToString(), Margin, Baseline, Size, SKColors.White, Face.Title, Align.Left, Contour);
        using var shade = new SKPaint
        {
            BlendMode = SKBlendMode.SrcIn,
            Shader = SKShader.CreateLinearGradient(
                new(0, Baseline - Size * .72f), new(0, Baseline), [SKColors.White, SKColors.White, Colours.Hex("#C9A9B4")], [0, .45f, 1], SKShaderTileMode.Clamp),
        };
        canvas.SaveLayer();
        Lettering.Draw(canvas, letter.ToString(), Margin, Baseline, Size, SKColors.White, Face.Title, Align.Left);
        canvas.DrawPaint(shade);
        canvas.Restore();
    }

    static string Describe(SKBitmap picture, SKRectI[] places)
    {
        var text = new StringBuilder();
        void Line(FormattableString line) => text.Append(line.ToString(CultureInfo.InvariantCulture)).Append('\n');
        Line($"info face=\"Numbers\" size={Size} bold=0 italic=0 charset=\"\" unicode=1 stretchH=100 smooth=1 aa=1 padding=0,0,0,0 spacing=0,0 outline={Contour}");
        Line($"common lineHeight={LineHeight} base={LineHeight / 2} scaleW={picture.Width} scaleH={picture.Height} pages=1 packed=0 alphaChnl=0 redChnl=0 greenChnl=0 blueChnl=0");
        Line($"page id=0 file=\"Numbers.png\"");
        Line($"chars count={Letters.Length}");
        foreach (var (letter, place) in Letters.Zip(places))
            Line($"char id={(int)letter} x={place.Left} y={place.Top} width={place.Width} height={place.Height} xoffset={-Margin} yoffset={-LineHeight / 2} xadvance={WidthOf(letter)} page=0 chnl=15");
        return text.ToString();
    }
}
