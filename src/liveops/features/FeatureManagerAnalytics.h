// The analytics events about live features.
#pragma once
#include "FeatureTypeData.h"
#include "IActiveFeatureNames.h"
#include "analytics/events/EventDecorators.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <map>

class EventClasses;
struct IAnalytics;
struct IFeatureTypeHandler;

void AddFeatureEvents(EventClasses& events);

class FeatureManagerAnalytics {
public:
    using Handler = const IFeatureTypeHandler&;
    using Instance = const ActivatedFeatureInstanceData*;

    explicit FeatureManagerAnalytics(IAnalytics& analytics) : analytics_(analytics) {}

    void LogFeatureActivatedEvent(const FeatureData& featureData);
    void LogFeatureActivatedFromMergeEvent(const FeatureData& featureData);
    void LogFeatureDeactivatedEvent(const FeatureData& featureData);
    void LogFeatureDeactivatedFromMergeEvent(const FeatureData& featureData);
    void LogFeatureEndedDueToExpirationAndMissingMetaDataEvent(const FeatureData& featureData);
    void LogFeatureRemovedFromDashboardEvent(const FeatureData& featureData);
    void LogFeatureAvailableEvent(const FeatureData& featureData);
    void LogFeatureUnAvailableEvent(const FeatureData& featureData, std::string_view reason);

    // A run is only logged as received once, as long as the calendar lists it.
    void LogFeatureReceivedEvent(const FeatureData& featureData);
    void LogFeatureDisappearedEvent(const std::vector<FeatureData>& listed);

    // States that shouldn't occur. Missing runs are null.
    void LogMergeMultipleFailed(Handler, const FeatureTypeData& current,
                                const FeatureTypeData& cloud, const std::exception& why);
    void LogMergeSingleFailed(Handler, Instance current, Instance cloud, const std::exception& why);
    void LogFailedUpgradingMetaData(Handler, Instance instance, int metaVersion,
                                    const std::exception& why);
    void LogCleanedInvalidFeatureState(Handler, Instance first, Instance second, Instance merged);
    void LogEndingNullFeatureInstance(Handler, const FeatureTypeData& featureTypeData);
    void LogFixedIncompatibleFeatureDataTypes(const FeatureTypeData& featureTypeData,
                                              std::string_view expectedClass);
    void LogClientErrorEvent(std::string name, const std::exception* why,
                             std::initializer_list<OptionalParam<std::string>> data = {});

private:
    struct ReceivedFeatures {
        std::vector<std::string> LoggedFeatures;  // ids, the oldest first
        void Members(MemberList& m) { m("LoggedFeatures", LoggedFeatures); }
    };
    void SaveReceived();

    IAnalytics& analytics_;
    PlayerPrefsSignedString slot_{"FeatureManager", "ReceivedFeatureEvents"};
    LocalStorageJSONObject<ReceivedFeatures> storage_{slot_};
    ReceivedFeatures received_ = storage_.Load();
};

// Reports to analytics whether a run can begin on this device: once at first, and then after each
// change.
class FeatureAvailabilityModel {
public:
    explicit FeatureAvailabilityModel(FeatureManagerAnalytics& analytics) : analytics_(analytics) {}

    void Update(const FeatureData& featureData, bool isAvailable, bool isMetaDataVersionCompatible);
    void EnsureFeatureIsRemoved(const std::string& featureId);

private:
    struct PersistableState {
        std::map<std::string, bool> Availability;  // as last reported
        void Members(MemberList& m) { m("FeatureAvailability", Availability); }
    };

    FeatureManagerAnalytics& analytics_;
    PlayerPrefsSignedString slot_{"FeatureAvailabilityModel", "PersistedState"};
    LocalStorageJSONObject<PersistableState> storage_{slot_};
    PersistableState state_ = storage_.Load();
};

class FeatureManagerBasicEventDecorator : public EventDecorator<BasicEvent> {
public:
    explicit FeatureManagerBasicEventDecorator(const IActiveFeatureNames& names) : names_(names) {}
    void Decorate(BasicEvent& event) const override;

private:
    const IActiveFeatureNames& names_;
};
