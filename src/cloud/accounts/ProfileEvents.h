// Analytics events for profiles.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;

// Holds what both events report. The id comes before the avatar type, and since both are strings,
// swapped arguments would still compile. ProfileCloud::Change relies on this order, through the
// constructors that the events inherit.
struct ProfileEventBase : AnalyticsEvent {
    ProfileEventBase() = default;
    ProfileEventBase(std::string profileId, std::string profileAvatarType)
        : ProfileId(std::move(profileId)), ProfileAvatarType(std::move(profileAvatarType)) {}
    RequiredParam<std::string> ProfileId, ProfileAvatarType;
    void Members(MemberList& m) override;
};

struct ProfileCreatedEvent : ProfileEventBase {
    using ProfileEventBase::ProfileEventBase;
    EventInfo Info() const override;
};

struct ProfileEditedEvent : ProfileEventBase {
    using ProfileEventBase::ProfileEventBase;
    EventInfo Info() const override;
};

void AddProfileEvents(EventClasses& events);
