#include "boot/lifecycle/fake_life_cycle.h"
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "engine/notices/fake_desktop.h"
#include "engine/notices/notice_list.h"
#include "foundation/time/fake_calendar.h"
#include "liveops/outreach/notices/PlatformAdapterAndroid.h"
#include "persistence/device/IActivityEvents.h"
#include "persistence/store/opened_store.h"

#include <fstream>
#include <gtest/gtest.h>

namespace {
// A player who allows notifications.
struct NoticesOnDevice : testing::Test {
    struct Program {
        explicit Program(NoticesOnDevice& t)
            : service(t.activity, permission, {"game"}),
              platform(service, t.clock, t.lifeCycle),
              received(platform.NotificationReceived.Connect([&t](const auto& args) {
                  t.told += args.Notification.Id + (args.ReceivedInBackground ? " opened " : " ");
              })) {}
        NoticePermission permission;
        NoticeService service;
        PlatformAdapterAndroid platform;
        Connection received;
    };
    NoticesOnDevice() {
        fileRoots.data = folder.path;
        setenv("DBUS_SESSION_BUS_ADDRESS", "unix:path=/nowhere", 1);  // there is no desktop
        Start();
        game->permission.Set(NoticePermissionState::Authorized);
    }
    ~NoticesOnDevice() override { unsetenv("DBUS_SESSION_BUS_ADDRESS"); }

    void Start() { game.emplace(*this); }
    Notification In(std::string id, double seconds) const {
        Notification notice;
        notice.Id = std::move(id);
        notice.UtcWhen = calendar.now + TimeSpan::FromSeconds(seconds);
        notice.Body = "Hello";
        return notice;
    }
    void Pass(double seconds) {
        calendar.now = calendar.now + TimeSpan::FromSeconds(seconds);
        game->service.DeliverDueNotices();
    }
    std::string TakeLog() { return std::exchange(told, {}); }
    // The notifications that wait while the game is closed.
    std::string Left() const {
        std::string ids;
        for (const WaitingNotice& notice : NoticeList::Read(NoticeList::FilePath(folder.path)))
            ids += notice.id + " ";
        return ids;
    }

    TemporaryFolder folder;
    OpenedStore store;
    FakeCalendar calendar{DateTime::On(2026, 1, 5, 8)};
    KorvaneDateTime clock;
    FakeLifeCycle lifeCycle;
    IActivityEvents activity;
    std::string told;
    std::optional<Program> game;
};
}  // namespace

TEST_F(NoticesOnDevice, AreDeliveredOnceWhenDue) {
    game->platform.Schedule(In("lives", 100));
    game->platform.Schedule(In("week", 300));
    Pass(99);
    EXPECT_EQ(TakeLog(), "");
    game->platform.Update(In("lives", 50));
    game->platform.Update(In("unknown", 1));
    Start();
    Pass(20);
    EXPECT_EQ(TakeLog(), "") << "it was postponed, and stays so after a restart";
    Pass(40);
    EXPECT_EQ(TakeLog(), "lives ");
    Pass(-3000);
    Pass(3000);
    EXPECT_EQ(TakeLog(), "") << "the clock was set back";
    game->platform.Cancel("week");
    Pass(1000);
    EXPECT_EQ(TakeLog(), "");
    Notification offer = In("offer", 10);
    offer.ExpiresAfterSeconds = 1800;
    game->platform.Schedule(offer);
    game->platform.Schedule(In("geese", 10));
    Pass(5000);
    EXPECT_EQ(TakeLog(), "geese ") << "the machine was asleep";
}

TEST_F(NoticesOnDevice, AreCancelledEvenIfOneWithTheSameIdWasShownBefore) {
    game->platform.Schedule(In("lives", 10));
    Pass(20);
    EXPECT_EQ(TakeLog(), "lives ");
    game->platform.Schedule(In("lives", 10));
    game->platform.Cancel("lives");
    Pass(20);
    EXPECT_EQ(TakeLog(), "");
}

TEST_F(NoticesOnDevice, AreHandedToTheDesktopWhileClosed) {
    game->platform.Schedule(In("lives", 100));
    game->platform.Schedule(In("week", 300));
    activity.Quitting.Raise();
    EXPECT_EQ(Left(), "lives week ");
    std::ofstream(NoticeList::FilePath(folder.path), std::ios::app)
        << NoticeList::LineOfShown("lives");
    calendar.now = calendar.now - TimeSpan::FromSeconds(50);
    Start();
    EXPECT_EQ(Left(), "") << "the game has taken over";
    Pass(200);
    EXPECT_EQ(TakeLog(), "") << "it was shown, even if the clock has been set back";
    Pass(200);
    EXPECT_EQ(TakeLog(), "week ");

    game->platform.Schedule(In("lives", 100));
    game->permission.Set(NoticePermissionState::Denied);
    activity.Quitting.Raise();
    EXPECT_EQ(Left(), "");
}

TEST_F(NoticesOnDevice, OpeningFromANoticeIsReportedOnce) {
    game->platform.Schedule(In("lives", 100));
    activity.Quitting.Raise();
    calendar.now = calendar.now + TimeSpan::FromSeconds(200);
    Start();
    game->service.OpenFromNotice("lives");
    EXPECT_EQ(TakeLog(), "") << "it's only raised when the game has booted";
    lifeCycle.BootWasCompleted();
    EXPECT_EQ(TakeLog(), "lives opened ");
    lifeCycle.ApplicationWillEnterForeground.Raise();
    EXPECT_EQ(TakeLog(), "");
    game->service.OpenFromNotice("lives");
    EXPECT_EQ(TakeLog(), "lives opened ") << "also while the game is running";
}

TEST_F(NoticesOnDevice, StayOnTheDesktopUntilThePlayerReturns) {
    FakeDesktop desktop;
    Start();
    Notification lives = In("lives", 10);
    lives.Title = "Full";
    lives.IsImportant = true;
    game->platform.Schedule(lives);
    activity.FocusChanged.Raise(false);
    game->service.Show({"1", "Quenby", "Hello"});
    calendar.now = calendar.now + TimeSpan::FromSeconds(20);
    const auto shows = [&](const char* what) {
        return desktop.Until(
            [&] { return game->service.DeliverDueNotices(), desktop.told.contains(what); });
    };
    ASSERT_TRUE(shows("Quenby: Hello\n") && shows("! Full: Hello\n")) << desktop.told;
    activity.Quitting.Raise();
    desktop.told.clear();
    for (int i = 0; i < 2; ++i) Start();
    EXPECT_TRUE(desktop.Until([&] { return desktop.told.size() >= 6; }));
    EXPECT_EQ(desktop.told, "-1\n-2\n") << "once";
}
