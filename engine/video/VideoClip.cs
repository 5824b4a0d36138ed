using SkiaSharp;

namespace Turf;

/// <summary>A film that is drawn by code: the painter gets the canvas, its size and the time in seconds.</summary>
public sealed record VideoClip(double Seconds, Action<SKCanvas, SKSize, double> Paint);
