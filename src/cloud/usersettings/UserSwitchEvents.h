// Analytics events for players who sign in on a device with somebody else's progress.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;

struct UserSwitchEventBase : BasicEvent {
    UserSwitchEventBase() = default;
    explicit UserSwitchEventBase(std::string newUserId) : NewUserId(std::move(newUserId)) {}
    RequiredParam<std::string> NewUserId;
};

struct LoginSwitchUserEvent : UserSwitchEventBase {
    using UserSwitchEventBase::UserSwitchEventBase;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct LoginCancelSwitchUserEvent : UserSwitchEventBase {
    using UserSwitchEventBase::UserSwitchEventBase;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddUserSwitchEvents(EventClasses& events);
