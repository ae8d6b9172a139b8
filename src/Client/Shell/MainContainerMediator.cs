/*
 * Passes messages on to the container's loading cover and to CameraManager, so that senders need
 * to know neither.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Lets anybody cover and uncover the screen, and put cameras over the world.</summary>
public sealed class MainContainerMediator(MainContainer container) : Mediator
{
    public override string MediatorName => "MainContainer";

    public override void OnRegister()
    {
        // A null flag counts as false.
        On<bool?>(ApplicationFacade.SHOW_SCREEN_LOADING, flag => container.ShowScreenLoading(flag is true));
        On(ApplicationFacade.HIDE_SCREEN_LOADING, container.HideScreenLoading);
        On<Camera>(ApplicationFacade.ADD_TO_CAMERASTACK, CameraManager.AddToCameraStack);
        On<object?>(ApplicationFacade.REMOVE_FROM_CAMERASTACK, body =>
        {
            // The body may be null or something other than a camera; such a message is ignored.
            if (body is Camera camera) CameraManager.RemoveFromCameraStack(camera);
        });
        On<CameraClearFlags>(ApplicationFacade.SET_BASE_CAMERA_BACKGROUNTYPE, CameraManager.SetCameraClearFlag);
    }
}
