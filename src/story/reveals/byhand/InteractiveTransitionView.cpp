#include "InteractiveTransitionView.h"

#include "InteractiveTransitionTutorialHandController.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/text.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "ui/languages/L.h"

#include <algorithm>

void InteractiveTransitionView::Members(MemberList& m) {
    m("tutorialHandController", tutorialHandController_);
    m("text", text_);
    m("textBackground", textBackground_);
    m("picture", frame_);
}

void InteractiveTransitionView::Init(InteractiveCustomizationTransitionType interaction,
                                     const std::string& tutorialText) {
    interactionType_ = interaction;
    text_->Set(tutorialText.empty() ? "" : L::Get(tutorialText));
    if (textBackground_) textBackground_->SetActive(!tutorialText.empty());
}

Routine InteractiveTransitionView::RemoveFlow() {
    isPlaying_ = true;
    co_yield OnExit([view = Ref<InteractiveTransitionView>(*this)] {
        if (view) view->isPlaying_ = false;
    });
    co_yield FiberHelper::RunWhile(Reveal(), [this] { return !isRevealSkipped_; });
    tutorialHandController_->StopGestures();
}

bool InteractiveTransitionView::IsTouchable() const {
    const Canvas* const canvas = FindTopCanvas(Owner());
    return viewCamera_ && canvas && canvas->touch;
}

float InteractiveTransitionView::TopOfText() const {
    if (!textBackground_ || !textBackground_->Active()) return 0;
    const Vector3 corner = textBackground_->GetRectangle().WorldCorners()[1];
    const Node& picture = frame_->Owner();
    const Rect area = picture.GetRectangle().Local();
    return std::clamp((picture.WorldMatrix().Inverse()(corner).y - area.y) / area.height, 0.0f,
                      1.0f);
}

void InteractiveTransitionView::CountIdleTime() {
    idleTime_ += frameClock.step;
    if (idleTime_ <= InteractiveTransitionConstants::TutorialHandDelay) return;
    idleTime_ = 0;
    if (!tutorialHandController_->IsAnimating()) ShowHint();
}
