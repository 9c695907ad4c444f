// Shown after a win: the next new piece, and a bar that fills up until the player gets there.
#pragma once
#include "PieceProgression.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/slider.h"
#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber_runner.h"
#include "foundation/values/curve.h"

class PieceProgressionBar : public Component {
public:
    void Members(MemberList& m) override;
    void Set(float progress);
    Routine Animate(float progress, float duration);

private:
    Ref<Bar> progressSlider_;
    Ref<CanvasGroup> progressOverlay_;  // a light on the bar while it grows
    Curve easingCurve_, overlayCurve_;
};

class PieceProgressionWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    void Initialize(IPieceProgressionController& progressionController);
    // Shows the first new piece after `level`, and the steps towards it.
    void Setup(int currentStep, int targetStep, int level);
    Routine AnimateIn() { return RunMovement(Vector3(), {1, 1, 1}, animationInDelay_); }
    Routine AnimateOut() { return RunMovement({1, 1, 1}, Vector3(), animationOutDelay_); }
    Routine AnimateProgress(int currentStep, int targetStep);
    void Activate(bool activate) { mainCanvasGroup_->alpha = activate ? 1 : 0; }
    void TerminateAnimations() { progressFiberRunner_.Terminate(); }

private:
    void AutoSetup();
    void SetupVisualPiece(int level, Node& container);
    void ShowSteps(int currentStep, int targetStep);
    Routine RunMovement(Vector3 from, Vector3 to, float delay);

    bool autoRun_ = false;  // shows the current state by itself, without animations
    Ref<Node> mainContainer_, iconContainer_;
    Ref<CanvasGroup> mainCanvasGroup_;
    Ref<Node> progressBarContainer_;
    Ref<PieceProgressionBar> progressBar_;
    Ref<Text> progressValueLabel_;
    Ref<Node> pieceUnlockedContainer_, unlockedIconContainer_;  // only used with autoRun
    float animationInDuration_ = 0.35f, animationInDelay_ = 0.3f;
    float animationOutDuration_ = 0.25f, animationOutDelay_ = 0.3f;
    Curve animateInCurve_, animateOutCurve_;
    float progressAnimationDuration_ = 1.2f, scaleBumpDuration_ = 0.3f;
    Curve scaleBumpCurve_;

    IPieceProgressionController* controller_ = nullptr;
    Ref<Node> visualPiece_;
    FiberRunner fiberRunner_{FiberBucket::Manual}, progressFiberRunner_{FiberBucket::Manual};
};

struct PieceProgressionWidgetLifecycleHandler : ComponentLifecycleHandler<PieceProgressionWidget> {
    explicit PieceProgressionWidgetLifecycleHandler(IPieceProgressionController& controller)
        : ComponentLifecycleHandler(InitializationTiming::Creation), controller(controller) {}
    void InitializeComponent(PieceProgressionWidget& widget) override {
        widget.Initialize(controller);
    }
    IPieceProgressionController& controller;
};
