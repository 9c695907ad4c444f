#include "MagicTournamentFeature.h"

#include "boot/configuration/IConfigGetter.h"
#include "cloud/content/AutomaticAssetBundles.h"
#include "cloud/content/ISystemContentLoader.h"
#include "level/next/IMainProgressionModel.h"

namespace tournaments {
// ---------------------------------------------------------------- its art
MagicTournamentAssetsLoader::MagicTournamentAssetsLoader(
    const MagicTournamentAssets& assets, IAutomaticAssetBundlesAccessRepository& archives,
    IBackgroundTaskRunner& backgroundTaskRunner, IMainProgressionModel& mainProgression,
    const MagicConfig& config)
    : assets_(assets),
      archives_(archives),
      backgroundTaskRunner_(backgroundTaskRunner),
      mainProgression_(mainProgression),
      config_(config),
      progressChanged_(mainProgression.ProgressChanged.Connect([this] { TryDownload(); })) {
    TryDownload();
}

void MagicTournamentAssetsLoader::TryDownload() {
    constexpr int levelsAhead = 15;
    if (wasRequested_ || !assets_.identifier.CanProvide() || assets_.AreAssetsAvailable() ||
        mainProgression_.GetProgress() + 1 < config_.Get()->LevelRequired - levelsAhead)
        return;
    wasRequested_ = true;
    backgroundTaskRunner_.AddTask(assets_.identifier.Get().Id, Download());
}

Routine MagicTournamentAssetsLoader::Download() const {
    if (!assets_.AreAssetsAvailable()) co_yield archives_.Get(assets_.identifier.Get()).Download();
}

// ---------------------------------------------------------------- when it is there
MagicTournamentActivation::MagicTournamentActivation(IFeatureManager& featureManager,
                                                     MagicTournamentFeatureHandler& handler,
                                                     IUserSettings& settings,
                                                     const MagicConfig& config,
                                                     const MagicTournamentAssets& assets,
                                                     const IMainProgressionModel& mainProgression)
    : TimeLimitedTournamentActivationBase(featureManager, handler, settings),
      handler_(handler),
      config_(config),
      assets_(assets),
      mainProgression_(mainProgression) {
    featureManager.RegisterFeatureHandler(handler);
}

bool MagicTournamentActivation::FeatureEnabled() const { return config_.Get()->FeatureEnabled; }

bool MagicTournamentActivation::ReachedRequiredLevel() const {
    return mainProgression_.GetProgress() + 1 >= config_.Get()->LevelRequired;
}

std::shared_ptr<MagicTournamentInstanceCustomData> MagicTournamentActivation::Data() const {
    const auto data = GetInstanceCustomData();
    return data ? data : std::make_shared<MagicTournamentInstanceCustomData>();
}

// ---------------------------------------------------------------- what was seen
void MagicTournamentViewModel::SetIntroViewShown() {
    activation_.Data()->IntroViewShown = true;
    activation_.Save();
}
void MagicTournamentViewModel::UpdateTimesInfoViewShown() {
    ++activation_.TypeData().TimesSeenInfoView;
    activation_.Save();
}
void MagicTournamentViewModel::UpdateTimesMainViewShown() {
    ++activation_.Data()->TimesMainViewShown;
    activation_.Save();
}
void MagicTournamentViewModel::UpdateTimesEndViewShown() {
    ++activation_.Data()->TimesEndViewShown;
    activation_.Save();
}
}  // namespace tournaments
