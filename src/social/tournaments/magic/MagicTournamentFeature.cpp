#include "MagicTournamentFeature.h"

#include "level/next/IMainProgressionModel.h"

namespace tournaments {
// ---------------------------------------------------------------- availability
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

// ---------------------------------------------------------------- what the player has seen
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
