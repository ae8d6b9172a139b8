namespace OrvEngine;

/// <summary>Draws what the scenes hold. It reads objects and never writes them.</summary>
public interface IRenderer
{
    /// <summary>Draws the frame into the window.</summary>
    void Draw();

    /// <summary>Saves the last picture as a PNG file.</summary>
    void SavePicture(string path);
}
