/*
 * Starts the fade-in of each ViewAnimator at or below an activated node, then steps the player
 * until nothing runs.
 */
#include "RewardFlowTutorialAnimationHelper.h"

#include "foundation/records/members.h"
#include "ui/views/canvas/ViewAnimator.h"
#include "ui/views/tutorials/TutorialStepElements.h"

void RewardFlowTutorialAnimationHelper::Members(MemberList& m) {
    m("tutorialElement", tutorialElement_);
}

void RewardFlowTutorialAnimationHelper::Inject(ISceneObjectAnimationPlayerFactory& players) {
    player_ = players.CreatePlayer();
    // Without an element, nothing is connected, and no fade is ever started.
    if (tutorialElement_)
        becameVisible_ = tutorialElement_->OnObjectToActivateIsVisible.Connect(
            [this](const Node& object) { HandleObjectBecameVisible(object); });
}

void RewardFlowTutorialAnimationHelper::HandleObjectBecameVisible(const Node& object) {
    for (const ViewAnimator* const animator : object.FindAllBelow<ViewAnimator>(Search::All))
        player_->Play(animator->fadeIn);
    // Steps at once and doesn't wait for the next OnUpdate, so the fade begins in the step in
    // which the node becomes visible.
    player_->Step();
}

void RewardFlowTutorialAnimationHelper::OnUpdate() {
    // The player is null until Inject was called.
    if (player_ && player_->AnyRunning()) player_->Step();
}
