// What analytics hears of players who sign in where somebody else has played.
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
