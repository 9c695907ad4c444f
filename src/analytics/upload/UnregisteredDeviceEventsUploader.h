// Stores and sends the few events for devices without an install id. They are kept in the
// preferences.
#pragma once
#include "CollectorLoadBalancer.h"
#include "IEventsUploader.h"
#include "UploadRequestRunner.h"
#include "persistence/store/DeferredRecord.h"

class UnregisteredDeviceEventsUploader : public IEventsUploader {
public:
    UnregisteredDeviceEventsUploader(const UploadRequestRunner& runner, std::string_view slot,
                                     CollectorLoadBalancer collectors)
        : runner_(runner), collectors_(std::move(collectors)), events_("korvane-analytics", slot) {}

    Routine DoStoreEvent(SerializedEvent event) override;
    Routine UploadEvents() override;  // sends all of them in one request

    void ResetActiveCollector() { collectors_.ResetActiveCollector(); }
    bool IsUploading() const { return isUploading_; }

private:
    struct UnregisteredDeviceEvents {
        std::vector<std::string> StoredRawEvents;  // the oldest first
        void Members(MemberList& m) { m("storedRawEvents", StoredRawEvents); }
    };

    const UploadRequestRunner& runner_;
    CollectorLoadBalancer collectors_;
    DeferredRecord<UnregisteredDeviceEvents> events_;
    bool isUploading_ = false;
};
