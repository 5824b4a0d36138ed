/*
 * Check compares each text of a row with the Length of its ColumnAttribute and throws at the first
 * that is longer. Columns<T> collects the limited properties by reflection once per row type, at
 * its first use, and keeps delegates to read them quickly.
 */
using System.Reflection;
using LinqToDB.Mapping;

namespace Touchline;

/// <summary>Refuses texts that are longer than their column, alike on every database.</summary>
static class Widths
{
    /// <summary>
    /// Null passes, and so does a text of exactly the full length: with a Length of 45, 45
    /// characters fit and 46 throw. Columns without a Length aren't checked.
    /// </summary>
    public static void Check<T>(T row) where T : class
    {
        foreach (var (column, read, length) in Columns<T>.Limited)
            if (read(row) is { } text && text.Length > length)
                throw new ArgumentException($"{column} holds {length} characters, not {text.Length}");
    }

    static class Columns<T>
    {
        public static readonly (string, Func<T, string?>, int)[] Limited =
        [
            .. from property in typeof(T).GetProperties()
               where property.PropertyType == typeof(string)
               let column = property.GetCustomAttribute<ColumnAttribute>()
               where column is { Length: > 0 }
               select (property.Name, property.GetMethod!.CreateDelegate<Func<T, string?>>(), column!.Length)
        ];
    }
}
