// Analytics events about teams. Their levels count from 1, as players see them.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;

namespace teams {
namespace TeamActivityAnalyticsTypes {
// The REQUEST_TYPE values belong in RequestType and the LEAVE_TYPE values in ReasonLeft. Asking to
// join uses REQUEST or INVITE, while having joined uses AUTOMATIC, INVITE or ACCEPT.
inline constexpr const char *REQUEST_TYPE_AUTOMATIC = "AUTOMATIC",
                            *REQUEST_TYPE_REQUEST = "REQUEST", *REQUEST_TYPE_INVITE = "INVITE",
                            *REQUEST_TYPE_ACCEPT = "ACCEPT", *LEAVE_TYPE_MANUAL = "MANUAL",
                            *LEAVE_TYPE_KICKED = "KICKED";
}

// The base of the events that always concern a certain team, so the id is required.
struct TeamEventBase : BasicEvent {
    RequiredParam<std::string> TeamId;
    void Members(MemberList& m) override;
};

// Holds a whole set of settings, not just the changed ones, so an update has to fill in all five.
struct TeamSettingsEvent : TeamEventBase {
    RequiredParam<std::string> TeamName, TeamDescription, TeamBannerId, TeamType;
    RequiredParam<int> LevelRequirement;
    void Members(MemberList& m) override;
};
struct TeamCreatedEvent final : TeamSettingsEvent {
    EventInfo Info() const override;
};
struct TeamUpdatedEvent final : TeamSettingsEvent {
    EventInfo Info() const override;
};

// Sent for a wish or an invitation, so the profile named here isn't a member through this event
// alone.
struct JoinTeamRequestedEvent final : TeamEventBase {
    RequiredParam<std::string> TeamName, RequestType, JoinerProfileId;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct TeamJoinedEvent final : TeamEventBase {
    RequiredParam<std::string> RequestType, JoinerProfileId;
    RequiredParam<int> TeamSize;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct TeamLeftEvent final : TeamEventBase {
    RequiredParam<std::string> ReasonLeft, LeaverProfileId;
    // Optional, unlike the size in TeamJoinedEvent, so the event can also be sent when the number
    // of remaining members isn't at hand.
    OptionalParam<int> TeamSize;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct TeamActivityEvent final : TeamEventBase {
    RequiredParam<std::string> ActivityId, ActivityType, ActivityState;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct ChatMessageReportedEvent final : TeamEventBase {
    RequiredParam<std::string> MessageId, MessageSenderProfileId, Message;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

// Derives from AnalyticsEvent directly, so it has neither the required team id nor the parameters
// of BasicEvent.
struct TeamStatusEvent final : AnalyticsEvent {
    RequiredParam<std::string> ProfileId;
    RequiredParam<bool> IsInTeam;
    OptionalParam<std::string> TeamId;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddTeamEvents(EventClasses& events);
}  // namespace teams
