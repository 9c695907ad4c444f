// The animations of transitions, and one for views that wait for them.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/motion/clip_player.h"
#include "ui/views/canvas/ICanvasViewAnimation.h"

struct ITransitionController;

// Plays clips of the ClipPlayer on its node. If the clip loops, waits only for its first run.
class VellumAnimatorViewAnimation : public Component, public IViewAnimation {
public:
    void Members(MemberList& m) override;
    Routine AnimateIn() override { return Play(inAnimation_); }
    Routine AnimateOut() override { return Play(outAnimation_); }

private:
    Routine Play(std::string clip);

    std::string inAnimation_ = "in", outAnimation_ = "out";
};

// Makes a view wait until no transition is moving. Don't use it in a transition, which would wait
// for itself.
class WaitForTransitionViewAnimation : public ComponentLifecycleBroadcaster, public IViewAnimation {
public:
    void Init(const ITransitionController& transitionController) {
        transitionController_ = &transitionController;
    }
    Routine AnimateIn() override { return WaitForTransitions(transitionController_); }
    Routine AnimateOut() override { return WaitForTransitions(transitionController_); }

private:
    static Routine WaitForTransitions(const ITransitionController* transitionController);

    const ITransitionController* transitionController_ = nullptr;
};

class WaitForTransitionViewAnimationHandler
    : ComponentLifecycleHandler<WaitForTransitionViewAnimation> {
public:
    explicit WaitForTransitionViewAnimationHandler(
        const ITransitionController& transitionController)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          transitionController_(transitionController) {}

private:
    void InitializeComponent(WaitForTransitionViewAnimation& component) override {
        component.Init(transitionController_);
    }
    const ITransitionController& transitionController_;
};
