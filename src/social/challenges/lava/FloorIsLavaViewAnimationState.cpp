#include "FloorIsLavaViewAnimationState.h"

#include "social/challenges/elimination/IBattleRoyale.h"

FloorIsLavaViewAnimationState::FloorIsLavaViewAnimationState(
    const IFloorIsLavaAvatarGenerator& avatars, const IBattleRoyaleProgression& progression,
    IBattleRoyaleEvents& events, IBattleRoyaleActivator& activator)
    : avatars_(avatars),
      progression_(progression),
      sprintStarted_(events.SprintStarted.Connect([this] { ClearSnapshot(); })),
      runBegan_(activator.FeatureActivated.Connect([this](auto&) { ClearSnapshot(); })),
      runEnded_(activator.FeatureDeactivated.Connect([this](auto&) { ClearSnapshot(); })) {}

void FloorIsLavaViewAnimationState::TakeSnapshot() {
    currentState_ = {progression_.Progress(), progression_.NumberOfPlayersInCurrentRun(),
                     avatars_.GetCurrentSprintAvatars(0)};
}
