/*
 * Checks a warning that appears while the device's clock and the server's disagree, and a reporter
 * that logs statistics about web requests. Both react to events that the tests raise by hand. The
 * clock is replaced by one the test sets, so differences are exact to the millisecond, and the
 * reporter's work is read from the recorded analytics text.
 */
#include "analytics/events/RecordingAnalytics.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "cloud/requests/fake_web.h"
#include "diagnostics/GivenConfig.h"
#include "diagnostics/tools/DeviceClockWarning.h"
#include "diagnostics/tools/RequestStatistics.h"
#include "foundation/time/calendar_clock.h"
#include "foundation/time/date_helper.h"
#include "persistence/device/ISystemInfo.h"

#include <gtest/gtest.h>

TEST(DeviceClockWarning, IsShownWhileTheClocksDiffer) {
    struct : IKorvaneDateTime {
        DateTime UtcNow() const override { return now; }
        DateTime now;
    } clock;
    const CalendarClockOverride replaced(clock);
    constexpr int served = 1'700'000'000;
    ICloudResponseEvents events;
    DebuggingToolsSystem tools(events);
    // The cases share one view and run as a sequence, so the view also has to disappear again. A
    // difference of exactly 60 seconds is tolerated in both directions, one millisecond more
    // isn't.
    const struct {
        double ahead;
        bool isShown;
    } cases[] = {{60, false},  {60.001, true},  {-7200, true},
                 {-60, false}, {-60.001, true}, {0, false}};
    for (const auto& c : cases) {
        clock.now =
            DateHelper::GetDateTimeFromUnixTimestamp(served) + TimeSpan::FromSeconds(c.ahead);
        events.ServerTimeUpdated.Raise(served);
        EXPECT_EQ(tools.timeTravelView.IsShown(), c.isShown) << c.ahead;
    }
}

TEST(DeviceClockWarning, ShowsTheDifference) {
    // The largest unit that fits is used and the rest is cut off toward zero: -90 seconds are -1.5
    // minutes, shown as -1, and 77 hours are shown as 3 days.
    const struct {
        std::int64_t milliseconds;
        const char* text;
    } cases[] = {{999, "999 ms"},
                 {59'999, "59 sec(s)"},
                 {-90'000, "-1 min(s)"},
                 {7'200'000, "2 hour(s)"},
                 {277'200'000, "3 day(s)"}};
    for (const auto& [milliseconds, text] : cases)
        EXPECT_EQ(TimeTravelView::TextFor(DateTime::On(2026, 1, 5, 8, 30), milliseconds),
                  "Offset: " + std::string(text) + " - (Server Time: 2026-01-05 08:30 UTC)");
}

TEST(RequestStatistics, LogsFinishedRequestsOnSomeDevices) {
    struct : ISystemInfo {
        std::string GetDeviceId() const override { return "device"; }
        std::string GetVersionCode() const override { return "1"; }
        std::string GetVersionName() const override { return "1"; }
    } device;
    GivenConfig<KorvaneRequestDiagnosticsConfig> config;
    RecordingAnalytics analytics{AddRequestStatisticsEvents};
    FakeLifeCycle life;
    IRequestEvents events;
    RequestStatisticsReporter reporter(events, analytics, config, life, device);
    FakeWeb web;
    // Takes one request through queue, start and end. With every = 0 no device logs, with 1 this
    // one does.
    const auto run = [&](int every, bool isLate) {
        config->LogEventsForEveryNthDevice = every;
        web.answer = [](const WebCall&) {
            return WebAnswer{.status = 200,
                             .body = "1234",
                             .headers = {{"requestid", "r1"}, {"responsetime", "2.5"}}};
        };
        const auto request = web.CreateRequest({.url = "http://there/a?b=c"});
        events.RequestEnteredQueue.Raise("1");
        events.RequestStarted.Raise("1");
        (isLate ? events.RequestTimedOut : events.RequestCompleted).Raise("1", *request);
        // A finished request must be forgotten even if it isn't logged, otherwise the number would
        // keep growing.
        EXPECT_EQ(reporter.GetNumberOfCurrentlyTrackedRequests(), 0);
        const std::string text = analytics.Text();
        // The parameters before Endpoint aren't compared. If nothing was logged, find returns
        // npos, which min turns into the size, so substr gives an empty text instead of throwing.
        return text.substr(std::min(text.find("Endpoint"), text.size()));
    };
    EXPECT_EQ(run(0, false), "");
    EXPECT_EQ(run(1, false),
              "Endpoint=http://there/a ResponseSize=4 RequestId=r1 ServerExecutionTime=2.5\n");
    // After a timeout the id and the time from the headers aren't reported, although the fake
    // answer carries both.
    EXPECT_EQ(run(1, true),
              "Endpoint=http://there/a ResponseSize=4 RequestId=Unknown ServerExecutionTime=-1\n");
    // This request never finishes, so returning to the foreground has to clear it.
    events.RequestEnteredQueue.Raise("2");
    life.ApplicationWillEnterForeground.Raise();
    EXPECT_EQ(reporter.GetNumberOfCurrentlyTrackedRequests(), 0);
}
