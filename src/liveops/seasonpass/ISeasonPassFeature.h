// Interfaces for other code to ask about the season: whether one is on, what it contains, what has
// changed.
#pragma once
#include "foundation/events/event.h"
#include "liveops/features/FeatureData.h"

#include <memory>
#include <optional>
#include <vector>

struct SeasonPassInstanceCustomData;
struct SeasonPassMetaData;
struct SeasonPassPurchaseSetup;
struct SeasonPassStageSetup;
struct SeasonPassTypeCustomData;

// Call these functions each time, and don't keep the results, because another device's save can
// replace them between two frames.
struct ISeasonPassActiveFeatureRetriever {
    virtual ~ISeasonPassActiveFeatureRetriever() = default;
    // The pointers are null without a season. Call Save after changing a state.
    virtual std::shared_ptr<const SeasonPassMetaData> GetActiveSeasonPassMetaData() const = 0;
    virtual std::shared_ptr<SeasonPassInstanceCustomData> GetActiveSeasonPassInstanceCustomData()
        const = 0;
    virtual SeasonPassTypeCustomData& GetSeasonPassTypeCustomData() const = 0;
    virtual std::optional<FeatureData> GetActiveFeatureData() const = 0;
    virtual void Save() const = 0;
};

// HasActiveFeature is also false while the configuration has switched seasons off.
struct ISeasonPassActiveFeatureQuerier {
    virtual ~ISeasonPassActiveFeatureQuerier() = default;
    virtual bool HasActiveFeature() const = 0;
    virtual int GetActiveFeatureSecondsLeft() const = 0;  // the largest int if it has no end
    // False without a season, and if its time is up. The season itself stays active until the
    // player returns to the main screen.
    virtual bool HasTimeLeft() const = 0;
};

struct ISeasonPassSetupRetriever {
    virtual ~ISeasonPassSetupRetriever() = default;
    virtual std::vector<SeasonPassStageSetup> GetStageSetups() const = 0;
    virtual std::vector<SeasonPassPurchaseSetup> GetPurchaseSetups() const = 0;
};

struct ISeasonPassIntroShownStorage {
    virtual ~ISeasonPassIntroShownStorage() = default;
    virtual bool HasShowIntro() const = 0;
    virtual void MarkIntroAsShown() = 0;
};

// ---------------------------------------------------------------- when a season begins
struct ISeasonPassProgressChecker {
    virtual ~ISeasonPassProgressChecker() = default;
    virtual bool HasEnoughProgress() const = 0;
};

struct ISeasonPassFeatureActivationChecker {
    virtual ~ISeasonPassFeatureActivationChecker() = default;
    virtual bool CanActivateFeature() const = 0;
};

struct ISeasonPassFeatureActivationCheckerRegistry {
    virtual ~ISeasonPassFeatureActivationCheckerRegistry() = default;
    virtual void RegisterFeatureActivationChecker(
        const ISeasonPassFeatureActivationChecker& activationChecker) = 0;  // ignores duplicates
};

// FeatureActivated and FeatureDeactivated are also raised if a merge begins or ends a season, but
// only once for each change.
struct ISeasonPassFeatureEvents {
    virtual ~ISeasonPassFeatureEvents() = default;
    Event<> FeatureActivated, FeatureDeactivated;
    // Raised with each synchronisation and each new calendar, because the points, the rewards or
    // the pass may have changed.
    Event<> SeasonMerged;
};

// For objects that only listen while a season is on.
struct ISeasonPassFeatureInitializer {
    virtual ~ISeasonPassFeatureInitializer() = default;
    virtual void Initialize() = 0;
    virtual void Teardown() = 0;
};

struct ISeasonPassFeatureInitializerRegistry {
    virtual ~ISeasonPassFeatureInitializerRegistry() = default;
    // Call this while modules are created. All are initialized and torn down in this order.
    virtual void RegisterInitializer(ISeasonPassFeatureInitializer& featureInitializer) = 0;
};
