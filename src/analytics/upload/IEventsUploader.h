// Where the records of events go.
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/records/json.h"

struct SerializedEvent {
    Json EventData;
    std::string EventName;
};

struct IEventsUploader {
    virtual ~IEventsUploader() = default;
    virtual Routine DoStoreEvent(
        SerializedEvent event) = 0;  // done within its first step, if the disk allows it
    virtual Routine UploadEvents() = 0;
};
