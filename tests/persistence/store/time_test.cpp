#include "boot/lifecycle/fake_life_cycle.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/fake_calendar.h"
#include "opened_store.h"
#include "persistence/store/InstallId.h"
#include "persistence/store/InstallTime.h"
#include "persistence/store/TimeTracker.h"

#include <gtest/gtest.h>

namespace {
struct TimeTrackerTest : testing::Test {
    TimeTrackerTest() { FiberCtrl::Begin(); }

    void Start() {
        tracker.reset();
        tracker.emplace(lifeCycle);
        expired = tracker->TimerExpired.Connect([this](ITimer& timer) {
            heard += timer.GetIdentifier() + " ";
            if (onExpired) onExpired(timer);
        });
    }
    void Pass(double seconds) { calendar.now = calendar.now + TimeSpan::FromSeconds(seconds); }
    std::string HeardAfter(double seconds) {
        Pass(seconds);
        FiberCtrl::Step();
        return std::exchange(heard, {});
    }

    FakeCalendar calendar{DateTime::On(2026, 1, 1)};
    OpenedStore store;
    FakeLifeCycle lifeCycle;
    std::optional<TimeTracker> tracker;
    Connection expired;
    std::string heard;
    std::function<void(ITimer&)> onExpired;
};
}  // namespace

TEST_F(TimeTrackerTest, CountdownsGoOnWhileTheGameIsClosed) {
    Start();
    tracker->AddTimer("tea", 60);
    Pass(10);
    tracker->AddTimer("tea", 60);  // starts again
    tracker->AddTimer("cake", 600);
    KorvanePlayerPrefs::WriteAndWait();
    tracker.reset();
    store.Reopen();
    Pass(20);
    Start();
    const auto tea = tracker->GetTimer("tea");
    EXPECT_EQ(tea->GetTimePassedInSeconds(), 20);
    EXPECT_EQ(tea->GetTimeLeftInSeconds(), 40);
    EXPECT_EQ(HeardAfter(50), "") << "boot isn't completed";
    EXPECT_TRUE(tea->HasExpired());
    EXPECT_EQ(tea->GetTimeLeftInSeconds(), 0);
    lifeCycle.BootWasCompleted();
    EXPECT_EQ(HeardAfter(0.5), "") << "the same second";
    EXPECT_EQ(HeardAfter(0.5), "tea ");
    EXPECT_FALSE(tracker->HasTimer("tea"));
    EXPECT_TRUE(tracker->HasTimer("cake"));
    EXPECT_EQ(HeardAfter(1), "");
}

TEST_F(TimeTrackerTest, ExpiryHandlersCanRestartExtendAndRemoveTimers) {
    Start();
    lifeCycle.BootWasCompleted();
    for (const char* name : {"first", "extended", "removed"}) tracker->AddTimer(name, 5);
    onExpired = [&](ITimer& timer) {
        tracker->AddTimer(timer.GetIdentifier(), 5);
        tracker->AddTimer("extended", 20);
        tracker->RemoveTimer(*tracker->GetTimer("removed"));
        onExpired = nullptr;
    };
    EXPECT_EQ(HeardAfter(6), "first ");
    EXPECT_EQ(tracker->GetTimer("first")->GetTimeLeftInSeconds(), 5);
    EXPECT_EQ(tracker->GetTimer("extended")->GetTimeLeftInSeconds(), 20);
    EXPECT_EQ(HeardAfter(6), "first ");
}

TEST_F(TimeTrackerTest, AClockThatIsSetBackRestartsTheCountdown) {
    Start();
    tracker->AddTimer("tea", 60);
    Pass(-100);
    EXPECT_EQ(tracker->GetTimer("tea")->GetTimePassedInSeconds(), 0);
    lifeCycle.ApplicationWillEnterForeground.Raise();
    Pass(10);
    EXPECT_EQ(tracker->GetTimer("tea")->GetTimeLeftInSeconds(), 50);

    lifeCycle.BootWasCompleted();
    HeardAfter(-100);  // while the game is running
    Pass(10);
    EXPECT_EQ(tracker->GetTimer("tea")->GetTimeLeftInSeconds(), 50);
}

TEST_F(TimeTrackerTest, TimersOfOlderVersionsAreImportedOnce) {
    const char* old = "PersistedTimeStampManager";
    Start();
    tracker->AddTimer("tea", 60);
    KorvanePlayerPrefs::SetSignedString(
        old,
        "{\"timeStamps\": {\"tea\": {\"ts\": \"2025-12-31 23:59:50\", \"du\": 600},"
        "\"cake\": {\"ts\": \"2025-12-31 23:59:50\", \"du\": 100, \"do\": false, \"sp\": 1.5},"
        "\"odd\": {\"ts\": \"yesterday\", \"du\": 100}}}");
    Start();
    EXPECT_EQ(tracker->GetTimer("tea")->GetTimeLeftInSeconds(), 60);
    EXPECT_EQ(tracker->GetTimer("cake")->GetTimeLeftInSeconds(), 90);
    EXPECT_FALSE(tracker->HasTimer("odd"));
    EXPECT_EQ(KorvanePlayerPrefs::GetSignedString(old), "{\"timeStamps\":{}}");
    KorvanePlayerPrefs::SetSignedString(old, "{\"timeStamps\":");
    Start();
    EXPECT_TRUE(tracker->HasTimer("cake"));
}

TEST(InstallTime, UsesTheEarliestStoredTime) {
    struct Case {
        const char *own, *older, *oldest;
        std::int64_t seconds;
    };
    constexpr int day = 86400;
    for (const Case& now : {Case{"", "", "", 0},
                            {"2026-01-01 00:00:00", "2025-12-31 00:00:00", "", 9 * day},
                            {"", "2026-01-02 00:00:00", "2026-01-01 00:00:00", 9 * day},
                            {"", "long ago", "2026-01-02 00:00:00", 8 * day},
                            {"2026-13-45", "", "2026-01-02 00:00:00", 8 * day}}) {
        FakeCalendar calendar(DateTime::On(2026, 1, 10));
        OpenedStore store;
        const auto keep = [](const char* key, const char* date) {
            if (*date) PlayerPrefsSignedString("", key).Save(date);
        };
        keep("InstallTimeTrackingFirstInstallTime", now.own);
        keep("FeatureManagerFirstInstallTime", now.older);
        keep("AdProviderManagerFirstInstallTime", now.oldest);
        EXPECT_EQ(InstallTime().GetSecondsSinceFirstInstall(), now.seconds) << now.own << now.older;
        calendar.now = calendar.now + TimeSpan::FromSeconds(5);
        EXPECT_EQ(InstallTime().GetSecondsSinceFirstInstall(), now.seconds + 5);
    }
}

TEST(InstallId, IsStoredAndCountsAsUnsetIfEmpty) {
    OpenedStore store;
    InstallId id;
    int told = 0;
    const Connection set = id.ValueSet.Connect([&] { ++told; });
    EXPECT_EQ(id.Get(), std::nullopt);
    id.Set("");
    EXPECT_EQ(id.Get(), "");
    EXPECT_FALSE(id.IsSet());
    id.Set("abc");
    id.Set("abc");
    EXPECT_EQ(told, 3);
    EXPECT_EQ(InstallId().Get(), "abc");
    id.Delete();
    EXPECT_EQ(id.Get(), std::nullopt);
    EXPECT_FALSE(InstallId().IsSet());
}
