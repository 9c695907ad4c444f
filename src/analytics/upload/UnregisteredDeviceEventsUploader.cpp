/*
 * Appends encoded events to a list in the preferences and sends the whole list as one request. An
 * event leaves the list only after the collector has reported NoError; after any other code it's
 * sent again with the next upload.
 */
#include "UnregisteredDeviceEventsUploader.h"

#include "foundation/records/json_serializer.h"
#include "foundation/text/strings.h"

Routine UnregisteredDeviceEventsUploader::DoStoreEvent(SerializedEvent event) {
    events_.Change().StoredRawEvents.push_back(JsonSerializer::Encode(event.EventData));
    co_return;
}

// Removes only the events that were sent, because new ones may have been added after them.
Routine UnregisteredDeviceEventsUploader::UploadEvents() {
    const std::size_t count = events_.Get().StoredRawEvents.size();
    if (isUploading_ || !count) co_return;
    isUploading_ = true;
    co_yield OnExit([this] { isUploading_ = false; });

    const std::string list = Joined(events_.Get().StoredRawEvents, ",");
    EnumeratorResult<analytics::ReturnCode> code;
    co_yield runner_.Upload(collectors_.ActiveCollector() + std::string(analytics::recordsPath),
                            "{\"eventList\":[" + list + "]}", code);
    if (code != analytics::ReturnCode::NoError) co_return;
    auto& left = events_.Change().StoredRawEvents;
    // New events only join at the end: if 3 were sent and 2 came meanwhile, the first 3 go.
    left.erase(left.begin(), left.begin() + std::ptrdiff_t(count));
}
