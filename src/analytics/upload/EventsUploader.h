// Keeps the records of events on disk and sends them, pool by pool, once the device is registered.
#pragma once
#include "CollectorLoadBalancer.h"
#include "EventsStore.h"
#include "IEventsUploader.h"
#include "UploadRequestRunner.h"
#include "foundation/events/event.h"

class EventsUploader : public IEventsUploader {
public:
    EventsUploader(const UploadRequestRunner& runner, const IInstallId& installId,
                   std::string environment, CollectorLoadBalancer collectors);

    // If the disk is full, records are lost, but the game goes on.
    Routine DoStoreEvent(SerializedEvent event) override;
    // Only one upload runs at a time. Pools that a collector rejects wait for the next start.
    Routine UploadEvents() override;

    void ResetActiveCollector() { collectors_.ResetActiveCollector(); }
    bool IsUploading() const { return isUploading_; }
    const EventsStore& Store() const { return *store_; }

private:
    void OpenStore();
    void WarnIfNotStored(const FileResult<>& written);
    Routine Submit(std::string_view records, EnumeratorResult<analytics::ReturnCode> code) const;

    const UploadRequestRunner& runner_;
    const IInstallId& installId_;
    const std::string environment_;
    CollectorLoadBalancer collectors_;
    std::unique_ptr<EventsStore> store_;
    bool isUploading_ = false, warned_ = false;
    const Connection playerLeft_;  // deletes all events, because some identify the player
};
