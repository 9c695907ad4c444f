/*
 * Describes the analytics events for signing in and out, and adds them to the list of event
 * classes. Info gives an event its name and description, and Members its parameters. Three of the
 * events take their only parameter from a shared base, while the one for unsupported accounts
 * lists its own. A new event also needs a line in AddUserEvents.
 */
#include "UserEvents.h"

#include "analytics/events/EventClasses.h"
#include "foundation/records/members.h"

void ExternalUserRegistrationBase::Members(MemberList& m) {
    m("AccountType", AccountType, "The way in which the player has signed in");
}

EventInfo ExternalUserRegisteredEvent::Info() const {
    return {.name = "externalUserRegistered",
            .description = "The player has signed in. Logged each time"};
}

EventInfo ExternalUserDeregisteredEvent::Info() const {
    return {.name = "externalUserDeregistered",
            .description = "The player has signed out in the game"};
}

EventInfo ExternalUserDeregisteredExternallyEvent::Info() const {
    return {.name = "externalUserDeregisteredExternally",
            .description =
                "The player was signed out from outside: they took back their consent, "
                "or the session has ended"};
}

EventInfo ExternalUserDeregisteredDueToUnsupportedEvent::Info() const {
    return {
        .name = "externalUserDeregisteredDueToUnsupported",
        .description =
            "The player was signed out, because the game no longer supports their kind of account"};
}

// Lists AccountType again, because this event doesn't derive from the shared base. The description
// differs too: the sign-in is already in the past here.
void ExternalUserDeregisteredDueToUnsupportedEvent::Members(MemberList& m) {
    m("AccountType", AccountType, "The way in which the player had signed in");
    m("ExternalId", ExternalId, "The player's id in that account");
}

// Add gets only the type, not an instance, so no event is logged here.
void AddUserEvents(EventClasses& events) {
    events.Add<ExternalUserRegisteredEvent>();
    events.Add<ExternalUserDeregisteredEvent>();
    events.Add<ExternalUserDeregisteredExternallyEvent>();
    events.Add<ExternalUserDeregisteredDueToUnsupportedEvent>();
}
