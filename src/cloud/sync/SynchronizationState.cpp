/*
 * Describes the analytics event for completed synchronisations and adds it to the event classes.
 * The parameter's description, not its name, tells what the value means.
 */
#include "SynchronizationState.h"

#include "analytics/events/EventClasses.h"
#include "foundation/records/members.h"

EventInfo CloudSynchronizedEvent::Info() const {
    return {.name = "cloudSynchronized",
            .description = "Logged whenever the Cloud Synchronization flow completes."};
}

void CloudSynchronizedEvent::Members(MemberList& m) {
    m("IsFirstSynchronization", IsFirstSynchronization,
      "Whether this installation had been synchronized before");
}

void AddSynchronizationEvents(EventClasses& events) { events.Add<CloudSynchronizedEvent>(); }
