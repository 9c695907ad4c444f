#include "FeatureManagerAnalytics.h"

#include "IFeatureTypeHandler.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/collections/contains.h"
#include "foundation/records/json_serializer.h"
#include "foundation/records/type_name.h"
#include "foundation/text/errors.h"
#include "foundation/time/date_helper.h"

// ---------------------------------------------------------------- events
namespace {
struct FeatureEventBase : BasicEvent {
    FeatureEventBase() = default;
    explicit FeatureEventBase(const FeatureData& featureData)
        : FeatureType(featureData.Type), FeatureInstanceId(featureData.Id) {
        if (!featureData.MetaData) return;
        const Json* const isLocal = featureData.MetaData->Find("isLocal");
        IsLocal = isLocal && isLocal->Boolean();
    }

    OptionalParam<std::string> FeatureType, FeatureInstanceId;
    OptionalParam<bool> IsLocal;
    void Members(MemberList& m) override {
        m("FeatureType", FeatureType);
        m("FeatureInstanceId", FeatureInstanceId);
        m("IsLocal", IsLocal);
        BasicEvent::Members(m);
    }
};

// Events that only differ in their names.
template <auto name> struct FeatureEvent : FeatureEventBase {
    using FeatureEventBase::FeatureEventBase;
    EventInfo Info() const override { return {.name = name(), .category = "Features"}; }
};
using FeatureStartedEvent = FeatureEvent<[] { return "featureStarted"; }>;
using FeatureStartedFromMergeEvent = FeatureEvent<[] { return "featureStartedFromMerge"; }>;
using FeatureEndedEvent = FeatureEvent<[] { return "featureEnded"; }>;
using FeatureEndedFromMergeEvent = FeatureEvent<[] { return "featureEndedFromMerge"; }>;
using FeatureEndedDueToExpirationAndMissingMetaDataEvent =
    FeatureEvent<[] { return "featureEndedDueToExpirationAndMissingMetaData"; }>;
using FeatureRemovedFromDashboardEvent = FeatureEvent<[] { return "featureRemovedFromDashboard"; }>;
using FeatureAvailableEvent = FeatureEvent<[] { return "featureAvailable"; }>;

struct FeatureReceivedEvent : FeatureEventBase {
    FeatureReceivedEvent() = default;
    explicit FeatureReceivedEvent(const FeatureData& featureData)
        : FeatureEventBase(featureData),
          StartDate(ToText(DateHelper::GetDateTimeFromUnixTimestamp(featureData.StartUnixTime))) {}

    OptionalParam<std::string> StartDate;
    EventInfo Info() const override { return {.name = "featureReceived", .category = "Features"}; }
    void Members(MemberList& m) override {
        m("StartDate", StartDate, "In universal time");
        FeatureEventBase::Members(m);
    }
};

struct FeatureUnAvailableEvent : FeatureEventBase {
    FeatureUnAvailableEvent() = default;
    FeatureUnAvailableEvent(const FeatureData& featureData, std::string_view reason)
        : FeatureEventBase(featureData), Reason(reason) {}

    RequiredParam<std::string> Reason;
    EventInfo Info() const override {
        return {.name = "featureUnavailable", .category = "Features"};
    }
    void Members(MemberList& m) override {
        m("Reason", Reason);
        FeatureEventBase::Members(m);
    }
};

struct FeatureDisappearedEvent : BasicEvent {
    RequiredParam<std::string> FeatureInstanceId;
    EventInfo Info() const override {
        return {.name = "featureDisappeared", .category = "Features"};
    }
    void Members(MemberList& m) override {
        m("FeatureInstanceId", FeatureInstanceId);
        BasicEvent::Members(m);
    }
};

struct ErrorReportingFixedIncompatibleFeatureDataTypes : AnalyticsEvent {
    RequiredParam<std::string> FeatureTypeData, CurrentData, ExpectedData;
    EventInfo Info() const override {
        return {.name = "errorReportingFixedIncompatibleFeatureDataTypes", .category = "Features"};
    }
    void Members(MemberList& m) override {
        m("FeatureTypeData", FeatureTypeData);
        m("CurrentData", CurrentData);
        m("ExpectedData", ExpectedData);
    }
};

std::string ClassOf(const IFeatureTypeHandler& handler) { return NameOf(typeid(handler)); }

std::string AsJson(const ActivatedFeatureInstanceData* instance) {
    return instance ? JsonSerializer::Encode(*instance) : "null";
}
}  // namespace

void AddFeatureEvents(EventClasses& events) {
    events.Add<FeatureStartedEvent>();
    events.Add<FeatureStartedFromMergeEvent>();
    events.Add<FeatureEndedEvent>();
    events.Add<FeatureEndedFromMergeEvent>();
    events.Add<FeatureEndedDueToExpirationAndMissingMetaDataEvent>();
    events.Add<FeatureRemovedFromDashboardEvent>();
    events.Add<FeatureAvailableEvent>();
    events.Add<FeatureReceivedEvent>();
    events.Add<FeatureUnAvailableEvent>();
    events.Add<FeatureDisappearedEvent>();
    events.Add<ErrorReportingFixedIncompatibleFeatureDataTypes>();
}

// ---------------------------------------------------------------- the life of a run
using Features = FeatureManagerAnalytics;

