// Keeps the records on disk until there is somebody to send them to. Those of devices without an
// install id are never sent, and so never kept.
#pragma once
#include "EventsStore.h"
#include "IEventsUploader.h"

#include <functional>

class StoringUploader : public IEventsUploader {
public:
    using IsForUnregisteredDevice = std::function<bool(std::string_view eventName)>;
    explicit StoringUploader(IsForUnregisteredDevice isForUnregisteredDevice)
        : isForUnregisteredDevice_(std::move(isForUnregisteredDevice)) {}

    Routine DoStoreEvent(SerializedEvent event) override;
    Routine UploadEvents() override { co_return; }
    EventsStore& Store() { return store_; }

private:
    void Report(const FileResult<>& written);

    IsForUnregisteredDevice isForUnregisteredDevice_;
    EventsStore store_{"KorvaneAnalytics/production/PersistedEvents"};
    bool warned_ = false;
};
