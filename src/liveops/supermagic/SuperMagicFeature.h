// When super magic begins and ends, and what is saved about a run.
#pragma once
#include "ISuperMagic.h"
#include "liveops/entrypoints/IFeatureTimer.h"
#include "liveops/features/FeatureActivation.h"

struct IMainProgressionModel;
struct ISingleInventoryItem;
template <class T> struct IConfigGetter;

// The "SuperMagic" section of the configuration.
struct SuperMagicConfig {
    bool featureEnabled = true;
    int unlocksAtLevel = 150;
    int levelsBeforeActivationForPreview = 10;
    int amountOfLevelsToBeat = 10;

    void Members(MemberList& m);
};

struct SuperMagicInstanceCustomData : FeatureInstanceCustomData {
    int amountOfLevelsBeaten = 0;
    int rounds = 0;  // how often amountOfLevelsBeaten was reset

    void Members(MemberList& m) override;
};

struct SuperMagicFeatureHandler : FeatureTypeHandler<SuperMagicInstanceCustomData> {
    static constexpr auto type = "super-magic";
    std::string_view FeatureType() const override { return type; }
    int MetaDataVersion() const override { return 1; }
    void MergeFeatureInstanceStates(SuperMagicInstanceCustomData& toMerge,
                                    const SuperMagicInstanceCustomData& current,
                                    const SuperMagicInstanceCustomData& cloud) const override;
};

// The feature's pop-up begins and ends it, so that players see the chains break. If
// "SuperMagicIntroView" isn't among the placements in the configuration, the feature never begins.
class SuperMagicActivation : public FeatureActivationBase<FeatureMetaData>,
                             public ISuperMagicPreviewQuery {
public:
    SuperMagicActivation(IFeatureManager& featureManager, const SuperMagicFeatureHandler& handler,
                         const IMainProgressionModel& mainProgression,
                         const IConfigGetter<SuperMagicConfig>& config,
                         const ISingleInventoryItem& magic);

    bool FeatureEnabled() const override;
    // The feature stays on as long as the player has the magic, unless it's switched off.
    bool ShouldDeactivateFeature() const override;
    bool CanShowPreview() const override;

    bool TryActivate();
    bool TryDeactivate();

private:
    bool ShouldActivateFeatureInternal(const FeatureMetaData&) const override;
    int NextLevel() const;

    const IMainProgressionModel& mainProgression_;
    const IConfigGetter<SuperMagicConfig>& config_;
    const ISingleInventoryItem& magic_;
};

class SuperMagicTime : public IFeatureTimer {
public:
    SuperMagicTime(const IFeatureActivation& activation, const ISingleInventoryItem& magic)
        : activation_(activation), magic_(magic) {}
    std::string FeatureType() const override { return SuperMagicFeatureHandler::type; }
    int GetSecondsLeft() const override { return std::max(0, activation_.GetSecondsLeft()); }
    std::string CustomLabel() const override;

private:
    const IFeatureActivation& activation_;
    const ISingleInventoryItem& magic_;
};
