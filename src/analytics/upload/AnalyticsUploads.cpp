/*
 * Routes events to two groups of collectors that share the same services but have their own
 * runners, stores and counters. An event passes from AnalyticsUploads to production, and to
 * staging if the device was chosen, and each group then picks the store for registered or for
 * unregistered devices. Storing and uploading are separate routines. Counts take their own path
 * through LogEvent, and the counter sends them itself.
 */
#include "AnalyticsUploads.h"

#include "analytics/events/AnalyticsLog.h"
#include "foundation/fibers/fiber_helper.h"
#include "persistence/store/IInstallId.h"

namespace {
// AddCollector in service/subjects/Collector.cpp must have the same paths. Devices whose first
// collector doesn't exist would never deliver their counts.
const std::vector<std::string> productionCollectors = {"service:/main", "service:/eu"},
                               stagingCollectors = {"service:/staging"};
}  // namespace

// ---------------------------------------------------------------- one group of collectors
AnalyticsEnvironment::AnalyticsEnvironment(const std::string& name,
                                           const std::string& unregisteredEventsSlot,
                                           const std::vector<std::string>& collectUrls,
                                           const Services& given)
    : services(given),
      registeredRunner(given.data, &given.installId, name, given.web, given.mayLeave),
      unregisteredRunner(given.data, nullptr, name, given.web, given.mayLeave),
      events(registeredRunner, given.installId, name, {given.data, collectUrls}),
      unregisteredEvents(unregisteredRunner, unregisteredEventsSlot, {given.data, collectUrls}),
      eventCounter(registeredRunner, given.installId, given.data, name, {given.data, collectUrls}) {
    Log::Info(analyticsLog,
              "KorvaneAnalytics/EventStore/ctor - environment={0}, appId={1}, userId=***", name,
              given.data.AppId);
}

// An event that isn't meant for unregistered devices goes to the main store whether or not the
// install id is set yet. For the others, neither branch runs once there is an id.
Routine AnalyticsEnvironment::DoStoreEvent(SerializedEvent event) {
    if (!services.isForUnregisteredDevice(event.EventName))
        co_yield events.DoStoreEvent(std::move(event));
    else if (!services.installId.IsSet())
        co_yield unregisteredEvents.DoStoreEvent(std::move(event));
}

// These two run one after the other, while the two groups run in parallel. Counts aren't part of
// this.
Routine AnalyticsEnvironment::UploadEvents() {
    co_yield unregisteredEvents.UploadEvents();
    co_yield events.UploadEvents();
}

void AnalyticsEnvironment::ResetActiveCollectors() {
    events.ResetActiveCollector();
    unregisteredEvents.ResetActiveCollector();
    eventCounter.ResetActiveCollector();
}

bool AnalyticsEnvironment::IsUploading() const {
    return events.IsUploading() || unregisteredEvents.IsUploading() || eventCounter.IsUploading();
}

// ---------------------------------------------------------------- both groups
AnalyticsUploads::AnalyticsUploads(const AnalyticsEnvironment::Services& services,
                                   int sendToStagingModulo)
    : production_("production", "unregistered-events", productionCollectors, services),
      staging_("staging", "unregistered-events-staging", stagingCollectors, services),
      shouldSendToStaging_(sendToStagingModulo > 0 &&
                           services.data.UserIdHashCode() % unsigned(sendToStagingModulo) == 0) {}

Routine AnalyticsUploads::DoStoreEvent(SerializedEvent event) {
    // Fixed at construction from the hash of the user id: with a modulo of 100, hash 1200 is
    // chosen and 1234 is not, since 1234 % 100 is 34. A modulo of 0 or less chooses no device and
    // is ruled out before the division.
    if (shouldSendToStaging_) {
        // Passes a copy, because the staging group still needs the event on the next line.
        co_yield production_.DoStoreEvent(event);
        co_yield staging_.DoStoreEvent(std::move(event));
    } else {
        co_yield production_.DoStoreEvent(std::move(event));
    }
}

Routine AnalyticsUploads::UploadEvents() {
    std::vector<Routine> uploads;
    uploads.push_back(production_.UploadEvents());
    // Runs even if the device isn't chosen for staging, unlike storing and counting.
    uploads.push_back(staging_.UploadEvents());
    co_yield FiberHelper::RunParallel(std::move(uploads));
}

void AnalyticsUploads::LogEvent(const std::string& schemaHash, const std::string& eventName,
                                double unixTimestamp) {
    production_.eventCounter.LogEvent(schemaHash, eventName, unixTimestamp);
    if (shouldSendToStaging_) staging_.eventCounter.LogEvent(schemaHash, eventName, unixTimestamp);
}

void AnalyticsUploads::ResetActiveCollectors() {
    production_.ResetActiveCollectors();
    staging_.ResetActiveCollectors();
}
