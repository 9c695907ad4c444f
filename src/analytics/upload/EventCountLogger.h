// Counts the events of each day, and sends the counts in packages. A package is sent again until a
// collector has accepted or rejected it, or it has expired.
#pragma once
#include "CollectorLoadBalancer.h"
#include "EventCounts.h"
#include "IEventCountLogger.h"
#include "UploadRequestRunner.h"
#include "persistence/store/DeferredRecord.h"

class EventCountLogger : public IEventCountLogger {
public:
    EventCountLogger(const UploadRequestRunner& runner, const IInstallId& installId,
                     const ApplicationData& data, const std::string& environment,
                     CollectorLoadBalancer collectors);

    void LogEvent(const std::string& schemaHash, const std::string& eventName,
                  double unixTimestamp) override;

    void ResetActiveCollector() { collectors_.ResetActiveCollector(); }
    bool IsUploading() const { return isUploading_; }

private:
    void DropExpired();
    void PackageEvents();
    Routine UploadPackages();

    const UploadRequestRunner& runner_;
    const IInstallId& installId_;
    const ApplicationData& data_;
    CollectorLoadBalancer collectors_;
    DeferredRecord<StoredEvents> counts_;  // not yet in a package
    DeferredRecord<StoredPackages> packages_;
    bool isUploading_ = false;
};
