#include "liveops/outreach/Scheduler.h"

#include "analytics/events/RecordingAnalytics.h"
#include "foundation/time/fake_calendar.h"
#include "persistence/store/opened_store.h"

#include <gtest/gtest.h>

namespace {
// A device that records what it's asked to do.
struct RecordingPlatform : IPlatformAdapter {
    void Schedule(const Notification& one) override { asked += "+" + one.Id + " "; }
    void Schedule(const ScheduledNotifications& all) override {
        for (const auto& one : all) Schedule(*one);
    }
    void Update(const Notification& one) override { asked += "~" + one.Id + " "; }
    void Cancel(std::string_view id) override { asked += "-" + std::string(id) + " "; }
    void CancelAll() override { asked += "none "; }
    std::string TakeLog() { return std::exchange(asked, {}); }
    std::string asked;
};

struct SchedulerTest : testing::Test {
    struct Program {
        explicit Program(SchedulerTest& t)
            : repository(t.clock),
              plain(t.platform, repository, settings),
              scheduler(plain, t.analytics) {}
        NotificationSettings settings;
        NotificationRepository repository;
        Scheduler plain;
        SchedulerAnalyticsDecorator scheduler;
    };
    void Restart() { program.emplace(*this); }
    IScheduler& Notices() { return program->scheduler; }

    void Schedule(std::string id, double inSeconds, std::optional<std::string> group = {}) {
        Notification notice;
        notice.Id = std::move(id);
        notice.UtcWhen = calendar.now + TimeSpan::FromSeconds(inSeconds);
        notice.Body = "Hello";
        notice.GroupId = std::move(group);
        notice.CustomData["originId"] = "rush";
        Notices().ScheduleNotification(notice);
    }
    std::string Kept() {
        std::string ids;
        for (const auto& one : program->repository.GetAll()) ids += one->CustomData["id"] + " ";
        return ids;
    }

    OpenedStore store;
    FakeCalendar calendar{DateTime::On(2026, 1, 5, 8)};
    KorvaneDateTime clock;
    RecordingAnalytics analytics{AddNotificationEvents};
    RecordingPlatform platform;
    std::optional<Program> program{std::in_place, *this};
};
}  // namespace

TEST_F(SchedulerTest, KeepsWhatIsntDueYet) {
    Schedule("a", 100);
    Schedule("b", 50);
    Schedule("a", 70);
    Schedule(" ", 70);
    Schedule("late", -1);
    EXPECT_EQ(platform.TakeLog(), "+a +b ~a +late ");
    const std::string told = analytics.Text();
    EXPECT_TRUE(
        told.starts_with("localNotificationScheduled Notification=Hello Time=1767600100 "
                         "NotificationId=a NotificationOrigin=rush\n"))
        << told;
    EXPECT_FALSE(told.contains("late")) << "its time had already passed";
    Restart();
    EXPECT_EQ(Kept(), "b a ");
    calendar.now = calendar.now + TimeSpan::FromSeconds(50);
    EXPECT_EQ(Kept(), "b a ") << "due now";
    calendar.now = calendar.now + TimeSpan::FromSeconds(1);
    EXPECT_FALSE(Notices().Contains("b"));
    Notices().CancelNotification("b");
    Notices().CancelNotification("a");
    EXPECT_EQ(platform.TakeLog(), "-a ");
    EXPECT_EQ(Kept(), "");
}

TEST_F(SchedulerTest, KeepsNoticesWhileTheyAreDisabled) {
    Schedule("a", 100, "lives");
    Schedule("b", 100);
    Notices().DisableNotifications();
    Notices().DisableNotifications();
    EXPECT_EQ(platform.TakeLog(), "+a +b none ");
    Restart();
    EXPECT_FALSE(Notices().AreNotificationsEnabled());
    Schedule("c", 100, "lives");
    Schedule("d", 100, "lives");
    Notices().CancelNotification("d");
    EXPECT_EQ(platform.TakeLog(), "");
    Notices().EnableNotifications();
    Notices().EnableNotifications();
    EXPECT_EQ(platform.TakeLog(), "+a +b +c ");
    Notices().CancelAllNotificationsWithGroupId("lives");
    EXPECT_EQ(platform.TakeLog(), "-a -c ");
    Notices().CancelAllNotificationsWithGroupId({});
    EXPECT_EQ(Kept(), "");
}

TEST_F(SchedulerTest, LogsReceivedAndOpenedNotices) {
    std::string heard;
    const Connection received = Notices().NotificationReceived.Connect(
        [&](const auto& one) { heard += one.Notification.Id; });
    NotificationReceivedEventArgs args;
    args.Notification.Id = "a";
    for (const bool isOpened : {false, true}) {
        args.ReceivedInBackground = isOpened;
        platform.NotificationReceived.Raise(args);
    }
    EXPECT_EQ(heard, "aa");
    EXPECT_EQ(analytics.Text(),
              "localNotificationReceived Subtitle= NotificationId=a\n"
              "localNotificationClicked Subtitle= NotificationId=a\n");
}
