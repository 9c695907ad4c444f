// The main stack of views and all that belongs to it. Other modules bring the kinds of views.
#pragma once
#include "BaseViewCamera.h"
#include "CameraDepthSorter.h"
#include "CameraStackUpdater.h"
#include "ViewFrameworkDebug.h"
#include "ViewLayerFactory.h"
#include "ViewPresentation.h"
#include "ViewStack.h"
#include "ViewVellumLayers.h"
#include "engine/canvas/navigation.h"
#include "foundation/flows/running_work.h"

class ViewFrameworkSystem {
    CameraDepthSorter sorter_{{-10000, 0, 0}, ViewVellumLayers::FirstVellumViewLayer};

public:
    ViewLayerFactory viewLayerFactory;
    IViewStackEvents viewStackEvents;
    ViewStackFactory viewStackFactory{viewLayerFactory, sorter_, viewStackEvents};
    ViewStack baseViewStack{viewLayerFactory, sorter_, viewStackEvents};

private:
    // In this order they hear of changes.
    BaseViewCameraCollection baseCameras_;
    BaseViewCameraController baseCameraController_{baseCameras_};
    CameraStackUpdater cameraStackUpdater_{baseViewStack, viewStackEvents, baseCameras_};
    const Connection selectionEnds_ =
        viewStackEvents.StackChanged.Connect([](IViewStack&) { Navigation::SelectNothing(); });

public:
    ViewFrameworkDebug viewFrameworkDebug{viewStackEvents};
    ViewPresentation viewPresentation{baseViewStack};  // ends what still moves before the rest goes

private:
    const std::shared_ptr<void> work_ = RunningWork::Add("the foremost view", [this] {
        const IView* const view = baseViewStack.ForemostView();
        return view && !AwaitsAnswer(*view);
    });
};
