namespace Touchline;

// Bare: delete this file with the landing of the real type.
public abstract class SceneObjectSingleton<T> : Turf.Component where T : SceneObjectSingleton<T>;
