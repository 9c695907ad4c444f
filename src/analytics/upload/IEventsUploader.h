// Stores the records of events and sends them.
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/records/json.h"

struct SerializedEvent {
    Json EventData;
    std::string EventName;
};

struct IEventsUploader {
    virtual ~IEventsUploader() = default;
    // Stores the record in the first step, unless the disk fails.
    virtual Routine DoStoreEvent(SerializedEvent event) = 0;
    virtual Routine UploadEvents() = 0;
};
