#include "EndOfFrameSteps.h"

#include "engine/models/skeleton_animator.h"
#include "engine/node/node.h"
#include "story/customizables/LayeredTexture.h"

void EndOfFrameSteps::OnCreated() {
    animator_ = Owner().FindBelow<SkeletonAnimator>(Search::All);
    if (animator_) animator_->posesAutomatically = false;
}

void EndOfFrameSteps::OnEndOfFrame() {
    if (animator_ && animator_->Running()) animator_->Pose();
    for (const Event<>& step : steps_) step.Raise();
    for (auto* const texture : Owner().FindAllBelow<LayeredTexture>()) texture->OnEndOfFrame();
}
