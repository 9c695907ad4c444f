#include "foundation/records/json_serializer.h"
#include "liveops/outreach/no_push.h"
#include "support/game/PushNotificationsHandler.h"

#include <gtest/gtest.h>

TEST(MessagesToPlayers, SupportMessagesRaiseAnEvent) {
    NoPushNotification push;
    const support::PushNotificationsHandler handler(push);
    int heard = 0;
    const Connection told =
        const_cast<Event<>&>(handler.NotificationReceived).Connect([&heard] { ++heard; });
    const struct {
        const char* data;
        bool isLetter;
    } cases[] = {{R"({"event": "newSupportMessage", "unreadMessages": 2})", true},
                 {R"({"event": "x-newSupportMessage-y", "unreadMessages": null})", true},
                 {R"({"event": "newSupportMessage", "unreadMessages": "3"})", true},
                 {R"({"event": "newSupportMessage", "unreadMessages": "three"})", false},
                 {R"({"event": "newSupportMessage"})", false},
                 {R"({"event": "NewSupportMessage", "unreadMessages": 1})", false},
                 {R"({"event": 7, "unreadMessages": 1})", false},
                 {"{}", false}};
    for (const auto& c : cases) {
        heard = 0;
        push.PushNotificationReceived.Raise(
            {{.additionalData =
                  JsonSerializer::Decode<std::map<std::string, Json>>(c.data).value()}});
        EXPECT_EQ(heard, c.isLetter) << c.data;
    }
}
