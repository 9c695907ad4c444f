#include "analytics/events/RecordingAnalytics.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/faked_service.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"
#include "liveops/outreach/push/PingmereManager.h"

#include <gtest/gtest.h>

namespace {
struct PushTest : testing::Test {
    struct Program {
        explicit Program(PushTest& t)
            : push(t.service.requests, permission),
              manager("app", push, t.lifeCycle, t.analytics, t.desktop),
              heard(manager.PushNotificationReceived.Connect([&t](const auto& data) {
                  t.told += data.payload.title + ": " + data.payload.body + "\n";
              })) {}
        NoticePermission permission;
        PushService push;
        PingmereManager manager;
        Connection heard;
    };
    ~PushTest() override { frameClock = {}; }

    void PassSeconds(int seconds) {
        for (int i = 0; i < seconds; ++i) {
            frameClock.step = 1;
            frameClock.time += 1;
            ++frameClock.frame;
            FiberCtrl::Step();
        }
    }
    // What the game has stored about the player's answer, such as "registered asked known".
    std::string State() const {
        return std::string(game->manager.IsRegisteredForNotifications() ? "registered" : "silent") +
               (game->manager.ShouldAskForPermission() ? "" : " asked") +
               (game->manager.GetPlayerId().empty() ? "" : " known");
    }

    // A desktop on which the player is in another window.
    struct : INoticeBoard {
        DeliveryTarget Show(const DesktopNotice& notice) override {
            rung = notice.title + " " + notice.id;
            return DeliveryTarget::Desktop;
        }
        std::string rung;
    } desktop;
    FakedService service;
    FakeLifeCycle lifeCycle;
    RecordingAnalytics analytics{AddPushEvents};
    std::string told;
    std::optional<Program> game{std::in_place, *this};
};
}  // namespace

TEST_F(PushTest, AsksOnceAndFollowsTheSwitch) {
    EXPECT_EQ(State(), "silent");
    game->permission.Set(NoticePermissionState::Denied);
    game->permission.Set(NoticePermissionState::Authorized);
    EXPECT_EQ(State(), "silent") << "the game hasn't asked";
    game->manager.RegisterForPush();
    EXPECT_EQ(State(), "registered asked known");
    EXPECT_TRUE(analytics.Text().starts_with("registeredForPush AndroidRegistrationId="));
    game->permission.Set(NoticePermissionState::Denied);
    EXPECT_EQ(State(), "silent asked known");
    game->manager.RegisterForPush();
    EXPECT_EQ(State(), "silent asked known") << "the player's no stays";
    game->permission.Set(NoticePermissionState::Authorized);
    const std::string id = game->manager.GetPlayerId();
    game.emplace(*this);
    EXPECT_EQ(State(), "registered asked known");
    EXPECT_EQ(game->manager.GetPlayerId(), id);
}

TEST_F(PushTest, EarlierWishForNotificationsIsHonoured) {
    KorvanePlayerPrefs::SetBool("PushNotification|Wished", true);
    game.emplace(*this);
    EXPECT_EQ(State(), "registered asked known");
}

TEST_F(PushTest, EachMessageIsShownOnce) {
    const PushMessageDTO hello{.Id = "1", .Title = "Quenby", .Body = "Hello"},
        geese{.Id = "2", .Title = "Quenby", .Body = "Geese."};
    service.Answer(Endpoints::PushMessagesGet, {.Messages = {hello}});
    lifeCycle.BootWasCompleted();
    PassSeconds(29);
    EXPECT_EQ(told, "");
    PassSeconds(3);
    EXPECT_EQ(told, "Quenby: Hello\n") << "even to players who don't allow notifications";
    game.emplace(*this);
    lifeCycle.BootWasCompleted();
    service.Answer(Endpoints::PushMessagesGet, {.Messages = {hello, geese}});
    PassSeconds(32);
    EXPECT_EQ(told, "Quenby: Hello\nQuenby: Geese.\n") << "the service sent the first one twice";
    EXPECT_EQ(service.LastRequest(Endpoints::PushMessagesGet).Received,
              std::vector<std::string>{"1"});
    game->manager.DisableSubscription();
    EXPECT_EQ(desktop.rung, "Quenby 2");
    std::string opened;
    const Connection heard = game->manager.PushNotificationOpened.Connect(
        [&](const auto& data) { opened += data.payload.body; });
    for (int i = 0; i < 2; ++i) desktop.Opened.Raise("2");
    EXPECT_EQ(opened, "Geese.");
    service.Answer(Endpoints::PushMessagesGet, {.Messages = {{.Id = "3"}}});
    PassSeconds(70);
    EXPECT_EQ(told, "Quenby: Hello\nQuenby: Geese.\n");
}

// Before the game has booted, the player may still have to accept the terms.
TEST_F(PushTest, NothingIsRequestedBeforeTheBoot) {
    struct : IPushTagProvider {
        std::map<std::string, std::string> GetTags() const override { return {{"team", "Gulls"}}; }
    } tags;
    game->manager.RegisterTagsProvider(tags);
    PassSeconds(32);
    EXPECT_TRUE(service.web.sent.empty());
    lifeCycle.BootWasCompleted();
    PassSeconds(32);
    EXPECT_EQ(JsonSerializer::Encode(service.LastRequest(Endpoints::PushMessagesGet).Tags),
              R"({"team":"Gulls"})");
}
