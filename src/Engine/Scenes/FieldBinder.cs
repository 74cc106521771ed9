using System.Globalization;
using System.Reflection;

namespace Engine;

/// <summary>The fields of a class that scene files can set, and the conversion of text to their values.</summary>
sealed class FieldBinder
{
    public sealed record Field(string Name, Type Type, MemberInfo Member, Action<object, object?> Set, Func<object, object?> Get)
    {
        public readonly NameReferenceAttribute? NameReference = Member.GetCustomAttribute<NameReferenceAttribute>();
        public readonly string? RowElement = Member.GetCustomAttribute<ListElementAttribute>()?.Element;

        /// <summary>True if an empty field is an error in the scene.</summary>
        public readonly bool IsRequired = IsReference(Type) && !IsNullable(Member);

        public readonly Type? ElementType =
            Type.IsGenericType && Type.GetGenericTypeDefinition() == typeof(List<>) ? Type.GetGenericArguments()[0] : null;

        /// <summary>True if it holds one or more objects of the scene.</summary>
        public bool RefersToScene => IsReference(ElementType ?? Type);
    }

    static readonly Dictionary<Type, FieldBinder> binders = [];
    static readonly NullabilityInfoContext nullability = new();

    public readonly Dictionary<string, Field> Fields = [];

    /// <summary>Fields that hold other objects of the scene.</summary>
    public readonly List<Field> References;

    FieldBinder(Type type)
    {
        foreach (FieldInfo field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
            if (field.IsDefined(typeof(InlineAttribute)))
                AddInline(field);
            else if (!field.IsInitOnly && IsWritable(field))
                Fields[NameOf(field)] = new(NameOf(field), field.FieldType, field, field.SetValue, field.GetValue);
        foreach (PropertyInfo property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
            if (property.SetMethod is { IsPublic: true } && property.GetIndexParameters().Length == 0 && IsWritable(property))
                Fields.TryAdd(NameOf(property), new(NameOf(property), property.PropertyType, property, property.SetValue, property.GetValue));
        if (type.IsSubclassOf(typeof(Component)))
            Fields["order"] = new("order", typeof(int), typeof(Component).GetField("order")!,
                (target, value) => ((Component)target).order = (int)value!, target => ((Component)target).order);
        References = Fields.Values.Where(field => field.RefersToScene && field.Member is FieldInfo).ToList();
    }

    void AddInline(FieldInfo record)
    {
        foreach (Field field in For(record.FieldType).Fields.Values)
            Fields.TryAdd(field.Name, field with
            {
                Set = (target, value) => field.Set(record.GetValue(target)!, value),
                Get = target => field.Get(record.GetValue(target)!),
            });
    }

    public static FieldBinder For(Type type)
    {
        if (!binders.TryGetValue(type, out FieldBinder? binder))
            binders[type] = binder = new(type);
        return binder;
    }

    static bool IsWritable(MemberInfo member) =>
        member.DeclaringType != typeof(Component) && member.DeclaringType != typeof(Removable) && !member.IsDefined(typeof(NotSerializedAttribute));

    static string NameOf(MemberInfo member) => member.GetCustomAttribute<SerializedNameAttribute>()?.Name ?? member.Name;

    static bool IsReference(Type type) =>
        type == typeof(GameObject) || type == typeof(Transform) || type == typeof(Template) || type.IsSubclassOf(typeof(Component));

    static bool IsNullable(MemberInfo member) => member switch
    {
        FieldInfo field => nullability.Create(field).WriteState == NullabilityState.Nullable,
        PropertyInfo property => nullability.Create(property).WriteState == NullabilityState.Nullable,
        _ => false,
    };

    /// <summary>
    /// Converts text such as "1 2 3", "true" or "KEY" to this type. Throws a <see cref="FormatException"/> that says what is allowed.
    /// </summary>
    public static object Parse(string text, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
            return text;
        if (type == typeof(bool))
            return text switch { "true" => true, "false" => false, _ => throw Invalid("true or false") };
        if (type == typeof(int))
            return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int integer)
                ? integer : throw Invalid("a whole number");
        if (type == typeof(float))
            return Number(text);
        if (type.IsEnum)
            return Enum.TryParse(type, text, ignoreCase: true, out object? value) && !char.IsDigit(text[0])
                ? value! : throw Invalid($"one of {string.Join(", ", Enum.GetNames(type))}");
        if (type == typeof(Vector2))
            return Words().Length == 1 ? new Vector2(Number(text)) : new Vector2(Numbers(2));
        if (type == typeof(Vector3))
            return new Vector3(Numbers(3));
        if (type == typeof(Vector4))
            return Sides();
        if (type == typeof(Cell))
        {
            var numbers = new Vector2(Numbers(2));
            return new Cell((int)numbers.X, (int)numbers.Y);
        }
        if (type == typeof(Colour))
            return Colour.TryParse(text, out Colour colour) ? colour : throw Invalid("six or eight hex digits, such as E8C483");
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
        {
            var list = (System.Collections.IList)Activator.CreateInstance(type)!;
            Type elementType = type.GetGenericArguments()[0];
            bool isVector = elementType == typeof(Cell) || elementType == typeof(Vector2) || elementType == typeof(Vector3);
            foreach (string part in isVector ? text.Split([' ', '\n'], StringSplitOptions.RemoveEmptyEntries) : Words())   // "2,10 1,10 1,12"
                list.Add(Parse(part, elementType));
            return list;
        }
        throw new FormatException($"a scene file can't set a {type.Name}.");

        string[] Words() => text.Split([' ', ',', '\n'], StringSplitOptions.RemoveEmptyEntries);
        float Number(string word) =>
            float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : throw Invalid("a number");
        float[] Numbers(int count) =>
            Words() is var words && words.Length == count ? words.Select(Number).ToArray() : throw Invalid($"{count} numbers");
        Vector4 Sides() => Words().Select(Number).ToArray() switch
        {
            [var allSides] => new(allSides),
            [var horizontal, var vertical] => new(horizontal, vertical, horizontal, vertical),
            [var left, var top, var right, var bottom] => new(left, top, right, bottom),
            _ => throw Invalid("one number, two, or four for left, top, right and bottom"),
        };
        FormatException Invalid(string expected) => new($"'{text}' isn't valid: write {expected}.");
    }
}
