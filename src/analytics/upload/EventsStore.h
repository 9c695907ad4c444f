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
    std::int64_t CreationTime() const;  // 0 if its name is no number
    std::int64_t Size() const;          // of the file, as it is now; 0 without one

    // After a failure the file is as it was before.
    FileResult<> Add(std::string_view eventData);
    // Cuts off a record that was torn by a crash, and gives a whole one its comma.
    FileResult<> Repair();
    FileResult<std::string> ReadText() const { return FileSystem::ReadAllBytes(filePath_); }

    bool isLocked = false;  // it is being sent, and gets no new records

private:
    std::string filePath_;
};

// Whoever works on a pool over several frames shares it: it may be dropped meanwhile.
using SharedPool = std::shared_ptr<EventsPool>;

class EventsStore {
public:
    // Below the player's data. Throws nothing: what can't be read is no pool, and writing tells
    // about the rest.
    explicit EventsStore(const std::string& directory, int maxPools = 1000);

    FileResult<> AddEvent(std::string_view eventData);

    SharedPool LockNextReadableEventsPool();  // the oldest that nobody sends, or none
    void UnlockPool(EventsPool& pool) { pool.isLocked = false; }
    void RemovePool(const EventsPool& pool);
    void RemoveAll();
    const std::vector<SharedPool>& Pools() const { return pools_; }

    // One kilobyte in each frame.
    static Routine ReadText(SharedPool pool, EnumeratorResult<std::string> text);
    // "[]" where the last comma is missing.
    static std::string ConvertToJsonList(std::string_view eventsData);

private:
    EventsPool* CurrentPool() const;
    FileResult<> CheckPools();

    std::string path_;
    std::size_t maxPools_;
    std::vector<SharedPool> pools_;  // the newest last
};
