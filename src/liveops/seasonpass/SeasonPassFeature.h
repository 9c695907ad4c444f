// Decides when seasons begin and end, and merges the states of two devices.
#pragma once
#include "ISeasonPassFeature.h"
#include "SeasonPassState.h"
#include "liveops/features/FeatureActivation.h"

class FeatureLocks;
struct FeatureManagerPersistableState;
struct IApplicationLifeCycleEvents;
struct IMainLevels;
template <class T> struct IConfigGetter;

// The "SeasonPass2" section of the configuration.
struct SeasonPassConfig {
    bool FeatureEnabled = false;
    int LevelRequired = 0;
    void Members(MemberList& m);
};

struct SeasonPassFeatureHandler : FeatureTypeHandler<SeasonPassInstanceCustomData,
                                                     SeasonPassMetaData, SeasonPassTypeCustomData> {
    static constexpr auto FEATURE_TYPE_ID = "season-pass-2";
    std::string_view FeatureType() const override { return FEATURE_TYPE_ID; }
    int MetaDataVersion() const override { return 2; }
    std::optional<Json> UpgradeMetaData(const Json& metaData, int, int) const override {
        return metaData;
    }
    bool HasProgress(const ActivatedFeatureInstanceData& run,
                     const IUserSettings& document) const override;
    void MergeFeatureInstanceStates(SeasonPassInstanceCustomData& toMerge,
                                    const SeasonPassInstanceCustomData& current,
                                    const SeasonPassInstanceCustomData& cloud) const override;
    void MergeFeatureTypeState(SeasonPassTypeCustomData& toMerge,
                               const SeasonPassTypeCustomData& current,
                               const SeasonPassTypeCustomData& cloud) const override;
};

// Call this when an older save replaces the current one. Adds what was paid for since, except
// passes of seasons that are over.
void KeepPassesOf(FeatureManagerPersistableState& replaced,
                  FeatureManagerPersistableState& restored);

class SeasonPassFeatureActivation : public FeatureActivationBase<SeasonPassMetaData>,
                                    public ISeasonPassActiveFeatureRetriever {
public:
    SeasonPassFeatureActivation(IFeatureManager& featureManager,
                                const SeasonPassFeatureHandler& featureHandler,
                                const ISeasonPassFeatureActivationChecker& activationChecker,
                                const IConfigGetter<SeasonPassConfig>& config);

    bool FeatureEnabled() const override;
    void DeactivateFeature() override;

    std::shared_ptr<const SeasonPassMetaData> GetActiveSeasonPassMetaData() const override;
    std::shared_ptr<SeasonPassInstanceCustomData> GetActiveSeasonPassInstanceCustomData()
        const override;
    SeasonPassTypeCustomData& GetSeasonPassTypeCustomData() const override;
    std::optional<FeatureData> GetActiveFeatureData() const override;
    void Save() const override { featureManager.Save(); }

private:
    // Moves passes to the next season if their own one won't pay for them: a wrong clock ended it
    // too early, or another machine ended it without knowing about them.
    void MoveUnpaidPassesToNextSeason() const;
    bool EndedWithoutPaying(const std::string& season) const;

    bool ShouldActivateFeatureInternal(const SeasonPassMetaData& metaData) const override;
    void SetupFeatureInstance(ActivatedFeatureInstanceData& activatedFeatureInstance) override;

    const SeasonPassFeatureHandler& handler_;
    const ISeasonPassFeatureActivationChecker& activationChecker_;
    const IConfigGetter<SeasonPassConfig>& config_;
    mutable std::string loggedFault_;  // the last error that was logged, to log it only once
    const Connection listUpdated_;
};

class SeasonPassActiveFeatureQuerier : public ISeasonPassActiveFeatureQuerier {
public:
    explicit SeasonPassActiveFeatureQuerier(const IFeatureActivation& activation)
        : activation_(activation) {}
    bool HasActiveFeature() const override {
        return activation_.HasActiveFeature() && activation_.FeatureEnabled();
    }
    int GetActiveFeatureSecondsLeft() const override { return activation_.GetSecondsLeft(); }
    bool HasTimeLeft() const override {
        return HasActiveFeature() && !activation_.ShouldDeactivateFeature();
    }

private:
    const IFeatureActivation& activation_;
};

class SeasonPassSetupRetriever : public ISeasonPassSetupRetriever {
public:
    explicit SeasonPassSetupRetriever(const ISeasonPassActiveFeatureRetriever& season)
        : season_(season) {}
    std::vector<SeasonPassStageSetup> GetStageSetups() const override;
    std::vector<SeasonPassPurchaseSetup> GetPurchaseSetups() const override;

private:
    const ISeasonPassActiveFeatureRetriever& season_;
};

class SeasonPassIntroShownStorage : public ISeasonPassIntroShownStorage {
public:
    explicit SeasonPassIntroShownStorage(const ISeasonPassActiveFeatureRetriever& season)
        : season_(season) {}
    bool HasShowIntro() const override;
    void MarkIntroAsShown() override;

private:
    const ISeasonPassActiveFeatureRetriever& season_;
};

// ---------------------------------------------------------------- when a season may begin
class SeasonPassProgressChecker : public ISeasonPassProgressChecker,
                                  public ISeasonPassFeatureActivationChecker {
public:
    SeasonPassProgressChecker(const IConfigGetter<SeasonPassConfig>& config,
                              const IMainLevels& mainLevels)
        : config_(config), mainLevels_(mainLevels) {}
    bool HasEnoughProgress() const override;
    bool CanActivateFeature() const override { return HasEnoughProgress(); }

private:
    const IConfigGetter<SeasonPassConfig>& config_;
    const IMainLevels& mainLevels_;
};

// Keeps seasons from being announced to players who can't play them yet.
class SeasonPassLock {
public:
    SeasonPassLock(FeatureLocks& locks, const IConfigGetter<SeasonPassConfig>& config,
                   const IMainLevels& mainLevels);

private:
    const SeasonPassProgressChecker progress_;
};

class SeasonPassFeatureActivationCheckerRegistry
    : public ISeasonPassFeatureActivationChecker,
      public ISeasonPassFeatureActivationCheckerRegistry {
public:
    bool CanActivateFeature() const override;
    void RegisterFeatureActivationChecker(
        const ISeasonPassFeatureActivationChecker& activationChecker) override;

private:
    std::vector<const ISeasonPassFeatureActivationChecker*> checkers_;
};

// ---------------------------------------------------------------- events
class SeasonPassFeatureEvents : public ISeasonPassFeatureEvents {
public:
    SeasonPassFeatureEvents(IFeatureManager& features, IFeatureActivation& activation);

private:
    void RaiseChanges();

    const IFeatureActivation& activation_;
    std::string reportedSeason_;  // the season that was last reported; empty if none
    const Connection connections_[4];
};

class SeasonPassFeatureInitializer : public ISeasonPassFeatureInitializerRegistry {
public:
    // Nothing is initialized before the game has booted.
    SeasonPassFeatureInitializer(IApplicationLifeCycleEvents& lifeCycle,
                                 ISeasonPassFeatureEvents& featureEvents,
                                 const ISeasonPassActiveFeatureQuerier& querier);
    void RegisterInitializer(ISeasonPassFeatureInitializer& featureInitializer) override;

private:
    void Initialize();
    void ForAll(void (ISeasonPassFeatureInitializer::*step)()) const;

    ISeasonPassFeatureEvents& featureEvents_;
    const ISeasonPassActiveFeatureQuerier& querier_;
    std::vector<ISeasonPassFeatureInitializer*> initializers_;
    Connection activated_, deactivated_;
    const Connection booted_;
};
