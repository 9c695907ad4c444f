// Each view on a stack has a layer, which takes care of its camera, its touches and its animations.
// To support a new kind of view, register an IViewLayerCreator.
#pragma once
#include "IView.h"
#include "foundation/fibers/routine.h"

#include <memory>
#include <vector>

class Camera;

struct IViewCamera {
    virtual ~IViewCamera() = default;
    virtual Camera* VellumCamera() const = 0;  // null once it's destroyed
    virtual void Destroy() = 0;
};

struct IViewLayer {
    virtual ~IViewLayer() = default;
    virtual IViewCamera* GetCamera() const = 0;
    virtual Ref<IView> GetView() const = 0;

    // Whether the stack has turned on the view's touches. The view may still get none for other
    // reasons.
    virtual bool InputEnabled() const = 0;
    virtual void SetInputEnabled(bool enabled) = 0;
    virtual bool BlocksInput() const = 0;  // true: the layers below normally get no touches

    virtual void SetSortingOrder(int order) = 0;  // called when the camera is in place
    virtual Routine AnimateIn() = 0;
    virtual Routine AnimateOut() = 0;
    // Destroys what the layer has created. Only toolkit views are destroyed with it.
    virtual void Destroy() = 0;
};

// Lowest first. Shared with the routines that animate the layers.
using ViewLayers = std::vector<std::shared_ptr<IViewLayer>>;

struct IViewLayerCreator {
    virtual ~IViewLayerCreator() = default;
    virtual std::shared_ptr<IViewLayer> TryCreateFromSupportedView(IView& view) = 0;
};

struct IViewLayerFactory {
    virtual ~IViewLayerFactory() = default;
    // The creators are tried in the order in which they were registered.
    virtual void RegisterCreator(std::unique_ptr<IViewLayerCreator> creator) = 0;
    virtual std::shared_ptr<IViewLayer> CreateLayerFromView(IView& view) = 0;
};

struct IViewLayerSorter {
    virtual ~IViewLayerSorter() = default;
    virtual void Sort(const ViewLayers& layers) = 0;
};
