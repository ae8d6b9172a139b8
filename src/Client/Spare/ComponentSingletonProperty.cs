using OrvEngine;

namespace OrvSDK;

/// <summary>The one T of the process, for services on objects that already derive from something else.</summary>
public static class ComponentSingletonProperty<T> where T : Component, ISingleton, new()
{
    static T? mInstance;

    public static T Instance =>
        mInstance is { Alive: true } ? mInstance : mInstance = ComponentSingletonCreator.CreateComponentSingleton<T>();

    public static void Dispose()
    {
        mInstance?.Object.Destroy();
        mInstance = null;
    }
}
