// Layers for views on a canvas. Each view has a camera that sees nothing else, and gets no touches
// while it opens or closes.
#pragma once
#include "foundation/events/event.h"
#include "ui/views/stack/ViewLayer.h"

struct ICanvasViewAnimation;
struct IInputController;

class CanvasViewCamera : public IViewCamera {
public:
    CanvasViewCamera(Node& sees, float orthographicSize, float viewDistance);
    Camera* VellumCamera() const override { return camera_.Get(); }
    void Destroy() override;

private:
    Ref<Camera> camera_;
};

class CanvasViewLayer : public ViewLayer, public std::enable_shared_from_this<CanvasViewLayer> {
public:
    CanvasViewLayer(std::unique_ptr<IViewCamera> camera, IView& view,
                    ICanvasViewAnimation& canvasViewAnimation, IInputController& inputController);

    bool InputEnabled() const override { return inputEnabled_; }
    void SetInputEnabled(bool enabled) override;
    Routine AnimateIn() override;
    Routine AnimateOut() override;
    void Destroy() override;

private:
    void UpdateInput();
    void CountAnimation(int change);
    static Routine Animate(std::shared_ptr<CanvasViewLayer> layer, Routine animation);

    ICanvasViewAnimation& canvasViewAnimation_;
    IInputController& inputController_;
    Connection inputEnabledChanged_;
    bool inputEnabled_ = true;
    int animations_ = 0;  // can be more than 1, because a view may close while it's still opening
};

class CanvasViewLayerCreator : public IViewLayerCreator {
public:
    CanvasViewLayerCreator(ICanvasViewAnimation& canvasViewAnimation,
                           IInputController& inputController)
        : canvasViewAnimation_(canvasViewAnimation), inputController_(inputController) {}
    std::shared_ptr<IViewLayer> TryCreateFromSupportedView(IView& view) override;

private:
    static constexpr float orthographicSize = 640, viewDistance = 1200;
    ICanvasViewAnimation& canvasViewAnimation_;
    IInputController& inputController_;
};
