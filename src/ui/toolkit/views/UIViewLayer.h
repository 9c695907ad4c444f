// Holds one toolkit view while it's on the stack: a camera that only sees this view, a veil over
// the views below, and a fiber that opens and closes both. The view is below the layer's node and
// destroyed with it.
#pragma once
#include "IUIView.h"
#include "IUIViewLayer.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/rect.h"
#include "ui/toolkit/input/UICamera.h"
#include "ui/views/widgets/Veil.h"

class UIViewManager;
class UIWidget;

// Works like the veils of canvas dialogues (see Veil): if several are open, only the top one dims.
class BackfillVeil : public Veil {
public:
    void Initialize(Colour full);
    float Opacity() const { return opacity_; }
    void SetOpacity(float opacity) { opacity_ = opacity; }

protected:
    const Camera* GetCamera() const override;
    float Visibility() const override { return fullAlpha_ > 0 ? opacity_ / fullAlpha_ : 0; }
    void Show(float alpha) override;

private:
    Ref<UIWidget> widget_;
    float opacity_ = 0;
};

class UIViewLayer : public Component, public IUIViewLayer, public IViewLayerCamera {
public:
    enum class AnimationState { None, AnimatingIn, AnimatingOut };

    void Initialize(UIViewManager& uiViewManager, IUIView& view, int layer,
                    const Colour& cameraClearColor);
    void OnDisabled() override { fiber_.Terminate(); }

    IUIView* View() const { return view_.Get(); }
    Camera* GetViewCamera() const override { return viewCamera_.Get(); }
    ::UICamera& UICamera() const { return *viewCamera_->Owner().Find<::UICamera>(); }
    AnimationState State() const { return animationState_; }

    void ShowView();  // starts opening it
    void HandleCloseView();
    void CloseInstantly();
    void ChangeLayer(int layer);  // also moves everything to where the stack has put the view
    void AdjustViewAndCamSize(IUIView& view);
    void ScreenSizeChanged();

    void ToggleBackFill(bool toggle) override;
    Routine FadeBackfill(float alphaTarget) override;
    float BackfillAlpha() const;  // the veil's alpha when the view is open

    // Used instead of ShowView if the view isn't animated, but revealed by a fading fill.
    void DoPreFade();
    void DoPostFade() { InvokeViewDidAppear(); }

    // Adds a view that several others share, at the size of sourceView.
    void PrepareOverlay(IUIView& overlay, const IUIView& sourceView);

    void InvokeViewWillAppear();
    void InvokeViewGotFocus();
    void InvokeViewDidAppear();
    void InvokeViewWillDisappear();
    void InvokeViewLostFocus();
    void InvokeViewDidDisappear();

private:
    struct Areas {
        Rect region, safe;  // in pixels
        float bottom;       // height of the zone below all other views
    };
    Areas AreasFor(const IUIView& view) const;
    void MakeCamera(const Colour& clearColor);
    void MakeBackfill();
    void Prepare(IUIView& view);
    void SetProjection(Vector2 size, Vector2 shift) const;
    void NotifyAppearance();
    Routine AnimateIn();
    Routine AnimateClose();
    Routine CloseViewCr();

    UIViewManager* viewManager_ = nullptr;
    Ref<IUIView> view_;
    Ref<Camera> viewCamera_;
    Ref<BackfillVeil> backfillQuad_;
    int cameraLayer_ = 0;
    AnimationState animationState_ = AnimationState::None;
    Connection closed_;
    Fiber fiber_;
};
