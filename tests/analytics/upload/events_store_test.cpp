/*
 * Tests the files, called pools, in which serialized events wait for their upload. Each record is
 * appended with a comma, a pool that is full or locked makes way for a new one, and locked pools
 * belong to an upload until they are unlocked or removed. Opening a store also repairs what an
 * interrupted write has left. The clock is fixed and the data root is a temporary folder, so file
 * names can be predicted.
 */
#include "analytics/upload/EventsStore.h"
#include "engine/files/child_process.h"
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "foundation/fibers/fiber.h"
#include "foundation/time/calendar_clock.h"

#include <cerrno>
#include <csignal>
#include <cstring>
#include <gtest/gtest.h>
#include <sys/resource.h>

namespace {
struct FixedClock : IKorvaneDateTime {
    DateTime UtcNow() const override { return DateTime::On(2024, 1, 1); }
};

struct EventsStoreTest : testing::Test {
    EventsStoreTest() { fileRoots.data = folder.path; }

    std::string Pool(const std::string& name) const {
        return folder / "pools/" + name + ".rawevents";
    }
    static std::string Text(const EventsPool& pool) { return pool.ReadText().value_or("none"); }

    TemporaryFolder folder;
    FixedClock clock;
    CalendarClockOverride replaced{clock};
};
}  // namespace

TEST_F(EventsStoreTest, RecordsFillPoolsAndTheOldestIsLost) {
    EventsStore store("pools", 2);
    ASSERT_TRUE(store.AddEvent("{}"));
    // The name is the time in units of 100 nanoseconds since 1601, the count used for Windows file
    // times.
    EXPECT_EQ(store.Pools()[0]->FilePath(), Pool("133485408000000000"));
    ASSERT_TRUE(store.AddEvent(std::string(16000 - 4, 'x')));  // the file now has 16000 bytes
    // "{}" and its comma take 3 bytes and the long record 15997, together 16000. A pool of exactly
    // this size still accepts a record; only "b" needs a new one.
    ASSERT_TRUE(store.AddEvent("a"));
    EXPECT_EQ(store.Pools().size(), 1u);
    ASSERT_TRUE(store.AddEvent("b"));
    ASSERT_EQ(store.Pools().size(), 2u);
    EXPECT_EQ(Text(*store.Pools()[1]), "b,");  // the time is the same, but the names differ

    // Locking hands out the oldest free pool first, and null once all are taken.
    const SharedPool oldest = store.LockNextReadableEventsPool();
    const SharedPool newest = store.LockNextReadableEventsPool();
    EXPECT_EQ(newest, store.Pools()[1]);
    EXPECT_EQ(store.LockNextReadableEventsPool(), nullptr);
    store.UnlockPool(*oldest);
    // A locked pool can't grow, so "c" needs a third file. The limit is 2, and the unlocked oldest
    // pool is deleted for it.
    ASSERT_TRUE(store.AddEvent("c"));  // the newest pool is being sent
    ASSERT_EQ(store.Pools().size(), 2u);
    EXPECT_EQ(store.Pools()[0], newest);
    store.RemovePool(*oldest);  // already removed, to make room for "c"
    store.RemovePool(*newest);
    EXPECT_FALSE(FileSystem::FileExists(Pool("133485408000000001")));
}

TEST_F(EventsStoreTest, IncompleteRecordIsRemovedWithoutLosingOthers) {
    // Text before and after the store is opened. Braces and escaped quotes inside a string don't
    // end a record, a record cut short is removed, a missing comma is added, and a file without
    // any complete record yields no pool.
    const struct {
        const char *before, *after;
    } cases[] = {
        {R"({"a":"}\"{"},{"b":{"c":1}},)", R"({"a":"}\"{"},{"b":{"c":1}},)"},
        {R"({"a":1},{"b":{"c":)", R"({"a":1},)"},
        {R"({"a":1})", R"({"a":1},)"},
        {R"({"a)", "none"},
    };
    for (const auto& one : cases) {
        ASSERT_TRUE(FileSystem::WriteAllBytes(Pool("7"), one.before));
        const EventsStore store("pools");
        EXPECT_EQ(store.Pools().empty() ? "none" : Text(*store.Pools()[0]), one.after);
    }
    EXPECT_FALSE(FileSystem::FileExists(Pool("7")));
}

TEST_F(EventsStoreTest, FullDiskIsReportedAsTheCause) {
    // The file size limit applies to a whole process, so it is set in a child.
    const int result = RunInChild([] {
        // Otherwise the signal would end the child before the write could return its error.
        std::signal(SIGXFSZ, SIG_IGN);
        const rlimit full{1000, RLIM_INFINITY};
        setrlimit(RLIMIT_FSIZE, &full);
        EventsStore store("pools");
        const bool written = store.AddEvent(std::string(900, 'x')).has_value();
        const FileResult<> added = store.AddEvent(std::string(900, 'y'));
        const bool told = !added && added.error().ends_with(std::strerror(EFBIG));
        // The first record takes 901 bytes with its comma. The second would need 1802 and passes
        // the limit of 1000, so whatever was written of it must not count.
        _exit(written && told && store.Pools().back()->Size() == 901 ? 0 : 1);
    });
    EXPECT_EQ(result, 0);
}

TEST_F(EventsStoreTest, PoolsAreReadInPortionsAndSentAsLists) {
    EventsStore store("pools");
    const std::string record = "\"" + std::string(2500, 'x') + "\"";
    ASSERT_TRUE(store.AddEvent(record));
    ASSERT_TRUE(store.AddEvent("2"));
    const EnumeratorResult<std::string> text;
    Fiber fiber(EventsStore::ReadText(store.Pools()[0], text), FiberBucket::Manual);
    int steps = 0;
    while (fiber.Step()) ++steps;
    // The pool holds 2505 bytes, and reading them leaves the fiber unfinished three times.
    EXPECT_EQ(steps, 3);
    EXPECT_EQ(EventsStore::ConvertToJsonList(text.value), "[" + record + ",2]");
    // A record without its closing comma doesn't get into the list.
    EXPECT_EQ(EventsStore::ConvertToJsonList("{}"), "[]");
}
