/*
 * Appends each record to the store, trying up to ten times with a frame between tries, then gives
 * the event up.
 */
#include "StoringUploader.h"

#include "analytics/events/AnalyticsLog.h"
#include "foundation/records/json_serializer.h"

namespace {
constexpr int mostTries = 10;
}  // namespace

// A full disk loses events, never the game.
Routine StoringUploader::DoStoreEvent(SerializedEvent event) {
    // Checked first, so these events are neither encoded nor written.
    if (isForUnregisteredDevice_(event.EventName)) co_return;
    const std::string text = JsonSerializer::Encode(event.EventData);
    for (int tries = 1;; ++tries) {
        const FileResult<> written = store_.AddEvent(text);
        if (written || tries == mostTries) {
            Report(written);
            co_return;
        }
        co_yield NextStep;
    }
}

void StoringUploader::Report(const FileResult<>& written) {
    if (!written && !warned_) Log::Warning(analyticsLog, "Events are lost: {0}", written.error());
    // A success resets this, so only the first failure in a row is logged.
    warned_ = !written;
}
