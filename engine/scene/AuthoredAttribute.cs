namespace Turf;

/// <summary>Marks a property of a component that content may write and copies take over, as they do with public fields.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute;
