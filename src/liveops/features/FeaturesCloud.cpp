#include "FeaturesCloud.h"

#include "IFeatureManager.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/FeatureRecords.h"
#include "cloud/requests/IRequestFactory.h"
#include "cloud/requests/ITargetingParametersHandler.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "foundation/time/date.h"

#include <stdexcept>

static std::vector<FeatureData> ConvertFeatures(
    const std::optional<std::vector<FeatureDTO>>& features) {
    std::vector<FeatureData> converted;
    for (const FeatureDTO& f : features.value_or(std::vector<FeatureDTO>()))
        converted.push_back({f.Id, f.Type, f.StartAt, f.EndAt, f.MaxDuration, f.MinDuration,
                             std::make_shared<const Json>(
                                 f.Meta.Is() == Json::Kind::Table ? f.Meta : Json::Table({})),
                             f.MetaVersion});
    return converted;
}

static std::map<std::string, int> AcceptedVersions(const IFeatureManager& featureManager) {
    std::map<std::string, int> versions;
    for (const IFeatureTypeHandler* const handler : featureManager.GetAllFeatureHandlers())
        if (!versions.emplace(handler->FeatureType(), handler->MetaDataVersion()).second)
            throw std::logic_error(
                Format("There are two handlers for the feature \"{0}\"", handler->FeatureType()));
    return versions;
}

Routine FeaturesCloud::RefreshFeatures(const IFeatureManager& featureManager,
                                       EnumeratorResult<SynchronizationData> result) {
    result.value.request = ++requests_;
    std::vector<std::string>& running = result.value.reportedRunningFeatureInstances;
    for (const ActivatedFeature& instance : featureManager.GetAllActivatedFeaturesUnfiltered())
        running.push_back(instance->Id());
    return FetchFeatures({.AcceptedVersions = AcceptedVersions(featureManager),
                          .TargetingParameters = targetingParameters_.GetTargetingParameters(),
                          .Running = running},
                         result);
}

Routine FeaturesCloud::FetchFeatures(FeaturesGetParameters parameters,
                                     EnumeratorResult<SynchronizationData> result) {
    auto request = requestFactory_.Create(Endpoints::FeaturesGet, parameters);
    SynchronizationData& data = result.value;
    co_yield request.Execute();
    const FeaturesGetResult& lists = request.GetResult();
    const bool hasLists =
        lists.Available || lists.Unavailable || lists.Upcoming || lists.Unsupported;
    if (!request.GetResponse().WasSuccessful() || !hasLists) {
        data.cloudError =
            "Failed to get upcoming features: " + (request.GetResponse().WasSuccessful()
                                                       ? "the answer has no lists"
                                                       : request.GetResponse().GetErrorInfo());
        co_return;
    }
    data.cloudAvailableFeatures = ConvertFeatures(lists.Available);
    data.cloudUnavailableFeatures = ConvertFeatures(lists.Unavailable);
    data.cloudUpcomingFeatures = ConvertFeatures(lists.Upcoming);
    data.cloudUnsupportedFeatures = ConvertFeatures(lists.Unsupported);
}

Routine FeatureSynchronization::Synchronize(
    EnumeratorResult<std::optional<SynchronizationData>> result) {
    const EnumeratorResult<SynchronizationData> answer;
    co_yield featuresCloud_.RefreshFeatures(featureManager_, answer);
    if (!answer.value.cloudError) result.value = answer.value;
}

// ---------------------------------------------------------------- the next run
UpcomingFeatureSyncMonitor::UpcomingFeatureSyncMonitor(IFeatureManager& featureManager)
    : featureManager_(featureManager),
      listUpdated_(
          featureManager.OnFeatureListUpdated.Connect([this] { OnUpcomingFeatureListUpdated(); })) {
}

std::int64_t UpcomingFeatureSyncMonitor::CalculateNextSyncTime(std::int64_t nextFeatureStart,
                                                               std::int64_t serverTime) {
    constexpr int extraTime = 10;
    return nextFeatureStart < serverTime ? 0 : nextFeatureStart - serverTime + extraTime;
}

void UpcomingFeatureSyncMonitor::OnUpcomingFeatureListUpdated() {
    const auto upcoming = featureManager_.GetAllCloudUpcomingFeatures();
    if (upcoming.empty()) return;
    const auto seconds =
        CalculateNextSyncTime(upcoming.front().StartUnixTime, featureManager_.ServerTime());
    if (seconds > 0) timer_.Start(RefreshAfter(seconds));
}

// Compares dates instead of counting frame times, because the machine may sleep in the meantime.
Routine UpcomingFeatureSyncMonitor::RefreshAfter(std::int64_t seconds) {
    const DateTime due = DateTime::UtcNow() + TimeSpan::FromSeconds(double(seconds));
    co_yield FiberHelper::WaitUntil([due] { return DateTime::UtcNow() >= due; });
    featureManager_.UpdateFeatureLists();
}
