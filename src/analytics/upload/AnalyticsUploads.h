// Sends all events to the production collectors, and those of a few devices to the staging
// collector as well.
#pragma once
#include "EventCountLogger.h"
#include "EventsUploader.h"
#include "UnregisteredDeviceEventsUploader.h"

#include <functional>

// A group of collectors, with everything that is waiting to be sent to them.
struct AnalyticsEnvironment : IEventsUploader {
    using IsForUnregisteredDevice = std::function<bool(std::string_view eventName)>;
    struct Services {
        const ApplicationData& data;
        const IInstallId& installId;
        IWebRequestFactory& web;
        IsForUnregisteredDevice isForUnregisteredDevice;
        UploadRequestRunner::CanUpload mayLeave;
    };

    AnalyticsEnvironment(const std::string& name, const std::string& unregisteredEventsSlot,
                         const std::vector<std::string>& collectUrls, const Services& services);

    // Once the device is registered, drops the events for unregistered devices.
    Routine DoStoreEvent(SerializedEvent event) override;
    Routine UploadEvents() override;
    void ResetActiveCollectors();
    bool IsUploading() const;

    const Services services;
    const UploadRequestRunner registeredRunner, unregisteredRunner;
    EventsUploader events;
    UnregisteredDeviceEventsUploader unregisteredEvents;
    EventCountLogger eventCounter;
};

class AnalyticsUploads : public IEventsUploader, public IEventCountLogger {
public:
    // One in sendToStagingModulo devices also sends to the staging collector; 0: none.
    AnalyticsUploads(const AnalyticsEnvironment::Services& services, int sendToStagingModulo);

    Routine DoStoreEvent(SerializedEvent event) override;
    Routine UploadEvents() override;
    void LogEvent(const std::string& schemaHash, const std::string& eventName,
                  double unixTimestamp) override;

    // Goes back to the device's own collectors.
    void ResetActiveCollectors();
    const EventsStore& Store() const { return production_.events.Store(); }
    bool IsUploading() const { return production_.IsUploading() || staging_.IsUploading(); }

private:
    AnalyticsEnvironment production_, staging_;
    const bool shouldSendToStaging_;
};
