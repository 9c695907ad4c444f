/*
 * Writes each record to the store at once and later sends the pools one after another, the oldest
 * first. The return code decides what becomes of a pool: it's removed, unlocked for another try,
 * or left locked and skipped. Storing and sending share store_, and isUploading_ keeps
 * DoStoreEvent from replacing it while UploadEvents works with one of its pools.
 */
#include "EventsUploader.h"

#include "analytics/events/AnalyticsLog.h"
#include "foundation/records/json_serializer.h"
#include "foundation/records/type_name.h"
#include "persistence/store/IInstallId.h"
#include "persistence/store/KorvanePlayerPrefs.h"

using analytics::ReturnCode;

namespace {
constexpr int maxTries = 10;

// Codes without a name are possible, because the number in an answer is cast unchecked against the
// known ones; they are logged as numbers.
std::string NameOf(ReturnCode code) {
    const std::string_view name = NameOfChoice(code);
    return name.empty() ? std::to_string(int(code)) : std::string(name);
}

// Only for the log, and only for text that isn't empty. Two records have one "},{" between them,
// which gives 2; the same characters inside a record count too.
int CountOfEvents(std::string_view records) {
    constexpr std::string_view between = "},{";
    int count = 1;
    for (auto at = records.find(between); at != records.npos; at = records.find(between, at + 1)) {
        ++count;
    }
    return count;
}
}  // namespace

EventsUploader::EventsUploader(const UploadRequestRunner& runner, const IInstallId& installId,
                               std::string environment, CollectorLoadBalancer collectors)
    : runner_(runner),
      installId_(installId),
      environment_(std::move(environment)),
      collectors_(std::move(collectors)),
      playerLeft_(KorvanePlayerPrefs::PlayerDeleted.Connect(
          [this](const DeletedPlayer&) { store_->RemoveAll(); })) {
    OpenStore();
}

void EventsUploader::OpenStore() {
    store_ = std::make_unique<EventsStore>("KorvaneAnalytics/" + environment_ + "/PersistedEvents");
}

// ---------------------------------------------------------------- storing
// If the store fails, it's opened again, but not while one of its pools is being sent.
Routine EventsUploader::DoStoreEvent(SerializedEvent event) {
    const std::string text = JsonSerializer::Encode(event.EventData);
    for (int tries = 1;; ++tries) {
        const FileResult<> written = store_->AddEvent(text);
        if (written || tries == maxTries) {
            WarnIfNotStored(written);
            co_return;
        }
        while (isUploading_) co_yield NextStep;
        // The new store reads the directory afresh, and all its pools start unlocked, even those
        // that were rejected before.
        OpenStore();
        co_yield NextStep;
    }
}

void EventsUploader::WarnIfNotStored(const FileResult<>& written) {
    if (!written && !warned_)
        Log::Warning(analyticsLog, "Events can't be stored, so they are lost: {0}",
                     written.error());
    // Success clears this, so a series of failures warns once and the next series warns again.
    warned_ = !written;
}

// ---------------------------------------------------------------- sending
Routine EventsUploader::UploadEvents() {
    if (isUploading_ || !installId_.IsSet()) co_return;
    isUploading_ = true;
    co_yield OnExit([this] { isUploading_ = false; });
    while (const SharedPool pool = store_->LockNextReadableEventsPool()) {
        EnumeratorResult<std::string> records;
        co_yield EventsStore::ReadText(pool, records);
        // The pool stays locked, so later uploads skip it and go on with the next one.
        if (std::int64_t(records.value.size()) != pool->Size()) co_return;  // a disk error
        EnumeratorResult<ReturnCode> code;
        if (!records.value.empty()) co_yield Submit(records.value, code);
        if (code == ReturnCode::NoError) store_->RemovePool(*pool);
        // Relies on the order of the codes. Up to RetryLater the round ends, and the next one
        // tries this pool at another collector. Higher codes other than NoError leave the pool
        // locked, and the loop goes on.
        if (code <= ReturnCode::RetryLater) {
            collectors_.FailoverToNextCollector();
            store_->UnlockPool(*pool);
            co_return;
        }
    }
}

// The records are only viewed, so the caller must keep them until this routine has ended.
Routine EventsUploader::Submit(std::string_view records, EnumeratorResult<ReturnCode> code) const {
    Log::Info(analyticsLog,
              "KorvaneAnalytics/EventStore/UploadEvents - environment={0}, "
              "eventsToUpload.Length={1}, number of events={2}",
              environment_, records.size(), CountOfEvents(records));
    const std::string list = EventsStore::ConvertToJsonList(records);
    co_yield runner_.Upload(collectors_.ActiveCollector() + std::string(analytics::recordsPath),
                            "{\"eventList\":" + list + "}", code);
    Log::Info(analyticsLog,
              "KorvaneAnalytics/EventStore/UploadEventsInternal - environment={0}, response.rc={1}",
              environment_, NameOf(code));
}
