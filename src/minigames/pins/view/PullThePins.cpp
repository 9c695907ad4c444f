/*
 * Starts attempts at a level. Each attempt gets a fresh PlayedLevel, which the minigame and the
 * attempt's manager share, so Latest() can still return it once the attempt is gone.
 */
#include "PullThePins.h"

#include "PullThePinsGameManager.h"
#include "minigames/frame/IMinigamesRegistry.h"

namespace pins {
Routine PullThePins::CreateAttemptAt(const PullThePinsLevel* level, Attempt attempt) {
    latest_ = std::make_shared<PlayedLevel>(*level);
    const auto manager = std::make_shared<PullThePinsGameManager>(latest_, archive_, services_);
    co_yield manager->Init();
    // A manager without a scene is dropped here, and the attempt's value is left as it was.
    if (manager->SceneInstance()) attempt.value = manager;
}

PullThePinsSystem::PullThePinsSystem(IMinigamesRegistry& registry, const MinigameServices& services)
    : minigame(services) {
    registry.RegisterMinigame(minigame);
}
}  // namespace pins
