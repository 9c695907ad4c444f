#include "ArchivedMinigame.h"

#include "foundation/flows/run_flow.h"

ArchivedMinigame::ArchivedMinigame(std::string id, std::string archive,
                                   const MinigameServices& services)
    : services_(services),
      archive_(archive, services.assetsLoader),
      name_(std::move(archive)),
      id_(std::move(id)),
      outdated_(archive_.Outdated().Connect([this] {
          assets_ = nullptr;
          UnloadLevels();
      })) {}

Routine ArchivedMinigame::LoadAssets() {
    co_yield NextStep;
    if (!assets_) {
        EnumeratorResult<const MinigameFlowAssets*> loaded;
        co_yield archive_.LoadMinigameAsset<MinigameFlowAssets>(name_ + "FlowAssets", loaded);
        assets_ = loaded.value;
    }
    if (assets_ && !AreLevelsLoaded()) co_yield LoadLevels();
}

Routine ArchivedMinigame::PlayLevel(PlayLevelData playLevelData, EnumeratorResult<bool> wonLevel) {
    if (!AssetsReady()) co_yield LoadAssets();
    const int level = playLevelData.LevelIndex;
    co_yield RunFlow(std::make_shared<MinigameLevelFlow>(
        services_,
        SourceOf([this, level](Attempt attempt) { return CreateAttempt(level, attempt); }),
        std::move(playLevelData), wonLevel));
}
