// Allows toolkit views on the same stack as all other views.
#pragma once
#include "UIViewLayer.h"
#include "ui/views/stack/IViewLayer.h"

// Adapts toolkit views to the layer interface of the view stack. The creator accepts a view only
// if it is an IUIView, and the layer made for it hands out the view, its camera and its input
// state. The animation routines finish at once, and the camera wrapper leaves destruction to the
// layer.
class ZenthraUICamera : public IViewCamera {
public:
    explicit ZenthraUICamera(Camera& camera) : camera_(camera) {}
    Camera* VellumCamera() const override { return camera_.Get(); }
    void Destroy() override {}  // the layer destroys it

private:
    Ref<Camera> camera_;
};

class ZenthraUIViewLayer : public IViewLayer {
public:
    ZenthraUIViewLayer(IUIView& view, UIViewManager& viewManager);

    IViewCamera* GetCamera() const override { return uiCamera_.get(); }
    Ref<IView> GetView() const override { return view_; }
    bool InputEnabled() const override { return inputEnabled_; }
    void SetInputEnabled(bool enabled) override;
    // Without a view to ask, the layer blocks nothing.
    bool BlocksInput() const override { return view_ && view_->BlockOtherViews(); }
    void SetSortingOrder(int order) override;
    Routine AnimateIn() override { co_return; }  // the UIViewLayer does that
    Routine AnimateOut() override { co_return; }
    void Destroy() override;

private:
    Ref<IUIView> view_;
    Ref<::UIViewLayer> layer_;
    std::unique_ptr<ZenthraUICamera> uiCamera_;
    bool inputEnabled_ = true;
    // Kept because SetInputEnabled derives the event mask from it.
    int order_ = 0;
};

class ZenthraUIViewLayerCreator : public IViewLayerCreator {
public:
    explicit ZenthraUIViewLayerCreator(UIViewManager& viewManager) : viewManager_(viewManager) {}
    std::shared_ptr<IViewLayer> TryCreateFromSupportedView(IView& view) override;

private:
    UIViewManager& viewManager_;
};
