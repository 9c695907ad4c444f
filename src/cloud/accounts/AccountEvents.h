// Analytics events for players who delete their account.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;

struct DeleteAccountFailedAnalyticEvent : AnalyticsEvent {
    DeleteAccountFailedAnalyticEvent() = default;
    DeleteAccountFailedAnalyticEvent(std::string failReason, std::string accountType)
        : FailReason(std::move(failReason)), AccountType(std::move(accountType)) {}
    RequiredParam<std::string> FailReason, AccountType;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct DeleteAccountSucceedAnalyticEvent : AnalyticsEvent {
    DeleteAccountSucceedAnalyticEvent() = default;
    explicit DeleteAccountSucceedAnalyticEvent(std::string accountType)
        : AccountType(std::move(accountType)) {}
    RequiredParam<std::string> AccountType;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddAccountEvents(EventClasses& events);
