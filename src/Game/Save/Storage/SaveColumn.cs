using System.Reflection;
using System.Text.Json;

namespace Lampshore.Game;

/// <summary>A member of a record that is marked with <see cref="ColumnAttribute"/>. Its cells are longs or texts.</summary>
sealed class SaveColumn
{
    readonly CellForm form;
    readonly Func<object, object?> get;
    readonly Action<object, object> set;

    SaveColumn(MemberInfo member, Type type, Func<object, object?> get, Action<object, object> set)
    {
        var column = member.GetCustomAttribute<ColumnAttribute>()!; // it is marked
        Name = column.Name ?? member.Name;
        form = CellForm.Of(type, column);
        this.get = get;
        this.set = set;
    }

    public string Name { get; }

    public string SqlType => form.IsText ? "TEXT" : "INTEGER";

    /// <summary>The columns of a record: its fields in the order of their declaration, then its properties.</summary>
    public static SaveColumn[] Of(Type record)
    {
        const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        return
        [
            .. Marked(record.GetFields(Members)).Select(field => new SaveColumn(field, field.FieldType, field.GetValue, field.SetValue)),
            .. Marked(record.GetProperties(Members)).Select(own => new SaveColumn(own, own.PropertyType, own.GetValue, own.SetValue)),
        ];
    }

    public object CellOf(object record) => form.Encode(get(record));

    /// <summary>False also for a value that has no cell at all: undoing the change that brought it must not fail on it again.</summary>
    public bool Holds(object record, object? cell)
    {
        try
        {
            return CellOf(record).Equals(cell);
        }
        catch (Exception)
        {
            return false;
        }
    }

    /// <summary>Gives the record the cell's value. False, with the record as it was, for a cell in another form.</summary>
    public bool TryApply(object record, object? cell)
    {
        if (form.IsText ? cell is not string : cell is not long) return false;
        try
        {
            set(record, form.Decode(cell));
            return true;
        }
        catch (Exception fault) when (IsBadText(fault is TargetInvocationException ? fault.InnerException : fault))
        {
            return false;
        }
    }

    static bool IsBadText(Exception? fault) => fault is FormatException or OverflowException or JsonException;

    static IEnumerable<T> Marked<T>(T[] members) where T : MemberInfo =>
        members.Where(member => member.IsDefined(typeof(ColumnAttribute))).OrderBy(member => member.MetadataToken);
}
