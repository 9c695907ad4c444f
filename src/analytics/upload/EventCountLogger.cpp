/*
 * Moves counts through two stored records: LogEvent raises a count, PackageEvents turns the counts
 * into packages, and UploadPackages sends these one by one from the front. Only LogEvent starts an
 * upload, so after a failure the next try waits for the next event. Meanwhile isUploading_ keeps a
 * second upload from starting.
 */
#include "EventCountLogger.h"

#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/records/json_serializer.h"
#include "persistence/store/IInstallId.h"

using analytics::ReturnCode;

EventCountLogger::EventCountLogger(const UploadRequestRunner& runner, const IInstallId& installId,
                                   const ApplicationData& data, const std::string& environment,
                                   CollectorLoadBalancer collectors)
    : runner_(runner),
      installId_(installId),
      data_(data),
      collectors_(std::move(collectors)),
      counts_("ECVS_", "CountsStore" + environment),
      packages_("ECVS_", "PackagesStore" + environment) {
    DropExpired();
}

void EventCountLogger::DropExpired() {
    StoredEvents counts = counts_.Get();
    const auto isOld = [](const auto& count) {
        const auto keys = EventStorageKeys::FromKey(count.first);
        return !keys || IsExpired(keys->Date);
    };
    if (std::erase_if(counts.Events, isOld)) counts_.Change() = std::move(counts);
    StoredPackages packages = packages_.Get();
    if (std::erase_if(packages.Packages, [](const auto& one) { return IsExpired(one.EventDate); }))
        packages_.Change() = std::move(packages);
}

// New counts are only packaged when all earlier packages have been sent.
void EventCountLogger::LogEvent(const std::string& schemaHash, const std::string& eventName,
                                double unixTimestamp) {
    const EventStorageKeys keys{schemaHash, eventName, data_.VersionCode, data_.VersionName,
                                DayOf(unixTimestamp)};
    ++counts_.Change().Events[keys.ToKey()];
    if (isUploading_) return;
    // Happens without an install id too: the first count is packaged and waits, and later ones
    // gather in counts_ until the packages are gone.
    if (packages_.Get().Packages.empty()) PackageEvents();
    if (installId_.IsSet()) FiberCtrl::Pool().Run(UploadPackages(), StepOnce::Yes);
}

// Replaces the whole list, so it may only run when no package is left in it.
void EventCountLogger::PackageEvents() {
    packages_.Change().Packages = CreatePackages(counts_.Get(), data_);
    counts_.Change().Events.clear();
}

// Packages that a collector rejects count as delivered, because no collector would ever accept
// them.
Routine EventCountLogger::UploadPackages() {
    isUploading_ = true;
    // Covers the early returns below as well; if the flag stayed set, LogEvent would not start
    // another upload.
    co_yield OnExit([this] { isUploading_ = false; });
    while (!packages_.Get().Packages.empty()) {
        EnumeratorResult<ReturnCode> code;
        co_yield runner_.Upload(collectors_.ActiveCollector() + std::string(analytics::countsPath),
                                JsonSerializer::Encode(packages_.Get().Packages.front()), code);
        // Must be tested before the next condition, since -10000 is also below RetryLater (-1000).
        // The package and the collector stay as they are.
        if (code == ReturnCode::ClientConnectionError) co_return;
        if (code <= ReturnCode::RetryLater) {
            collectors_.FailoverToNextCollector();
            co_return;
        }
        auto& packages = packages_.Change().Packages;
        packages.erase(packages.begin());
        // Picks up what was counted during the upload; if that is nothing, the list stays empty
        // and the loop ends.
        if (packages.empty()) PackageEvents();
    }
}
