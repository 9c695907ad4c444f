#include "StabilityMonitoringSystem.h"

#include "board/attacks/IAttackSystem.h"
#include "board/gravity/IGravitySystem.h"
#include "board/hints/IShuffleSystem.h"
#include "board/matching/BoardInput.h"
#include "board/model/Pieces.h"
#include "board/systems/BoardTime.h"

#include <algorithm>

StabilityMonitoringSystem::StabilityMonitoringSystem(IGameBoard& gameBoard)
    : gameBoard_(gameBoard), settings_(gameBoard.Setup().GetRequired<StabilitySettings>()) {
    Pieces& pieces = gameBoard.Pieces();
    const auto disturb = [this](const auto&) { BecomeUnstable(); };
    connections_.push_back(pieces.PieceAdded.Connect(disturb));
    connections_.push_back(pieces.PieceRemoved.Connect(disturb));
    connections_.push_back(pieces.PieceCollectedForGoal.Connect(disturb));
    connections_.push_back(gameBoard.Input().MadeMove.Connect(disturb));
}

void StabilityMonitoringSystem::Start() {
    gravitySystem_ = gameBoard_.GetSystem<IGravitySystem>();
    connections_.push_back(
        gameBoard_.Attacking().PieceHit.Connect([this](const HitInfo&) { BecomeUnstable(); }));
    if (auto* const shuffle = gameBoard_.GetSystem<IShuffleSystem>())
        connections_.push_back(shuffle->OnShuffleMadeChanges.Connect([this] { BecomeUnstable(); }));
    workingSystems_ = gameBoard_.FindSystemsImplementing<IWorkingSystem>();
    settleFrames_ = settings_.settleFrames;
}

bool StabilityMonitoringSystem::IsAnythingBusy() const {
    return gameBoard_.IsLogicRunning() || gravitySystem_->AnyFalling() ||
           std::ranges::any_of(workingSystems_, &IWorkingSystem::IsBusy);
}

void StabilityMonitoringSystem::Tick() {
    if (IsAnythingBusy()) return BecomeUnstable();
    if (settleFrames_ > 0 && --settleFrames_ > 0) return;
    stableDuration_ += BoardTime::DeltaTime();
}

bool StabilityMonitoringSystem::IsBoardStable() const {
    return settleFrames_ < 1 && stableDuration_ > settings_.stableDuration;
}

void StabilityMonitoringSystem::BecomeUnstable() {
    settleFrames_ = settings_.settleFrames;
    stableDuration_ = 0;
    BoardBecameUnstable.Raise();
}
