#include "SuperMagicFeature.h"

#include "SingleInventoryItem.h"
#include "boot/configuration/IConfigGetter.h"
#include "level/next/IMainProgressionModel.h"
#include "ui/languages/L.h"

#include <tuple>

void SuperMagicConfig::Members(MemberList& m) {
    m("featureEnabled", featureEnabled);
    m("unlocksAtLevel", unlocksAtLevel);
    m("levelsBeforeActivationForPreview", levelsBeforeActivationForPreview);
    m("streakCounter", amountOfLevelsToBeat, "Number of won levels that bring the magic");
}

void SuperMagicInstanceCustomData::Members(MemberList& m) {
    FeatureInstanceCustomData::Members(m);
    m("aolb", amountOfLevelsBeaten, AtLeast(0));
    m("r", rounds, AtLeast(0));
}

// The later round wins, and within a round the higher number. So an older copy can't bring back
// levels that have already led to a magic.
void SuperMagicFeatureHandler::MergeFeatureInstanceStates(
    SuperMagicInstanceCustomData& toMerge, const SuperMagicInstanceCustomData& current,
    const SuperMagicInstanceCustomData& cloud) const {
    const auto reached = [](const SuperMagicInstanceCustomData& state) {
        return std::tuple(state.rounds, state.amountOfLevelsBeaten);
    };
    std::tie(toMerge.rounds, toMerge.amountOfLevelsBeaten) =
        std::max(reached(current), reached(cloud));
}

// ---------------------------------------------------------------- beginning and ending
SuperMagicActivation::SuperMagicActivation(IFeatureManager& features,
                                           const SuperMagicFeatureHandler& handler,
                                           const IMainProgressionModel& mainProgression,
                                           const IConfigGetter<SuperMagicConfig>& config,
                                           const ISingleInventoryItem& magic)
    : FeatureActivationBase(features, handler),
      mainProgression_(mainProgression),
      config_(config),
      magic_(magic) {}

int SuperMagicActivation::NextLevel() const { return mainProgression_.GetProgress() + 1; }

bool SuperMagicActivation::FeatureEnabled() const { return config_.Get()->featureEnabled; }

bool SuperMagicActivation::ShouldActivateFeatureInternal(const FeatureMetaData&) const {
    return NextLevel() >= config_.Get()->unlocksAtLevel;
}

bool SuperMagicActivation::ShouldDeactivateFeature() const {
    if (HasActiveFeature() && !FeatureEnabled()) return true;
    return !magic_.IsPresent() && FeatureActivationBase::ShouldDeactivateFeature();
}

bool SuperMagicActivation::CanShowPreview() const {
    const auto config = config_.Get();
    return NextLevel() >= config->unlocksAtLevel - config->levelsBeforeActivationForPreview &&
           NextLevel() <= config->unlocksAtLevel && FeatureEnabled() &&
           featureManager.CanActivateFeature(featureHandler);
}

bool SuperMagicActivation::TryActivate() {
    if (!ShouldActivateFeature()) return false;
    ActivateFeature();
    return true;
}

bool SuperMagicActivation::TryDeactivate() {
    if (!ShouldDeactivateFeature()) return false;
    DeactivateFeature();
    return true;
}

// The time doesn't matter to players who have the magic.
std::string SuperMagicTime::CustomLabel() const { return magic_.IsPresent() ? L::Get("Held") : ""; }
