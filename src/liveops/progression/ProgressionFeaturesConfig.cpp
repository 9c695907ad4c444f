#include "ProgressionFeaturesConfig.h"

#include <algorithm>

using enum AutoShowViewBehaviour;

static constexpr int levelsBeforeRequirementToDownload = 15;

bool ShouldShow(AutoShowViewBehaviour behaviour, ViewTrigger now, bool hasBeenSeen) {
    const bool atPlacement = now == ViewTrigger::Placement;
    switch (behaviour) {
        case Never: return false;
        case PlacementAlways: return atPlacement;
        case PlacementFirstTime:
        case PlacementFirstTimePerFeatureInstance: return atPlacement && !hasBeenSeen;
        case FeatureButtonAlways: return !atPlacement;
        case FeatureButtonFirstTime:
        case FeatureButtonFirstTimePerFeatureInstance: return !atPlacement && !hasBeenSeen;
    }
    return false;
}

bool IsPerFeatureInstance(AutoShowViewBehaviour behaviour) {
    return behaviour == PlacementFirstTimePerFeatureInstance ||
           behaviour == FeatureButtonFirstTimePerFeatureInstance;
}

void ProgressionFeatureConfigEntry::Members(MemberList& m) {
    m("Id", Id, "Feature Identifier");
    m("Enabled", FeatureEnabled, "Is the feature enabled ( kill switch )");
    m("UnlocksAtLevel", UnlocksAtLevel, "Level progress required for feature");
    m("PreviewAtLevel", PreviewAtLevel, "When to show preview button ( -1 = Disabled ) ");
    m("IntroViewBehaviour", IntroViewBehaviour, "When intro view should be automatically shown");
    m("InfoViewBehaviour", InfoViewBehaviour, "When info view should be automatically shown");
}

// Without a preview (-1), this is always true.
bool ProgressionFeatureConfigEntry::ShouldDownloadAssets(int progress) const {
    return progress >= std::min(UnlocksAtLevel, PreviewAtLevel) - levelsBeforeRequirementToDownload;
}

std::optional<ProgressionFeatureConfigEntry> ProgressionFeatureConfigGetter::TryGetConfig(
    std::string_view featureId) const {
    const auto config = config_.Get();
    if (!config) return {};
    const auto found =
        std::ranges::find(config->Features, featureId, &ProgressionFeatureConfigEntry::Id);
    return found == config->Features.end() ? std::nullopt : std::optional(*found);
}
