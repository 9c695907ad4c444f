// The layer of a view on a canvas. It gets its camera from the caller, and has no animations.
#pragma once
#include "IViewLayer.h"

class Canvas;

class ViewLayer : public IViewLayer {
public:
    // Binds the view's canvas to the camera. The view must have a canvas on its root.
    ViewLayer(std::unique_ptr<IViewCamera> camera, IView& view);

    IViewCamera* GetCamera() const override { return camera_.get(); }
    Ref<IView> GetView() const override { return view_; }

    bool InputEnabled() const override;
    void SetInputEnabled(bool enabled) override;
    bool BlocksInput() const override;

    void SetSortingOrder(int) override { BindCanvas(); }
    Routine AnimateIn() override { co_return; }
    Routine AnimateOut() override { co_return; }
    void Destroy() override;

private:
    void BindCanvas();

    std::unique_ptr<IViewCamera> camera_;
    Ref<IView> view_;
    Ref<Canvas> canvas_;
    bool takesTouches_;  // as set in the view's template
};
