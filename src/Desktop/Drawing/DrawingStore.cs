using System.Collections.Concurrent;
using OrvEngine;
using SkiaSharp;

namespace OrvDesktop;

/// <summary>Keeps drawings once they are read. Reading takes longer than drawing, so it is done ahead, beside the game.</summary>
sealed class DrawingStore : IDisposable
{
    // By their text, so that a drawing which an update has changed is read anew.
    readonly ConcurrentDictionary<string, SKPicture> mPictures = [];
    readonly Lock mReading = new();
    readonly ManualResetEventSlim mNobodyWaits = new(true);
    Task? mAhead;
    volatile bool mClosed;

    /// <summary>A broken drawing is seen as a bright field in its place.</summary>
    public SKPicture PictureOf(Sprite sprite)
    {
        var svg = Sprites.Source(sprite);
        mNobodyWaits.Reset();
        try
        {
            return Read(sprite.Name, svg);
        }
        catch (FormatException problem)
        {
            Log.Error(problem.Message);
            using var recorder = new SKPictureRecorder();
            recorder.BeginRecording(new(0, 0, sprite.Size.X, sprite.Size.Y)).Clear(new SKColor(0xFFE020B0));
            return mPictures[svg] = recorder.EndRecording();
        }
        finally
        {
            mNobodyWaits.Set();
        }
    }

    /// <summary>Begins to read all drawings, unless it has begun already.</summary>
    public void ReadAhead() => mAhead ??= Begin([.. Sprites.Sources()]);

    public void Dispose()
    {
        mClosed = true;
        mAhead?.Wait();
        mNobodyWaits.Dispose();
        foreach (var picture in mPictures.Values) picture.Dispose();
    }

    Task Begin(List<string> sources) => Task.Factory.StartNew(() => ReadAll(sources), TaskCreationOptions.LongRunning);

    void ReadAll(List<string> sources)
    {
        foreach (var svg in sources.TakeWhile(_ => !mClosed))
        {
            try
            {
                Read("", svg);
            }
            catch (FormatException)
            {
                // It is reported, by name, when somebody wants to see it.
            }
            mNobodyWaits.Wait();
        }
    }

    SKPicture Read(string name, string svg)
    {
        if (mPictures.TryGetValue(svg, out var known)) return known;
        lock (mReading) return mPictures.GetOrAdd(svg, _ => Drawings.Read(name, svg));
    }
}
