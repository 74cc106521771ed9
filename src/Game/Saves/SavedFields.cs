using System.Collections;
using System.Reflection;

namespace Pell2;

/// <summary>
/// Marks a field that is saved under its own name, in the first record that has such a field: world, game, or shared by all profiles.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SavedAttribute : Attribute;

/// <summary>Copies fields between objects by name.</summary>
static class SavedFields
{
    /// <summary>Copies all fields that both types have.</summary>
    /// <param name="copyLists">Copy collections instead of sharing them.</param>
    public static T CopyTo<T>(this object from, T to, bool copyLists = false) where T : notnull
    {
        foreach (var (source, target) in GetCommonFields(from.GetType(), to.GetType()))
        {
            object? value = source.GetValue(from);
            target.SetValue(to, copyLists && value is IEnumerable and not string ? Activator.CreateInstance(target.FieldType, value) : value);
        }
        return to;
    }

    /// <summary>Writes fields marked with <see cref="SavedAttribute"/> to the first record that has a field of the same name.</summary>
    public static void WriteTo(this object owner, params object[] records)
    {
        foreach (var (field, record, target) in GetSavedFields(owner, records))
            target.SetValue(record, field.GetValue(owner));
    }

    public static void ReadFrom(this object owner, params object[] records)
    {
        foreach (var (field, record, target) in GetSavedFields(owner, records))
            field.SetValue(owner, target.GetValue(record));
    }

    static IEnumerable<(FieldInfo field, object record, FieldInfo target)> GetSavedFields(object owner, object[] records) =>
        from field in owner.GetType().GetFields()
        where field.IsDefined(typeof(SavedAttribute))
        let record = records.FirstOrDefault(record => record.GetType().GetField(field.Name) != null)
            ?? throw new InvalidOperationException(
                $"'{field.Name}' is marked [Saved], but no save record has a field of this name. Add it to one of them.")
        select (field, record, record.GetType().GetField(field.Name)!);

    static IEnumerable<(FieldInfo, FieldInfo)> GetCommonFields(Type first, Type second) =>
        from field in first.GetFields() where second.GetField(field.Name) != null select (field, second.GetField(field.Name)!);
}
