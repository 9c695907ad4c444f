// The season, for all who are part of it: whether one is on, what it holds, and when that changes.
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

// Ask each time: another device's document may replace all of it between two frames.
struct ISeasonPassActiveFeatureRetriever {
    virtual ~ISeasonPassActiveFeatureRetriever() = default;
    // Null without a season. What is changed in the states is kept by Save.
    virtual std::shared_ptr<const SeasonPassMetaData> GetActiveSeasonPassMetaData() const = 0;
    virtual std::shared_ptr<SeasonPassInstanceCustomData> GetActiveSeasonPassInstanceCustomData()
        const = 0;
    virtual SeasonPassTypeCustomData& GetSeasonPassTypeCustomData() const = 0;
    virtual std::optional<FeatureData> GetActiveFeatureData() const = 0;
    virtual void Save() const = 0;
};

// Also false while the configuration has switched seasons off.
struct ISeasonPassActiveFeatureQuerier {
    virtual ~ISeasonPassActiveFeatureQuerier() = default;
    virtual bool HasActiveFeature() const = 0;
    virtual int GetActiveFeatureSecondsLeft() const = 0;  // the largest number: it has no end
    // An active season may be over: it closes on the way to the main screen.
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

// ---------------------------------------------------------------- when one begins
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
        const ISeasonPassFeatureActivationChecker& activationChecker) = 0;  // once each
};

// A season that a merge brings or takes is told in the same way, and each only once.
struct ISeasonPassFeatureEvents {
    virtual ~ISeasonPassFeatureEvents() = default;
    Event<> FeatureActivated, FeatureDeactivated;
    // With each synchronisation and each calendar: perhaps there are other points, claims or
    // presents, or a bought pass.
    Event<> SeasonMerged;
};

// What listens only as long as a season is on.
struct ISeasonPassFeatureInitializer {
    virtual ~ISeasonPassFeatureInitializer() = default;
    virtual void Initialize() = 0;
    virtual void Teardown() = 0;
};

struct ISeasonPassFeatureInitializerRegistry {
    virtual ~ISeasonPassFeatureInitializerRegistry() = default;
    // While modules are built, once each. They begin and end in this order.
    virtual void RegisterInitializer(ISeasonPassFeatureInitializer& featureInitializer) = 0;
};
