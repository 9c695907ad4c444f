#include "ProgressionFeaturesModel.h"

#include "ProgressionFeaturesConfig.h"
#include "persistence/settings/IUserSettings.h"

using State = ProgressionFeaturesPersistableState;

bool ProgressionFeaturesModel::HasIntroViewBeenSeen(const std::string& featureId) const {
    return IsSeen(&State::HasIntroViewBeenSeen, featureId);
}

bool ProgressionFeaturesModel::HasInfoViewBeenSeen(const std::string& featureId) const {
    return IsSeen(&State::HasInfoViewBeenSeen, featureId);
}

void ProgressionFeaturesModel::SetIntroViewHasBeenSeen(const std::string& featureId, bool seen) {
    SetSeen(&State::HasIntroViewBeenSeen, featureId, seen);
}

void ProgressionFeaturesModel::SetInfoViewHasBeenSeen(const std::string& featureId, bool seen) {
    SetSeen(&State::HasInfoViewBeenSeen, featureId, seen);
}

void ProgressionFeaturesModel::ResetForNewFeatureInstance(
    const std::string& featureId, const ProgressionFeatureConfigEntry& config) {
    if (IsPerFeatureInstance(config.InfoViewBehaviour)) SetInfoViewHasBeenSeen(featureId, false);
    if (IsPerFeatureInstance(config.IntroViewBehaviour)) SetIntroViewHasBeenSeen(featureId, false);
}

bool ProgressionFeaturesModel::IsSeen(Views views, const std::string& featureId) const {
    const auto& all = (*userSettings_.GetSettings<State>()).*views;
    const auto found = all.find(featureId);
    return found != all.end() && found->second;
}

void ProgressionFeaturesModel::SetSeen(Views views, const std::string& featureId, bool seen) {
    ((*userSettings_.GetSettings<State>()).*views)[featureId] = seen;
    userSettings_.SaveLocalSettings();
}
