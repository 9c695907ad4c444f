// Analytics events for players who sign in and out.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;

// Holds what three of the events have in common. Their using declarations take over the
// constructor with the account type, so ExternalUserRegisteredEvent("google") sets AccountType to
// "google". They still have a default constructor, because inherited constructors don't suppress
// it.
struct ExternalUserRegistrationBase : AnalyticsEvent {
    ExternalUserRegistrationBase() = default;
    explicit ExternalUserRegistrationBase(std::string accountType)
        : AccountType(std::move(accountType)) {}
    RequiredParam<std::string> AccountType;
    void Members(MemberList& m) override;
};

struct ExternalUserRegisteredEvent : ExternalUserRegistrationBase {
    using ExternalUserRegistrationBase::ExternalUserRegistrationBase;
    EventInfo Info() const override;
};

struct ExternalUserDeregisteredEvent : ExternalUserRegistrationBase {
    using ExternalUserRegistrationBase::ExternalUserRegistrationBase;
    EventInfo Info() const override;
};

struct ExternalUserDeregisteredExternallyEvent : ExternalUserRegistrationBase {
    using ExternalUserRegistrationBase::ExternalUserRegistrationBase;
    EventInfo Info() const override;
};

// CloudUserCheckerSynchronizer logs this before it calls ClearUser, because both values come from
// the stored user, which ClearUser forgets.
struct ExternalUserDeregisteredDueToUnsupportedEvent : AnalyticsEvent {
    ExternalUserDeregisteredDueToUnsupportedEvent() = default;
    ExternalUserDeregisteredDueToUnsupportedEvent(std::string accountType, std::string externalId)
        : AccountType(std::move(accountType)), ExternalId(std::move(externalId)) {}
    RequiredParam<std::string> AccountType, ExternalId;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

// Takes the list as a parameter, so a forward declaration of EventClasses is enough in this
// header.
void AddUserEvents(EventClasses& events);
