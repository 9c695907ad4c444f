// Behind each view on a stack stands a layer: its camera, its touches, its animations. New kinds of
// views bring a creator.
#pragma once
#include "IView.h"
#include "foundation/fibers/routine.h"

#include <memory>
#include <vector>

class Camera;

struct IViewCamera {
    virtual ~IViewCamera() = default;
    virtual Camera* VellumCamera() const = 0;  // none once it is gone
    virtual void Destroy() = 0;
};

struct IViewLayer {
    virtual ~IViewLayer() = default;
    virtual IViewCamera* GetCamera() const = 0;
    virtual Ref<IView> GetView() const = 0;

    virtual bool InputEnabled() const = 0;  // what the stack wants; its kind may have more to say
    virtual void SetInputEnabled(bool enabled) = 0;
    virtual bool BlocksInput() const = 0;  // of all layers below

    virtual void SetSortingOrder(int order) = 0;  // its camera has been placed
    virtual Routine AnimateIn() = 0;
    virtual Routine AnimateOut() = 0;
    virtual void Destroy() = 0;  // what it has made; the view stays
};

// From below. A stack shares its layers with the routines that animate them.
using ViewLayers = std::vector<std::shared_ptr<IViewLayer>>;

struct IViewLayerCreator {
    virtual ~IViewLayerCreator() = default;
    virtual std::shared_ptr<IViewLayer> TryCreateFromSupportedView(IView& view) = 0;
};

struct IViewLayerFactory {
    virtual ~IViewLayerFactory() = default;
    // They are asked in this order.
    virtual void RegisterCreator(std::unique_ptr<IViewLayerCreator> creator) = 0;
    virtual std::shared_ptr<IViewLayer> CreateLayerFromView(IView& view) = 0;
};

struct IViewLayerSorter {
    virtual ~IViewLayerSorter() = default;
    virtual void Sort(const ViewLayers& layers) = 0;
};
