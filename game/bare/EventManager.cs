namespace Touchline;

// Bare: delete this file with the landing of the real type.
public static class EventManager { public static void Trigger<T>(T e) { } }
