#include "PullThePins.h"

#include "PullThePinsGameManager.h"
#include "foundation/log/log.h"
#include "minigames/frame/IMinigamesRegistry.h"

namespace pins {
static constexpr LogCategory pullThePinsLog{"Minigames"};

bool FromText(std::string_view path, LevelName& name, MemberList& list) {
    name = {std::string(path), nullptr};
    name.level = Templates::Current().FindData<PullThePinsLevel>(name.path, list);
    return true;  // what is wrong has been told
}

Routine PullThePins::LoadLevels() {
    EnumeratorResult<const PullThePinsLevelDatabase*> loaded;
    co_yield archive_.LoadMinigameAsset<PullThePinsLevelDatabase>("PullThePinsLevelDatabase",
                                                                  loaded);
    levelDatabase_ = loaded.value;
}

Routine PullThePins::CreateAttempt(int levelIndex, Attempt attempt) {
    if (levelIndex < 0 || levelIndex >= NumLevels()) {
        Log::Error(pullThePinsLog, "{0} has no level {1}", Id(), levelIndex + 1);
        return {};
    }
    return CreateAttempt(levelDatabase_->levels[std::size_t(levelIndex)].level, attempt);
}

Routine PullThePins::CreateAttempt(const PullThePinsLevel* level, Attempt attempt) {
    latest_ = std::make_shared<PlayedLevel>(*level);
    const auto manager = std::make_shared<PullThePinsGameManager>(latest_, archive_, s_);
    co_yield manager->Init();
    if (manager->SceneInstance()) attempt.value = manager;
}

std::shared_ptr<IFlow> PullThePins::CreateFlow(PullThePinsLevel level) {
    const auto kept = std::make_shared<PullThePinsLevel>(std::move(level));
    return std::make_shared<MinigameLevelFlow>(
        s_, SourceOf([this, kept](Attempt attempt) { return CreateAttempt(kept.get(), attempt); }),
        PlayLevelData(), EnumeratorResult<bool>());
}

PullThePinsSystem::PullThePinsSystem(IMinigamesRegistry& registry, const MinigameServices& services)
    : minigame(services) {
    registry.RegisterMinigame(minigame);
}
}  // namespace pins
