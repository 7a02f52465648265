using System.Buffers.Binary;
using System.Reflection.Emit;

namespace Tundrelle.Play.Checks.Code;

/// <summary>One instruction of a compiled method.</summary>
/// <param name="Offset">Its byte offset in the method body.</param>
/// <param name="Code">The opcode.</param>
/// <param name="Operand">A token or a whole number; for a jump its target offset.</param>
/// <param name="Targets">The jump targets of a switch.</param>
internal readonly record struct Instruction(int Offset, OpCode Code, int Operand, int[] Targets)
{
    private static readonly Dictionary<short, OpCode> s_codes = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    public bool EndsPath => Code.FlowControl is FlowControl.Branch or FlowControl.Return or FlowControl.Throw;

    /// <summary>The number of the variable that it stores to; null if it does something else.</summary>
    public int? Stores => VariableAfter("stloc");

    /// <summary>The number of the variable that it reads.</summary>
    public int? Loads => VariableAfter("ldloc");

    public static IEnumerable<Instruction> Read(byte[] body)
    {
        for (int at = 0; at < body.Length;)
        {
            int start = at;
            short value = body[at++];
            if (value == 0xFE)
                value = (short)(0xFE00 | body[at++]);
            var code = s_codes[value];
            int size = SizeOf(code.OperandType);
            int operand = size switch
            {
                1 => (sbyte)body[at],
                2 => BinaryPrimitives.ReadInt16LittleEndian(body.AsSpan(at)),
                4 => BinaryPrimitives.ReadInt32LittleEndian(body.AsSpan(at)),
                _ => 0,
            };
            at += size;
            int[] targets = [];
            if (code.OperandType == OperandType.InlineSwitch)
            {
                int end = at + 4 * operand;
                targets = [.. Enumerable.Range(0, operand).Select(i => end + BinaryPrimitives.ReadInt32LittleEndian(body.AsSpan(at + 4 * i)))];
                at = end;
            }
            else if (code.OperandType is OperandType.InlineBrTarget or OperandType.ShortInlineBrTarget)
            {
                operand += at;
                targets = [operand];
            }
            yield return new Instruction(start, code, operand, targets);
        }
    }

    /// <summary>The first four variables have instructions of their own, such as "ldloc.3".</summary>
    private int? VariableAfter(string name)
        => Code.Name!.Split('.') is not [var start, .. var form] || start != name ? null : form is [[>= '0' and <= '3' and var digit]] ? digit - '0' : Operand;

    private static int SizeOf(OperandType type) => type switch
    {
        OperandType.InlineNone => 0,
        OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
        OperandType.InlineVar => 2,
        OperandType.InlineI8 or OperandType.InlineR => 8,
        _ => 4,
    };
}
