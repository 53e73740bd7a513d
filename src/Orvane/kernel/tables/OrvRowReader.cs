using System.Numerics;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Orvane;

/// <summary>Fills the bound fields of rows with the cells of one table.</summary>
internal sealed class OrvRowReader(RawTable cells, string table)
{
    private int row;

    /// <summary>A field whose cell can't be read is logged and keeps its value.</summary>
    public void Read<T>(int index, T target) where T : OrvData
    {
        row = index;
        Filler<T>.Fill(this, target);
    }

    // Fillers call these three. Inlined into each filler, they would take longer to compile than the tables to read.

    [MethodImpl(MethodImplOptions.NoInlining)]
    private void ReadNumber<T>(ref T field, int column, OrvParamType type, string name) where T : INumberBase<T>
    {
        try
        {
            field = type switch
            {
                SPT_INT => T.CreateChecked(cells.GetInt(row, column)),
                SPT_FLOAT => T.CreateChecked(cells.GetFloat(row, column)),
                SPT_SBYTE => T.CreateChecked(cells.GetSByte(row, column)),
                SPT_SHORT => T.CreateChecked(cells.GetShort(row, column)),
                SPT_UINT => T.CreateChecked(cells.GetUInt(row, column)),
                _ => throw new InvalidCastException(),
            };
        }
        catch (Exception failure) when (failure is FormatException or InvalidCastException or OverflowException)
        {
            LogFailure(column, type, name);
        }
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private void ReadFlag(ref bool field, int column, OrvParamType type, string name)
    {
        try
        {
            field = cells.GetBool(row, column);
        }
        catch (FormatException)
        {
            LogFailure(column, type, name);
        }
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private void ReadText(ref string field, int column, OrvParamType type, string name)
    {
        try
        {
            field = cells.GetStr(row, column);
        }
        catch (InvalidCastException)
        {
            LogFailure(column, type, name);
        }
    }

    private void LogFailure(int column, OrvParamType type, string name) => DebugUtils.LogError(
        $"解析{table}表,第{row + 1}行,第{column + 1}列,字段{name}错误,实际类型不是类型:{type}");

    /// <summary>
    /// Code made once for a type of rows: reflection for every cell would take longer than all the rest, and expression
    /// trees ten times as long to compile.
    /// </summary>
    private static class Filler<T>
    {
        public static readonly Action<OrvRowReader, T> Fill = Compile();

        private static Action<OrvRowReader, T> Compile()
        {
            var method = new DynamicMethod("Fill", null, [typeof(OrvRowReader), typeof(T)], typeof(OrvRowReader), true);
            ILGenerator code = method.GetILGenerator();
            foreach (FieldInfo field in typeof(T).GetFields())
            {
                if (field.GetCustomAttribute<OrvTaDataCfg>() is not { } binding)
                    continue;
                code.Emit(OpCodes.Ldarg_0);
                code.Emit(OpCodes.Ldarg_1);
                code.Emit(OpCodes.Ldflda, field);
                code.Emit(OpCodes.Ldc_I4, binding.ParamIndex);
                code.Emit(OpCodes.Ldc_I4, (int)binding.ParamType);
                code.Emit(OpCodes.Ldstr, field.Name);
                code.Emit(OpCodes.Call, ReaderOf(field.FieldType));
            }
            code.Emit(OpCodes.Ret);
            return method.CreateDelegate<Action<OrvRowReader, T>>();
        }

        private static MethodInfo ReaderOf(Type fieldType)
        {
            MethodInfo Method(string name) =>
                typeof(OrvRowReader).GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic)!;
            return fieldType == typeof(string) ? Method(nameof(ReadText))
                : fieldType == typeof(bool) ? Method(nameof(ReadFlag))
                : Method(nameof(ReadNumber)).MakeGenericMethod(fieldType);
        }
    }
}
