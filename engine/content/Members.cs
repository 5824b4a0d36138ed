using System.Collections;
using System.Reflection;

namespace Turf;

/// <summary>What content may write in a class: public fields, marked properties, and events to wire.</summary>
sealed class Members
{
    static readonly Dictionary<Type, Members> Known = [];
    static readonly NullabilityInfoContext Nullability = new();

    readonly Dictionary<string, Member> _byName = [];
    readonly Dictionary<string, Member> _byLooseName = new(StringComparer.OrdinalIgnoreCase);

    public IReadOnlyList<Member> Values { get; }
    public IReadOnlyList<Member> Events { get; }

    Members(Type type)
    {
        var found = new List<Member>();
        bool isComponent = typeof(Component).IsAssignableFrom(type);
        for (var at = type; at != null && at != typeof(object); at = at.BaseType)
        {
            const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
            foreach (var field in at.GetFields(own)) Add(new(field.Name, field.FieldType, field, field.IsInitOnly));
            foreach (var property in at.GetProperties(own))
            {
                if (property.GetMethod is not { IsPublic: true } || property.GetIndexParameters().Length > 0) continue;
                bool isEvent = typeof(SceneEventBase).IsAssignableFrom(property.PropertyType), canBeSet = property.SetMethod is { IsPublic: true };
                bool isOpen = (canBeSet || typeof(IList).IsAssignableFrom(property.PropertyType)) && (!isComponent || property.IsDefined(typeof(AuthoredAttribute)));
                if (isEvent || isOpen) Add(new(property.Name, property.PropertyType, property, !canBeSet));
            }
        }
        found.Reverse(); // base classes first
        Events = [.. found.Where(member => typeof(SceneEventBase).IsAssignableFrom(member.Type))];
        Values = [.. found.Except(Events).Where(member => !typeof(Delegate).IsAssignableFrom(member.Type))];

        void Add(Member member)
        {
            if (!_byName.TryAdd(member.Name, member)) return; // a nearer class hides it
            _byLooseName.TryAdd(member.Name, member);
            found.Add(member);
        }
    }

    public static Members Of(Type type)
    {
        lock (Known)
            return Known.TryGetValue(type, out var known) ? known : Known[type] = new(type);
    }

    /// <summary>By exact name, else with letter case ignored.</summary>
    public Member? Find(string name) => _byName.TryGetValue(name, out var found) || _byLooseName.TryGetValue(name, out found) ? found : null;

    public sealed class Member(string name, Type type, MemberInfo info, bool isReadOnly)
    {
        readonly FieldInfo? _field = info as FieldInfo;
        readonly PropertyInfo? _property = info as PropertyInfo;
        bool? _mustBeSet;

        public string Name => name;
        public Type Type => type;

        /// <summary>Only its content can change: a list, or an event.</summary>
        public bool IsReadOnly => isReadOnly;

        public bool CanBeRead => !isReadOnly || typeof(IList).IsAssignableFrom(type);

        /// <summary>A field whose type says that it is never missing.</summary>
        public bool MustBeSet => _mustBeSet ??= _field != null && !type.IsValueType && !isReadOnly && IsNotNull(_field);

        public object? Get(object from) => _field != null ? _field.GetValue(from) : _property!.GetValue(from);

        public void Set(object to, object? value)
        {
            if (_field != null) _field.SetValue(to, value);
            else _property!.SetValue(to, value, BindingFlags.DoNotWrapExceptions, null, null, null);
        }

        static bool IsNotNull(FieldInfo field)
        {
            lock (Nullability) return Nullability.Create(field).WriteState == NullabilityState.NotNull;
        }
    }
}
