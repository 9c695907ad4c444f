// The main view stack and everything that belongs to it. Other modules register the kinds of views.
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
    // The members that listen to StackChanged are notified in this order.
    BaseViewCameraCollection baseCameras_;
    BaseViewCameraController baseCameraController_{baseCameras_};
    CameraStackUpdater cameraStackUpdater_{baseViewStack, viewStackEvents, baseCameras_};
    const Connection selectionEnds_ =
        viewStackEvents.StackChanged.Connect([](IViewStack&) { Navigation::ClearSelection(); });

public:
    ViewFrameworkDebug viewFrameworkDebug{viewStackEvents};
    // Declared after the parts above, because it ends running animations when it's destroyed.
    ViewPresentation viewPresentation{baseViewStack};

private:
    const std::shared_ptr<void> work_ = RunningWork::Add("the foremost view", [this] {
        const IView* const view = baseViewStack.ForemostView();
        return view && !AwaitsAnswer(*view);
    });
};
