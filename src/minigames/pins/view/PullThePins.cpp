#include "PullThePins.h"

#include "PullThePinsGameManager.h"
#include "minigames/frame/IMinigamesRegistry.h"

namespace pins {
Routine PullThePins::CreateAttemptAt(const PullThePinsLevel* level, Attempt attempt) {
    latest_ = std::make_shared<PlayedLevel>(*level);
    const auto manager = std::make_shared<PullThePinsGameManager>(latest_, archive_, s_);
    co_yield manager->Init();
    if (manager->SceneInstance()) attempt.value = manager;
}

std::shared_ptr<IFlow> PullThePins::CreateFlow(PullThePinsLevel level) {
    const auto kept = std::make_shared<PullThePinsLevel>(std::move(level));
    const auto create = [this, kept](Attempt attempt) {
        return CreateAttemptAt(kept.get(), attempt);
    };
    return std::make_shared<MinigameLevelFlow>(s_, SourceOf(create), PlayLevelData(),
                                               EnumeratorResult<bool>());
}

PullThePinsSystem::PullThePinsSystem(IMinigamesRegistry& registry, const MinigameServices& services)
    : minigame(services) {
    registry.RegisterMinigame(minigame);
}
}  // namespace pins