void Features::LogFeatureActivatedEvent(const FeatureData& featureData) {
    analytics_.LogEvent(FeatureStartedEvent(featureData));
}
void Features::LogFeatureActivatedFromMergeEvent(const FeatureData& featureData) {
    analytics_.LogEvent(FeatureStartedFromMergeEvent(featureData));
}
void Features::LogFeatureDeactivatedEvent(const FeatureData& featureData) {
    analytics_.LogEvent(FeatureEndedEvent(featureData));
}
void Features::LogFeatureDeactivatedFromMergeEvent(const FeatureData& featureData) {
    analytics_.LogEvent(FeatureEndedFromMergeEvent(featureData));
}
void Features::LogFeatureEndedDueToExpirationAndMissingMetaDataEvent(
    const FeatureData& featureData) {
    analytics_.LogEvent(FeatureEndedDueToExpirationAndMissingMetaDataEvent(featureData));
}
void Features::LogFeatureRemovedFromDashboardEvent(const FeatureData& featureData) {
    analytics_.LogEvent(FeatureRemovedFromDashboardEvent(featureData));
}
void Features::LogFeatureAvailableEvent(const FeatureData& featureData) {
    analytics_.LogEvent(FeatureAvailableEvent(featureData));
}
void Features::LogFeatureUnAvailableEvent(const FeatureData& featureData, std::string_view reason) {
    analytics_.LogEvent(FeatureUnAvailableEvent(featureData, reason));
}

void Features::SaveReceived() {
    constexpr std::size_t maxEntries = 100;
    auto& ids = received_.LoggedFeatures;
    if (ids.size() > maxEntries) ids.erase(ids.begin(), ids.end() - maxEntries);
    storage_.Save(received_);
}

void Features::LogFeatureReceivedEvent(const FeatureData& featureData) {
    if (Contains(received_.LoggedFeatures, featureData.Id)) return;
    received_.LoggedFeatures.push_back(featureData.Id);
    SaveReceived();
    analytics_.LogEvent(FeatureReceivedEvent(featureData));
}

void Features::LogFeatureDisappearedEvent(const std::vector<FeatureData>& listed) {
    auto& ids = received_.LoggedFeatures;
    const auto gone = std::stable_partition(ids.begin(), ids.end(), [&](const std::string& id) {
        return Contains(listed, id, &FeatureData::Id);
    });
    const std::vector disappeared(gone, ids.end());
    if (disappeared.empty()) return;
    ids.erase(gone, ids.end());
    SaveReceived();
    for (const std::string& id : disappeared) {
        FeatureDisappearedEvent event;
        event.FeatureInstanceId = id;
        analytics_.LogEvent(event);
    }
}

// ---------------------------------------------------------------- states that shouldn't occur
void Features::LogClientErrorEvent(std::string name, const std::exception* why,
                                   std::initializer_list<OptionalParam<std::string>> data) {
    analytics_.LogEvent(ClientErrorEvent(std::move(name), CallStack(), why, data));
}

void Features::LogMergeMultipleFailed(Handler handler, const FeatureTypeData& current,
                                      const FeatureTypeData& cloud, const std::exception& why) {
    LogClientErrorEvent(
        "MergeMultipleFailed", &why,
        {ClassOf(handler), JsonSerializer::Encode(current), JsonSerializer::Encode(cloud)});
}
void Features::LogMergeSingleFailed(Handler handler, Instance current, Instance cloud,
                                    const std::exception& why) {
    LogClientErrorEvent("MergeSingleFailed", &why,
                        {ClassOf(handler), AsJson(current), AsJson(cloud)});
}
void Features::LogFailedUpgradingMetaData(Handler handler, Instance instance, int metaVersion,
                                          const std::exception& why) {
    LogClientErrorEvent("FailedUpgradingMetaData", &why,
                        {ClassOf(handler), AsJson(instance), std::to_string(metaVersion)});
}
void Features::LogCleanedInvalidFeatureState(Handler handler, Instance first, Instance second,
                                             Instance merged) {
    LogClientErrorEvent("CleanedInvalidFeatureState", nullptr,
                        {ClassOf(handler), AsJson(first), AsJson(second), AsJson(merged)});
}
void Features::LogEndingNullFeatureInstance(Handler handler,
                                            const FeatureTypeData& featureTypeData) {
    LogClientErrorEvent("EndingNullFeatureInstance", nullptr,
                        {ClassOf(handler), JsonSerializer::Encode(featureTypeData)});
}

void Features::LogFixedIncompatibleFeatureDataTypes(const FeatureTypeData& featureTypeData,
                                                    std::string_view expectedClass) {
    ErrorReportingFixedIncompatibleFeatureDataTypes event;
    event.FeatureTypeData = JsonSerializer::Encode(featureTypeData);
    event.CurrentData = featureTypeData.customData.className;
    event.ExpectedData = expectedClass;
    analytics_.LogEvent(event);
}

// ---------------------------------------------------------------- availability
void FeatureAvailabilityModel::Update(const FeatureData& featureData, bool isAvailable,
                                      bool isMetaDataVersionCompatible) {
    const auto known = state_.Availability.find(featureData.Id);
    if (known != state_.Availability.end() && known->second == isAvailable) return;
    if (isAvailable)
        analytics_.LogFeatureAvailableEvent(featureData);
    else
        analytics_.LogFeatureUnAvailableEvent(
            featureData, isMetaDataVersionCompatible ? "other" : "metaDataVersionIncompatible");
    state_.Availability[featureData.Id] = isAvailable;
    storage_.Save(state_);
}

void FeatureAvailabilityModel::EnsureFeatureIsRemoved(const std::string& featureId) {
    if (state_.Availability.erase(featureId)) storage_.Save(state_);
}

void FeatureManagerBasicEventDecorator::Decorate(BasicEvent& event) const {
    std::string types = names_.GetCommaSeparatedListOfActiveFeatureTypes();
    if (!types.empty())
        event.SetFeatureManagerParameters(std::move(types),
                                          names_.GetCommaSeparatedListOfActiveFeatureIds());
}
