namespace OrvEngine;

/// <summary>Catches touches and shows nothing.</summary>
public sealed class TouchArea : Graphic;
