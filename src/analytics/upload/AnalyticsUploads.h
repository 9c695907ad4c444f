// Where events go: all of them to the collectors of players, those of a few devices to the staging
// collector as well.
#pragma once
#include "EventCountLogger.h"
#include "EventsUploader.h"
#include "UnregisteredDeviceEventsUploader.h"

#include <functional>

// One kind of collectors, with all that is on its way there.
struct AnalyticsEnvironment : IEventsUploader {
    using IsForUnregisteredDevice = std::function<bool(std::string_view eventName)>;
    struct Services {
        const ApplicationData& data;
        const IInstallId& installId;
        IWebRequestFactory& web;
        IsForUnregisteredDevice isForUnregisteredDevice;
        UploadRequestRunner::MayLeave mayLeave;
    };

    AnalyticsEnvironment(const std::string& name, const std::string& unregisteredEventsSlot,
                         const std::vector<std::string>& collectUrls, const Services& services);

    // What is told of devices that aren't registered yet is dropped as soon as this one is.
    Routine DoStoreEvent(SerializedEvent event) override;
    Routine UploadEvents() override;
    void ResetActiveCollectors();
    bool IsUploading() const;

    const Services services;
    const UploadRequestRunner registeredRunner, unregisteredRunner;
    EventsUploader events;
    UnregisteredDeviceEventsUploader unregisteredEvents;
    EventCountLogger counts;
};

class AnalyticsUploads : public IEventsUploader, public IEventCountLogger {
public:
    // One device in so many sends to the staging collector, too; none if it is 0.
    AnalyticsUploads(const AnalyticsEnvironment::Services& services, int sendToStagingModulo);

    Routine DoStoreEvent(SerializedEvent event) override;
    Routine UploadEvents() override;
    void LogEvent(const std::string& schemaHash, const std::string& eventName,
                  double unixTimestamp) override;

    // Each device goes back to its own collector.
    void ResetActiveCollectors();
    const EventsStore& Store() const { return production_.events.Store(); }
    bool IsUploading() const { return production_.IsUploading() || staging_.IsUploading(); }

private:
    AnalyticsEnvironment production_, staging_;
    const bool shouldSendToStaging_;
};
