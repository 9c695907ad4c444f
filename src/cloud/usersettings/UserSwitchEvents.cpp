#include "UserSwitchEvents.h"

#include "analytics/events/EventClasses.h"
#include "foundation/records/members.h"

EventInfo LoginSwitchUserEvent::Info() const {
    return {.name = "loginSwitchUser",
            .category = "UserSettings",
            .description =
                "Logged after user logged in to another user than previously logged "
                "into, and chose to continue the login flow."};
}

void LoginSwitchUserEvent::Members(MemberList& m) {
    m("NewUserId", NewUserId, "The id of the newly logged in user");
    BasicEvent::Members(m);
}

EventInfo LoginCancelSwitchUserEvent::Info() const {
    return {.name = "loginCancelSwitchUser",
            .category = "UserSettings",
            .description =
                "Logged after user logged in to another user than previously logged "
                "into, and chose to cancel the login flow."};
}

void LoginCancelSwitchUserEvent::Members(MemberList& m) {
    m("NewUserId", NewUserId, "The id of the user that was not logged in to");
    BasicEvent::Members(m);
}

void AddUserSwitchEvents(EventClasses& events) {
    events.Add<LoginSwitchUserEvent>();
    events.Add<LoginCancelSwitchUserEvent>();
}
