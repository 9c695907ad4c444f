#include "VisualBoosterSystem.h"

#include "board/boosters/BoosterStates.h"
#include "board/boosters/BoosterTypes.h"
#include "board/boosters/IBoosterSystem.h"
#include "board/game/GameBoard.h"
#include "board/hints/IShuffleSystem.h"
#include "engine/node/find_original.h"

void VisualBoosterSystem::Members(MemberList& m) {
    m("visuals", visuals_);
    m("visualBoosterSpawnZPos", visualBoosterSpawnZPos_);
}

void VisualBoosterSystem::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    visualBoard_ = &visualBoard;
    for (const std::string& path : visuals_) {
        const Node* const original = FindOriginal(path);
        if (const auto* const look = original ? original->Find<IVisualBooster>() : nullptr)
            visualBoosters_.insert_or_assign(look->BoosterType(), Look{path, look});
    }
    boosterStarted_ = gameBoard.GetSystem<IBoosterSystem>()->OnBoosterStarted.Connect(
        [this](const IBoardBooster& booster, Coord target, const auto& state) {
            OnBoosterStarted(booster, target, state);
        });
    if (auto* const shuffle = gameBoard.GetSystem<IShuffleSystem>())
        startedWithoutMoves_ = shuffle->StartedWithoutMoves.Connect([this] { ShowShuffle(); });
}

// Looks like the shuffle booster that players can use.
void VisualBoosterSystem::ShowShuffle() {
    static const BoosterShuffle gust;
    OnBoosterStarted(gust, {}, std::make_shared<BoosterShuffleState>());
}

void VisualBoosterSystem::OnBoosterStarted(const IBoardBooster& booster, Coord target,
                                           const std::shared_ptr<const BoosterRunState>& state) {
    const auto found = visualBoosters_.find(typeid(booster));
    if (found == visualBoosters_.end()) return;
    const Vector2 at = found->second.original->GetEffectSpawnPos(target, *visualBoard_);
    SpawnEffectInstance(*visualBoard_, found->second.path, {at.x, at.y, visualBoosterSpawnZPos_},
                        {&booster, visualBoard_, state});
}
