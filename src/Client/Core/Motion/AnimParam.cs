using OrvEngine;

namespace OrvSDK;

/// <summary>How something moves: its easing and how long it takes.</summary>
public sealed record AnimParam(Curve curve, float duration);
