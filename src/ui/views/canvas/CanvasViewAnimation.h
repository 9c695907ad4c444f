/*
 * Plays what a view has for opening and closing, and answers whether such animations are running.
 * The first class counts its routines that are under way; the second joins that count with the
 * state of the focus player and also reports the answer as running work. It keeps references to
 * both, so they must outlive it.
 */
#pragma once
#include "ICanvasViewAnimation.h"
#include "ViewAnimator.h"
#include "foundation/flows/running_work.h"

class CanvasViewAnimation : public ICanvasViewAnimation {
public:
    explicit CanvasViewAnimation(ISceneObjectAnimationPlayerFactory& players) : players_(players) {}

    Routine AnimateIn(Ref<IView> view) override;
    Routine AnimateOut(Ref<IView> view) override;
    // True while a ViewAnimator of any view is playing. IViewAnimations don't count.
    bool IsAnimating() const { return animatingCounter_ > 0; }

private:
    using Written = Ref<SceneObjectAnimator> ViewAnimator::*;
    using Bespoke = Routine (IViewAnimation::*)();
    Routine AnimateAnimators(Ref<IView> view, Written which);
    static Routine AnimateBespokeAnimators(Ref<IView> view, Bespoke which);

    ISceneObjectAnimationPlayerFactory& players_;
    // A count rather than a flag, because views can overlap: with one closing and one opening it
    // is 2, and it stays above 0 until both are done.
    int animatingCounter_ = 0;
};

class ViewAnimationQuerying : public IViewAnimationQuerying {
public:
    ViewAnimationQuerying(const ISceneObjectAnimationPlayer& viewFocusAnimationPlayer,
                          const CanvasViewAnimation& canvasViewAnimation)
        : viewFocusAnimationPlayer_(viewFocusAnimationPlayer),
          canvasViewAnimation_(canvasViewAnimation) {}
    bool AreAnimationsRunning() const override {
        return canvasViewAnimation_.IsAnimating() || viewFocusAnimationPlayer_.AnyRunning();
    }

private:
    const ISceneObjectAnimationPlayer& viewFocusAnimationPlayer_;
    const CanvasViewAnimation& canvasViewAnimation_;
    // Declared after the two references, because the callback reads them through this object.
    const std::shared_ptr<void> work_ =
        RunningWork::Add("views that open or close", [this] { return AreAnimationsRunning(); });
};
