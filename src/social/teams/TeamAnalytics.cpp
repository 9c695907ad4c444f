/*
 * Describes the analytics events about teams: the parameters of each, its name and category, and
 * the list that registers them. An event's Members names its own parameters first and then calls
 * its base, which adds the team's id and the basic parameters. The status event stands apart and
 * names all of its parameters itself.
 */
#include "TeamAnalytics.h"

#include "analytics/events/EventClasses.h"
#include "foundation/records/members.h"

namespace teams {
// Puts the events of this file in one category, so that they can't differ in it.
static EventInfo InfoOf(const char* name, const char* description) {
    return {.name = name, .category = "Teams", .description = description};
}

// The events derived from this must call it from their own Members, or the team's id and the basic
// parameters would be missing.
void TeamEventBase::Members(MemberList& m) {
    m("TeamId", TeamId, "The ID of the team that this analytics events is relating to.");
    BasicEvent::Members(m);
}

// Founding and changing a team share these parameters, and only Info tells the two events apart.
void TeamSettingsEvent::Members(MemberList& m) {
    m("TeamName", TeamName, "Its name");
    m("TeamDescription", TeamDescription, "What it says about itself");
    m("TeamBannerId", TeamBannerId, "The id of its banner");
    m("TeamType", TeamType, "\"open\" or \"closed\"");
    // Counts from 1, while TeamSettings counts from 0, so a RequiredLevel of 19 has to be given as
    // 20.
    m("LevelRequirement", LevelRequirement, "The level that it asks for");
    TeamEventBase::Members(m);
}

void JoinTeamRequestedEvent::Members(MemberList& m) {
    m("TeamName", TeamName, "Its name");
    m("RequestType", RequestType, "Who has asked: REQUEST the player, INVITE the team");
    m("JoinerProfileId", JoinerProfileId, "The profile that would join");
    TeamEventBase::Members(m);
}

// Unlike the event for asking, this one has no team name, but it has the team's size.
void TeamJoinedEvent::Members(MemberList& m) {
    m("RequestType", RequestType, "How: AUTOMATIC, INVITE or ACCEPT");
    m("TeamSize", TeamSize, "How many members the team has now");
    m("JoinerProfileId", JoinerProfileId, "The profile that has joined");
    TeamEventBase::Members(m);
}

void TeamLeftEvent::Members(MemberList& m) {
    m("ReasonLeft", ReasonLeft, "MANUAL or KICKED");
    m("TeamSize", TeamSize, "How many members remain");
    // If the reason is KICKED, this is the member who was removed, not the one who did it.
    m("LeaverProfileId", LeaverProfileId, "The profile of the member who left");
    TeamEventBase::Members(m);
}

void TeamActivityEvent::Members(MemberList& m) {
    m("ActivityId", ActivityId, "The id of the request for help");
    m("ActivityType", ActivityType, "The kind of help, such as LIFE or BOOSTER");
    m("ActivityState", ActivityState, "REQUEST or ACCEPT");
    // The state separates the two uses of this event: one for asking for help and one for giving
    // it.
    TeamEventBase::Members(m);
}

void ChatMessageReportedEvent::Members(MemberList& m) {
    m("MessageId", MessageId, "The ID of the message that has been reported.");
    m("MessageSenderProfileId", MessageSenderProfileId,
      "The profile ID of the profile who sent the message.");
    m("Message", Message,
      "The content of the reported message, i.e. what the user is seeing in their chat.");
    TeamEventBase::Members(m);
}

// Doesn't call TeamEventBase, because there the team's id is required, and a player without a team
// has none to give.
void TeamStatusEvent::Members(MemberList& m) {
    m("ProfileId", ProfileId, "The player's profile");
    m("IsInTeam", IsInTeam, "Whether the player is in a team");
    m("TeamId", TeamId, "The id of the team");
}

EventInfo TeamCreatedEvent::Info() const {
    return InfoOf("teamCreated", "The player has founded a team");
}
EventInfo TeamUpdatedEvent::Info() const {
    return InfoOf("teamUpdated", "The owner has changed the team");
}
EventInfo JoinTeamRequestedEvent::Info() const {
    // The name differs in word order from the class, so search for this text when you look for the
    // event by its name.
    return InfoOf("teamJoinRequested", "A player has asked to join a team, or was invited to one");
}
EventInfo TeamJoinedEvent::Info() const {
    return InfoOf("teamJoined", "A player has joined a team");
}
EventInfo TeamLeftEvent::Info() const { return InfoOf("teamLeft", "A player has left a team"); }
EventInfo TeamActivityEvent::Info() const {
    return InfoOf("teamActivity", "A member has asked for help, or has helped");
}
EventInfo ChatMessageReportedEvent::Info() const {
    return InfoOf("teamMessageReported",
                  "Used when someone reports a chat messages in the team chat.");
}
EventInfo TeamStatusEvent::Info() const {
    return InfoOf("teamStatus", "Whether the player is in a team");
}

// Lists the final events only. TeamEventBase and TeamSettingsEvent are left out because they just
// hold shared parameters and define no Info. A new event needs its own line here as well as its
// Info and Members.
void AddTeamEvents(EventClasses& events) {
    events.Add<TeamCreatedEvent>();
    events.Add<TeamUpdatedEvent>();
    events.Add<JoinTeamRequestedEvent>();
    events.Add<TeamJoinedEvent>();
    events.Add<TeamLeftEvent>();
    events.Add<TeamActivityEvent>();
    events.Add<ChatMessageReportedEvent>();
    events.Add<TeamStatusEvent>();
}
}  // namespace teams
