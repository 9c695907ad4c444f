/*
 * Names the two profile events and their shared parameters for analytics, and adds both to the
 * event classes it is given.
 */
#include "ProfileEvents.h"

#include "analytics/events/EventClasses.h"
#include "foundation/records/members.h"

// Both events inherit this list, so a parameter added here is reported by each of them.
void ProfileEventBase::Members(MemberList& m) {
    m("ProfileId", ProfileId, "The id of the profile");
    m("ProfileAvatarType", ProfileAvatarType, "The kind of picture, \"game\" for those that ship");
}

EventInfo ProfileCreatedEvent::Info() const {
    return {.name = "profileCreated", .description = "The player has got a profile"};
}

EventInfo ProfileEditedEvent::Info() const {
    return {
        .name = "profileEdited",
        .description = "The player's profile was changed, or what others see of their progress"};
}

void AddProfileEvents(EventClasses& events) {
    events.Add<ProfileCreatedEvent>();
    events.Add<ProfileEditedEvent>();
}
