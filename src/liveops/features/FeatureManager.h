// Keeps the runs in the calendar, and those in which the player takes part. IFeatureManager
// explains the terms.
#pragma once
#include "FeatureManagerAnalytics.h"
#include "FeatureMergeUtil.h"
#include "FeatureNotifications.h"
#include "FeatureTime.h"
#include "FeaturesCloud.h"
#include "IFeatureManager.h"
#include "IUnfilteredFeatures.h"
#include "PersistedFeaturesMetaDataCache.h"

enum class AvailabilityState : std::uint8_t { Upcoming, Available, Unavailable };

class FeatureManager : public IFeatureManager,
                       public IFeaturesObserver,
                       public IUnfilteredFeatures,
                       public IFeatureMergeUtilService,
                       public IActiveFeatureNames {
public:
    FeatureManager(ITimeTracker& timeTracker, IUserSettings& userSettings, IAnalytics& analytics,
                   IRequestFactory& requestFactory,
                   const ITargetingParametersHandler& targetingParameters, IScheduler& scheduler);

    void RegisterFeatureHandler(IFeatureTypeHandler& featureTypeHandler) override;
    const std::vector<IFeatureTypeHandler*>& GetAllFeatureHandlers() const override {
        return handlers_;
    }

    // ---- time
    std::int64_t ServerTime() const override { return time_.ServerTime(); }
    bool HasServerTime() const override { return time_.ServerTimeStamp() != 0; }
    void ServerTimeUpdated(std::int64_t serverTime);
    bool StartsInFuture(Instance instance) const override;  // by more than ten minutes
    // Drops runs that began too early because the clock was ahead, unless the player has made
    // progress in them. Returns true if it has dropped any.
    bool DropEarlyRuns();
    int GetTimeLeftToFeatureDurationEnd(Instance instance) const override {
        return FeatureTime::DurationLeft(instance, ServerTime());
    }
    int GetStabilizedTimeLeftToFeatureDurationEnd(Instance instance) const override {
        return FeatureTime::DurationLeft(instance, time_.StabilizedServerTime());
    }
    int GetStabilizedTimeLeftToFeatureDurationEnd(Handler handler) const override;
    int GetTimeLeftToFeatureStart(const FeatureData& featureData) const override {
        return FeatureTime::Left(featureData.StartUnixTime, ServerTime());
    }
    int GetStabilizedTimeLeftToFeatureActivationWindowClose(
        const FeatureData& featureData) const override;

    // ---- what the player takes part in
    ActivatedFeature GetActivatedFeature(Handler handler) const override;
    ActivatedFeature GetActivatedFeature(Handler handler, std::string_view id) const override;
    std::vector<ActivatedFeature> GetActivatedFeatures(Handler handler) const override;
    std::vector<ActivatedFeature> GetAllActivatedFeatures() const override;
    std::vector<ActivatedFeature> GetAllActivatedFeaturesUnfiltered() const override;
    std::vector<ActivatedFeature> GetActiveFeaturesForHandler(Handler handler) const override {
        return GetFeatureTypeData(handler).ActivatedFeatureInstanceDatas;
    }
    bool HasActiveFeature(Handler handler) const override {
        return !GetActivatedFeatures(handler).empty();
    }
    std::string GetCommaSeparatedListOfActiveFeatureIds() const override {
        return ListActiveFeatures(&FeatureData::Id);
    }
    std::string GetCommaSeparatedListOfActiveFeatureTypes() const override {
        return ListActiveFeatures(&FeatureData::Type);
    }

    // ---- what the calendar has
    AvailabilityState GetAvailabilityForFeature(const FeatureData& featureData) const;
    std::optional<FeatureData> GetAvailableFeature(Handler handler) const override;
    std::vector<FeatureData> GetAvailableFeatures(Handler handler) const override;
    std::optional<FeatureData> GetFeature(Handler handler) const override;
    std::optional<FeatureData> GetFeature(Handler handler, std::string_view id) const override;
    std::vector<FeatureData> GetAllFeaturesForHandler(Handler handler) const override;
    std::vector<FeatureData> GetAvailableFeaturesForHandler(Handler handler) const override;
    std::vector<FeatureData> GetAllCloudAvailableFeatures() const override {
        return WithoutDeactivated(available_);
    }
    std::vector<FeatureData> GetAllCloudUnavailableFeatures() const override {
        return WithoutDeactivated(unavailable_);
    }
    std::vector<FeatureData> GetAllCloudUpcomingFeatures() const override {
        return WithoutDeactivated(upcoming_);
    }
    std::vector<std::string> GetDeactivatedFeatureIds() const override;
    bool IsFeatureDeactivated(std::string_view id) const override;
    bool HasEndedTooEarly(std::string_view id) const override;

    // ---- beginning and ending
    bool CanActivateFeature(Handler handler) const override;
    bool CanActivateFeature(Handler handler, const FeatureData& featureData) const override;
    ActivatedFeature ActivateFeature(Handler handler) override;
    ActivatedFeature ActivateFeature(Handler handler, const FeatureData& featureData) override;
    bool CanActivateLocalFeature(Handler handler) const override;
    ActivatedFeature ActivateLocalFeature(Handler handler, int duration, Json metaData) override;
    bool ShouldDeactivateFeature(Handler handler) const override;
    bool ShouldDeactivateFeature(Handler handler, Instance instance) const override;
    void DeactivateFeature(Handler handler) override;
    void DeactivateFeature(Handler handler, Instance instance) override;
    void Save() override;

    // ---- calendar updates
    void UpdateFeatureLists() override;
    bool IsUpdatingFeatureList() const override { return !updateFiber_.IsTerminated(); }
    void OnReceiveFeaturesFromServer(const SynchronizationData& synchronizationData) override;
    ICloudSynchronizable& Synchronization() { return synchronization_; }

    // ---- events in the program
    void FadedToBlack();
    void ApplicationWillEnterForeground();
    // Local runs that another device has begun arrive without metadata. This adds it.
    void EnsureMetaDataExistForAllLocalFeatures();

private:
    std::shared_ptr<FeatureManagerPersistableState> Document() const;
    FeatureManagerPersistableState& State() const;  // cleaned, so every handler can read its type
    void CleanType(Handler handler) const;
    void OnJoinedRunFound(const std::string& id) override;
    void OnRunsMerged(Handler handler, const std::vector<ActivatedFeature>& before,
                      const std::vector<ActivatedFeature>& after) override;
    void OnRunDropped(const ActivatedFeature& run, const ActivatedFeature& last) override;
    void ReportDroppedRuns();
    void MarkAsUnpaid(const std::string& run);
    FeaturePrizes GetUnpaidPrizes(const ActivatedFeature& run, const ActivatedFeature& last,
                                  const std::function<FeaturePrizes()>& getOpen);
    FeatureTypeData& GetFeatureTypeData(Handler handler) const;
    FeatureCustomData& GetTypeCustomData(Handler handler) const override;
    std::shared_ptr<const void> ReadMetaData(const FeatureData& featureData,
                                             const FeatureMetaDataClass& dataClass) const override;
    bool IsFeatureTypeReadyToUse(Handler handler) const;
    void VerifySingleInstanceFeature(Handler handler) const;
    std::string ListActiveFeatures(std::string FeatureData::* member) const;
    std::vector<FeatureData> WithoutDeactivated(std::vector<FeatureData> list) const;

    // Returns null if the player was no longer in this run. If canPay is false, a run with an end
    // date can go on if another device can pay.
    ActivatedFeature DeactivateFeatureInstance(Handler handler, Instance instance,
                                               bool canPay = true);
    bool UpgradeMetaData(Handler handler, const ActivatedFeature& instance);
    void UpgradeOutdatedMetaData(Handler handler);

    Routine UpdateFeatureListsInternal();
    void PruneSingleInstanceTypes();
    void UpdateFeatureDatasInFeatureHandlers(const std::vector<FeatureData>& listed,
                                             const std::vector<std::string>& reported);
    bool CanReadMetaData(const FeatureData& latest) const;
    void UpdateMetaDataCache();
    void DeactivateExpiredFeaturesWithMissingMetaData(const std::vector<std::string>& reported);

    IUserSettings& userSettings_;
    mutable FeatureManagerAnalytics analytics_;
    FeatureAvailabilityModel availability_{analytics_};
    PersistedFeaturesMetaDataCache metaDataCache_;
    FeatureTime time_;
    FeatureNotifications notifications_;
    FeaturesCloud cloud_;
    mutable FeatureMergeUtil merger_{analytics_, *this};

    std::vector<IFeatureTypeHandler*> handlers_;
    std::vector<FeatureData> available_, unavailable_, upcoming_, unsupported_;
    int lastAnsweredRequest_ = 0;
    // Runs that the current merge has dropped, each with its last common state, or null.
    std::vector<std::pair<ActivatedFeature, ActivatedFeature>> droppedRuns_;
    mutable std::weak_ptr<FeatureManagerPersistableState> cleanedDocument_;

    struct ReadMetaDataEntry {
        std::shared_ptr<const Json> table;  // so that the key's address isn't reused
        std::shared_ptr<const void> value;  // null if it couldn't be read
    };
    mutable std::map<std::pair<const Json*, const MemberType*>, ReadMetaDataEntry> readMetaData_;

    FeatureSynchronization synchronization_{cloud_, *this, *this};
    Connection documentSaved_;  // the document may be a new one, which still needs its merger
    Connection merged_;
    Fiber updateFiber_;
};
