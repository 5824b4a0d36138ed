using System.Reflection;

namespace Turf;

/// <summary>A public operation that content calls by its name: a method, or the writing of a field or property.</summary>
sealed class Operation
{
    static readonly Dictionary<(Type, string, bool, Type?), Operation?> Known = [];

    readonly Action<object, object?> _run;

    Operation(Type? parameter, Action<object, object?> run) => (Parameter, _run) = (parameter, run);

    /// <summary>What it must be given, or null.</summary>
    public Type? Parameter { get; }

    /// <summary>With an argument, one that takes a <paramref name="value"/> (any type when null, a text first).</summary>
    public static Operation? Find(Type type, string name, bool withArgument, Type? value = null)
    {
        lock (Known)
        {
            var key = (type, name, withArgument, value);
            return Known.TryGetValue(key, out var known) ? known : Known[key] = Search(type, name, withArgument, value);
        }
    }

    /// <summary>A text is read as whatever the operation takes.</summary>
    public void Call(object target, object? argument)
    {
        if (argument is string text && Parameter is { } taken && taken != typeof(string)) argument = ContentReader.ReadSimple(taken, text);
        _run(target, argument);
    }

    static Operation? Search(Type type, string name, bool withArgument, Type? value)
    {
        int given = withArgument ? 1 : 0;
        var method = type.GetMethods(BindingFlags.Instance | BindingFlags.Public)
            .Where(method => method.Name == name && !method.IsGenericMethod && Takes(method.GetParameters()))
            .OrderBy(method => withArgument && method.GetParameters()[0].ParameterType != (value ?? typeof(string)))
            .ThenBy(method => method.GetParameters().Length).FirstOrDefault();
        if (method != null) return new(withArgument ? method.GetParameters()[0].ParameterType : null, Caller(method, given));
        if (!withArgument) return null;

        if (type.GetProperty(name) is { SetMethod.IsPublic: true } property && Fits(property.PropertyType))
            return new(property.PropertyType, (target, argument) => property.SetValue(target, argument, BindingFlags.DoNotWrapExceptions, null, null, null));
        if (type.GetField(name) is { IsInitOnly: false } field && Fits(field.FieldType)) return new(field.FieldType, field.SetValue);
        return null;

        bool Takes(ParameterInfo[] parameters) =>
            parameters.Length >= given && (given == 0 || Fits(parameters[0].ParameterType)) && parameters.Skip(given).All(parameter => parameter.HasDefaultValue);

        bool Fits(Type taken) => value == null || taken.IsAssignableFrom(value);
    }

    static Action<object, object?> Caller(MethodInfo method, int given)
    {
        var invoker = MethodInvoker.Create(method);
        object?[] defaults = [.. method.GetParameters().Select(parameter => parameter.HasDefaultValue ? parameter.DefaultValue : null)];
        return (target, argument) =>
        {
            object? result;
            if (defaults.Length == 0) result = invoker.Invoke(target);
            else if (defaults.Length == given) result = invoker.Invoke(target, argument);
            else
            {
                object?[] arguments = [.. defaults];
                if (given > 0) arguments[0] = argument;
                result = invoker.Invoke(target, arguments.AsSpan());
            }
            if (result is Task task) Log.Watch(task, $"{target}.{method.Name}");
        };
    }
}
