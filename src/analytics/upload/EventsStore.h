// Keeps records on disk until they are sent: in pools, files of about 16 KB each. Each record is
// followed by a comma.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "foundation/files/file_system.h"

#include <memory>

class EventsPool {
public:
    static constexpr std::int64_t maxSize = 16000;

    explicit EventsPool(std::string filePath) : filePath_(std::move(filePath)) {}

    const std::string& FilePath() const { return filePath_; }
    std::int64_t CreationTime() const;  // 0 if its name isn't a number
    std::int64_t Size() const;          // the file's current size; 0 if there's no file

    // If this fails, the file stays as it was.
    FileResult<> Add(std::string_view eventData);
    // Cuts off a record that a crash has left incomplete, and adds a missing comma.
    FileResult<> Repair();
    FileResult<std::string> ReadText() const { return FileSystem::ReadAllBytes(filePath_); }

    bool isLocked = false;  // being sent, rejected or unreadable; gets no new records

private:
    std::string filePath_;
};

// Shared, because the store may drop a pool while others work on it over several frames.
using SharedPool = std::shared_ptr<EventsPool>;

class EventsStore {
public:
    // The directory is below the player's data. Throws nothing: files that can't be read are
    // ignored, and AddEvent returns other errors.
    explicit EventsStore(const std::string& directory, int maxPools = 1000);

    FileResult<> AddEvent(std::string_view eventData);

    SharedPool LockNextReadableEventsPool();  // the oldest that isn't locked, or null
    void UnlockPool(EventsPool& pool) { pool.isLocked = false; }
    void RemovePool(const EventsPool& pool);
    void RemoveAll();
    const std::vector<SharedPool>& Pools() const { return pools_; }

    // Reads one kilobyte per frame.
    static Routine ReadText(SharedPool pool, EnumeratorResult<std::string> text);
    // "[]" if the last comma is missing.
    static std::string ConvertToJsonList(std::string_view eventsData);

private:
    EventsPool* CurrentPool() const;
    FileResult<> CheckPools();

    std::string path_;
    std::size_t maxPools_;
    std::vector<SharedPool> pools_;  // the newest last
};
