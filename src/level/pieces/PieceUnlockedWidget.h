// Presents a new piece that the player will meet next: it comes in a parcel, its name appears, and
// it flies into the play button.
#pragma once
#include "PieceProgression.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber_runner.h"
#include "foundation/values/curve.h"
#include "rewards/core/Presents.h"

class PieceUnlockedWidget : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override { fiberRunner_.Step(); }
    void OnDisabled() override;
    void OnDestroyed() override { fiberRunner_.Terminate(); }

    void Setup(const IPieceProgressionController& progressionController);
    Routine AnimateIn() { return Run(AnimateInInternal()); }
    Routine AnimateOut() { return Run(AnimateOutInternal()); }
    // Like AnimateOut, but the piece doesn't fly to the play button.
    Routine AnimateAway() { return Run(Vanish()); }
    void TerminateAnimations() { fiberRunner_.Terminate(); }

private:
    Routine Run(Routine animation);
    Routine AnimateInInternal();
    Routine AnimateOutInternal();
    Routine Vanish();
    Routine AnimatePieceToPlayButton();

    Ref<PresentVisuals> parcel_;
    float parcelDuration_ = 1;
    Ref<Text> messageLabel_;
    Ref<CanvasGroup> mainCanvasGroup_;
    Ref<Node> iconContainer_, titleContainer_, textContainer_, contentContainer_;
    Ref<Node> playButtonContainer_, playButtonPivot_;
    std::string unlockedMessage_ = "You have unlocked\nthe <color=#ea56f4>{0}</color> item!";
    float animationInDuration_ = 1, animationOutDuration_ = 1;
    Curve animateInCurve_, iconMoveCurve_, scaleBumpCurve_;
    float iconMoveDuration_ = 1, scaleBumpDuration_ = 0.3f;
    Ref<Node> visualGoalPiece_;
    FiberRunner fiberRunner_{FiberBucket::Manual};
};
