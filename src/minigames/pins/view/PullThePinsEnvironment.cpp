/*
 * Fits the camera to the room and lets the figures in it react to the game. Init hands over the
 * structure, and until then updates do nothing. Afterwards each update polls the structure,
 * compares it with what was seen in the update before, and starts animations on the changes;
 * nothing here alters the game.
 */
#include "PullThePinsEnvironment.h"

#include "engine/draw/cameras/camera.h"
#include "engine/motion/figure.h"
#include "minigames/pins/Structure.h"

#include <algorithm>

namespace pins {
void PullThePinsEnvironmentAnimation::Members(MemberList& m) {
    m("skeletonAnimation", skeletonAnimation);
    m("idleAnimation", idleAnimation);
    m("pinPulledAnimation", pinPulledAnimation);
    m("wonLevelAnimation", wonLevelAnimation);
    m("lostLevelAnimation", lostLevelAnimation);
}

void PullThePinsEnvironmentController::Members(MemberList& m) {
    m("cameraPlacement", cameraPlacement_);
    m("room", room_);
    m("environmentAnimations", environmentAnimations_);
}

void PullThePinsEnvironmentController::Init(const Structure& structure) {
    structure_ = &structure;
    FitCamera();
}

// A wide window shows more on both sides, a tall one more above and below.
void PullThePinsEnvironmentController::FitCamera() {
    // The height must cover the room's own height and also the height at which its full width
    // fits. With a room of 1080 by 1920, an aspect of 0.5 gives 2160, and an aspect of 1 stays at
    // 1920. The lower limit of 0.01 prevents a division by zero.
    cameraPlacement_->height = std::max(room_.y, room_.x / std::max(Aspect(screenSize), 0.01f));
}

void PullThePinsEnvironmentController::OnUpdate() {
    if (!structure_) return;
    FitCamera();
    using Animation = PullThePinsEnvironmentAnimation;
    const int pulled = int(std::ranges::count_if(structure_->Pins(), &Pin::IsPulled));
    // Two pins pulled between two updates cause a single reaction, because only a change in the
    // count matters.
    if (pulled != std::exchange(pulledPins_, pulled))
        Animate(&Animation::pinPulledAnimation, false);
    const GameState state = structure_->GetState();
    // The flag is only set once the game is no longer being played, as the left side is evaluated
    // first. The result is therefore shown once.
    if (state == GameState::Playing || std::exchange(isDecided_, true)) return;
    const bool isWon = state == GameState::ObjectsCollected;
    Animate(isWon ? &Animation::wonLevelAnimation : &Animation::lostLevelAnimation, true);
    if (isWon) return;
    for (const Animation& one : environmentAnimations_)
        one.skeletonAnimation->Owner().Call("Play");  // plays the sound for a lost level
}

void PullThePinsEnvironmentController::Animate(
    std::string PullThePinsEnvironmentAnimation::* animation, bool loops) {
    for (const PullThePinsEnvironmentAnimation& one : environmentAnimations_) {
        if ((one.*animation).empty()) continue;
        one.skeletonAnimation->Play(0, one.*animation, Loop(loops));
        // A reaction that plays once is followed by idling, while the looping ones for a result go
        // on.
        if (!loops) one.skeletonAnimation->Queue(0, one.idleAnimation, Loop::Yes);
    }
}
}  // namespace pins
