/*
 * Keeps pools ordered by the time in their file names: records are appended to the last one, and
 * the oldest unlocked one is handed out for sending. The constructor rebuilds this list from the
 * directory, repairs the newest file and deletes empty ones. AddEvent first calls CheckPools, so
 * that an unlocked pool with room stands at the end. A sender locks a pool, reads it over several
 * frames, then removes or unlocks it.
 */
#include "EventsStore.h"

#include "engine/files/append.h"
#include "engine/files/roots.h"
#include "foundation/text/format.h"
#include "foundation/text/numbers.h"

#include <algorithm>
#include <fstream>

namespace {
// Used for finding files as well as naming them, so a change here leaves older files unread.
constexpr const char* extension = ".rawevents";

// In units of 100 ns since the start of 1601.
std::int64_t FileTimeNow() { return (DateTime::UtcNow() - DateTime::On(1601, 1, 1)).ticks; }

// The end of the last complete record in a pool.
std::size_t EndOfRecords(std::string_view text) {
    // Braces count only outside strings, and a backslash skips the next character, so an escaped
    // quote doesn't end a string. For {"a":1},{"b" the result is 7, just after the first record.
    // It stays 0 if no record is complete.
    std::size_t end = 0;
    int depth = 0;
    bool quoted = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (quoted && c == '\\')
            ++i;
        else if (c == '"')
            quoted = !quoted;
        else if (!quoted && c == '{')
            ++depth;
        else if (!quoted && c == '}' && --depth == 0)
            end = i + 1;
    }
    return end;
}
}  // namespace

// ---------------------------------------------------------------- one pool
std::int64_t EventsPool::CreationTime() const {
    const std::string_view name = std::string_view(filePath_).substr(filePath_.rfind('/') + 1);
    const auto time = ReadNumber<std::int64_t>(name.substr(0, name.rfind('.')));
    return std::max<std::int64_t>(time.value_or(0), 0);
}

std::int64_t EventsPool::Size() const { return FileLength(filePath_); }

FileResult<> EventsPool::Add(std::string_view eventData) {
    const auto added = AppendToFile(filePath_, std::string(eventData) + ',');
    if (added) return {};
    return std::unexpected(added.error().message);
}

FileResult<> EventsPool::Repair() {
    const auto text = ReadText();
    if (!text) return std::unexpected(text.error());
    const std::size_t end = EndOfRecords(*text);
    if (end && text->substr(end) == ",") return {};
    // Without a complete record the file becomes empty, and the constructor then deletes it.
    return FileSystem::WriteAllBytes(filePath_, end ? text->substr(0, end) + ',' : "");
}

// ---------------------------------------------------------------- all pools
EventsStore::EventsStore(const std::string& directory, int maxPools)
    : path_(fileRoots.data + "/" + directory), maxPools_(std::size_t(maxPools)) {
    using enum FileSystem::PathMode;
    for (const std::string& file :
         FileSystem::EnumerateFiles(path_, std::string("*") + extension, FullPath,
                                    FileSystem::SearchOption::TopDirectoryOnly))
        pools_.push_back(std::make_shared<EventsPool>(file));
    // Must come before the repair, which takes the last pool for the newest. Names that aren't
    // numbers count as 0 and come first.
    std::ranges::stable_sort(pools_, {}, [](const auto& pool) { return pool->CreationTime(); });
    if (!pools_.empty()) (void)pools_.back()->Repair();  // only the newest can be incomplete
    std::erase_if(pools_, [](const auto& pool) {
        return pool->Size() == 0 && FileSystem::DeleteFile(pool->FilePath()).has_value();
    });
}

EventsPool* EventsStore::CurrentPool() const {
    return pools_.empty() || pools_.back()->isLocked ? nullptr : pools_.back().get();
}

// Starts a new file if the current one is full or locked. Files are named by time, and each name is
// higher than the last one, even if the clock has stopped or was set back.
FileResult<> EventsStore::CheckPools() {
    // The size is checked before a record is added, so a pool can pass the limit by one record: at
    // 15990 bytes, one of 300 still goes in and makes 16291 with its comma.
    if (const EventsPool* const current = CurrentPool();
        !current || current->Size() > EventsPool::maxSize) {
        if (const auto made = FileSystem::CreateDirectory(path_); !made) return made;
        const std::int64_t newest = pools_.empty() ? 0 : pools_.back()->CreationTime();
        pools_.push_back(std::make_shared<EventsPool>(Format(
            "{0}/{1}{2}", path_, std::to_string(std::max(FileTimeNow(), newest + 1)), extension)));
    }
    // Drops one pool per call, even if it's locked; whoever holds its SharedPool keeps the object,
    // but not the file.
    if (pools_.size() > maxPools_) RemovePool(*pools_.front());
    return {};
}

FileResult<> EventsStore::AddEvent(std::string_view eventData) {
    if (const auto checked = CheckPools(); !checked) return checked;
    // Never null here if maxPools_ is at least 1, because CheckPools has left an unlocked pool at
    // the end.
    auto added = CurrentPool()->Add(eventData);
    if (added || FileSystem::DirectoryExists(path_)) return added;
    if (const auto made = FileSystem::CreateDirectory(path_); !made) return made;
    return CurrentPool()->Add(eventData);
}

// Locking the newest pool makes CurrentPool return null, so the next record starts a new file and
// the text being sent stays unchanged.
SharedPool EventsStore::LockNextReadableEventsPool() {
    const auto found =
        std::ranges::find_if(pools_, [](const auto& pool) { return !pool->isLocked; });
    if (found == pools_.end()) return nullptr;
    (*found)->isLocked = true;
    return *found;
}

void EventsStore::RemovePool(const EventsPool& pool) {
    (void)FileSystem::DeleteFile(pool.FilePath());
    // This may destroy the pool, so its path is used before; from here on only its address is
    // compared.
    std::erase_if(pools_, [&](const auto& one) { return one.get() == &pool; });
}

void EventsStore::RemoveAll() {
    while (!pools_.empty()) RemovePool(*pools_.back());
}

Routine EventsStore::ReadText(SharedPool pool, EnumeratorResult<std::string> text) {
    std::ifstream file(pool->FilePath(), std::ios::binary);
    char part[1024];
    // The last read fails but still delivers its bytes, so gcount decides: 2500 bytes arrive as
    // 1024, 1024 and 452.
    while (file.read(part, sizeof part), file.gcount() > 0) {
        text.value.append(part, std::size_t(file.gcount()));
        co_yield NextStep;
    }
}

std::string EventsStore::ConvertToJsonList(std::string_view eventsData) {
    if (!eventsData.ends_with(',')) return "[]";
    return "[" + std::string(eventsData.substr(0, eventsData.size() - 1)) + "]";
}
