/*
 * Walks through the methods and constructors of an assembly and decodes their IL one instruction
 * at a time, without running them. Each string literal is recorded when it is loaded and stays
 * unclaimed until an object array or a call follows. The array gives it a number of arguments, the
 * call tells whether Localization receives it. Decoding depends on SizeOf being right, because a
 * wrong size would make the next operand look like an instruction.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Hexbanner;

/// <summary>
/// A string literal in the compiled code, the number of format arguments that follow it, if any, and whether it is passed to
/// <see cref="Localization"/>.
/// </summary>
internal readonly record struct CompiledText(string text, string method, int? arguments = null, bool isAskedFor = false);

/// <summary>
/// Reads the string literals from the IL of compiled methods. The compiler loads the key first and then creates the array of
/// arguments, so an array that follows a literal directly belongs to it.
/// </summary>
internal static class CompiledTexts
{
    /// <summary>
    /// DeclaredOnly keeps an inherited method from being read again for each derived type.
    /// </summary>
    private const BindingFlags AllOwn = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public
        | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Looks up instructions by their value, in which two-byte codes have 0xFE as the high byte.
    /// </summary>
    private static readonly Dictionary<short, OpCode> codes = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!)
        .ToDictionary(code => code.Value);

    public static IEnumerable<CompiledText> In(Assembly assembly) =>
        from type in assembly.GetTypes()
        from method in type.GetMethods(AllOwn).Concat<MethodBase>(type.GetConstructors(AllOwn))
        from text in In(method)
        select text;

    private static List<CompiledText> In(MethodBase method)
    {
        var found = new List<CompiledText>();
        // Abstract and external methods have no IL body.
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } bytes)
            return found;
        // The constant loaded by the instruction just before, or null if that was something else.
        int? number = null;
        // A choice between two keys leaves both of them before the arguments.
        var unclaimed = 0;
        for (var at = 0; at < bytes.Length;)
        {
            // 0xFE announces a second byte: FE 01 is combined to 0xFE01, which is ceq. The
            // operands of | are evaluated from left to right, so the prefix becomes the high byte.
            var code = codes[bytes[at] == 0xFE ? (short)(bytes[at++] << 8 | bytes[at++]) : bytes[at++]];
            var operand = bytes.AsSpan(at);
            at += SizeOf(code, operand);
            if (code == OpCodes.Ldstr)
            {
                found.Add(new(method.Module.ResolveString(BitConverter.ToInt32(operand)), NameOf(method)));
                unclaimed++;
            }
            else if (code == OpCodes.Newarr && number is { } count && TypeAt(method, operand) == typeof(object))
                Claim(text => text with { arguments = count });
            else if (code.FlowControl == FlowControl.Call && unclaimed > 0)
            {
                var isAskedFor = IsLocalization(method, operand);
                Claim(text => text with { isAskedFor = isAskedFor });
            }
            // Updated last, so that the checks above still see the number of the previous
            // instruction.
            number = NumberOf(code, operand);
        }
        return found;

        // Changes the last unclaimed entries of the list, oldest first, and leaves the count at 0.
        // The entries are structs, so the changed copy has to be stored back.
        void Claim(Func<CompiledText, CompiledText> change)
        {
            for (; unclaimed > 0; unclaimed--)
                found[^unclaimed] = change(found[^unclaimed]);
        }
    }

    /// <summary>
    /// Tokens inside generic code can refer to type parameters, which resolve only with the generic
    /// arguments of the type and the method.
    /// </summary>
    private static Type TypeAt(MethodBase method, ReadOnlySpan<byte> token) =>
        method.Module.ResolveType(BitConverter.ToInt32(token), TypeArguments(method), MethodArguments(method));

    private static bool IsLocalization(MethodBase method, ReadOnlySpan<byte> token) => method.Module
        .ResolveMethod(BitConverter.ToInt32(token), TypeArguments(method), MethodArguments(method))!
        .DeclaringType == typeof(Localization);

    private static Type[]? TypeArguments(MethodBase method) => method.DeclaringType?.GetGenericArguments();

    /// <summary>
    /// Constructors don't support GetGenericArguments, and IsGenericMethod is false for them.
    /// </summary>
    private static Type[]? MethodArguments(MethodBase method) =>
        method.IsGenericMethod ? method.GetGenericArguments() : null;

    /// <summary>
    /// The codes for 0 to 8 are consecutive, so ldc.i4.3 is 0x19 - 0x16 = 3. Larger numbers up to
    /// 127 are in the one-byte operand. The four-byte form gives null, so an array of such a length
    /// claims nothing.
    /// </summary>
    private static int? NumberOf(OpCode code, ReadOnlySpan<byte> operand)
    {
        if (code.Value >= OpCodes.Ldc_I4_0.Value && code.Value <= OpCodes.Ldc_I4_8.Value)
            return code.Value - OpCodes.Ldc_I4_0.Value;
        return code == OpCodes.Ldc_I4_S ? operand[0] : null;
    }

    /// <summary>
    /// A switch holds the number of its targets and four bytes for each: 3 targets take 16 bytes.
    /// The default covers tokens, long branches, int and float constants, which take four bytes.
    /// </summary>
    private static int SizeOf(OpCode code, ReadOnlySpan<byte> operand) => code.OperandType switch
    {
        OperandType.InlineNone => 0,
        OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
        OperandType.InlineVar => 2,
        OperandType.InlineI8 or OperandType.InlineR => 8,
        OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(operand),
        _ => 4,
    };

    private static string NameOf(MethodBase method) => $"{method.DeclaringType!.Name}.{method.Name}";
}
