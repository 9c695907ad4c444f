// Decides when runs of the attic start and end.
#pragma once
#include "FindHiddenItemsData.h"
#include "IFindHiddenItems.h"
#include "liveops/features/FeatureActivation.h"
#include "liveops/features/RunErrorReporter.h"

struct IMainProgressionModel;
template <class T> struct IConfigGetter;

class FindHiddenItemsActivation : public FeatureActivationBase<FindHiddenItemsMetaData> {
public:
    FindHiddenItemsActivation(const IMainProgressionModel& mainProgression,
                              const IConfigGetter<FindHiddenItemsConfig>& config,
                              IFeatureManager& featureManager,
                              FindHiddenItemsFeatureHandler& handler,
                              IFindHiddenItemsContent& content, IAnalytics& analytics);

    bool FeatureEnabled() const override;

private:
    bool ShouldActivateFeatureInternal(const FindHiddenItemsMetaData& metaData) const override;
    bool IsPlayable(int tiers) const;

    const IMainProgressionModel& mainProgression_;
    const IConfigGetter<FindHiddenItemsConfig>& config_;
    IFindHiddenItemsContent& content_;
    mutable RunErrorReporter faults_;
};

// Checks whether the attic opens soon: at the player's current level, or up to ten levels later.
class FindHiddenItemsPreviewQuery {
public:
    FindHiddenItemsPreviewQuery(const IMainProgressionModel& mainProgression,
                                const IConfigGetter<FindHiddenItemsConfig>& config)
        : mainProgression_(mainProgression), config_(config) {}
    bool CanShowPreview() const;

private:
    const IMainProgressionModel& mainProgression_;
    const IConfigGetter<FindHiddenItemsConfig>& config_;
};

class FindHiddenItemsActivator : public IFindHiddenItemsActivator {
public:
    explicit FindHiddenItemsActivator(FindHiddenItemsActivation& activation);

    std::string FeatureInstanceId() const override { return activation_.FeatureID(); }
    bool IsActive() const override { return activation_.HasActiveFeature(); }
    int GetSecondsLeft() const override { return std::max(0, activation_.GetSecondsLeft()); }
    bool TryActivate() override;
    bool ShouldDeactivate() const override;
    bool TryDeactivate() override;

private:
    FindHiddenItemsActivation& activation_;
    const Connection activated_, deactivated_;
};
