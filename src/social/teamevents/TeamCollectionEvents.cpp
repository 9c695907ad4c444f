#include "TeamCollectionEvents.h"

#include "analytics/events/EventClasses.h"
#include "foundation/records/members.h"

static EventInfo InfoOf(const char* name, const char* description) {
    return {.name = name, .category = "Tournaments", .description = description};
}

void TeamCollectionBaseEvent::Members(MemberList& m) {
    TournamentBaseEvent::Members(m);
    m("TeamId", TeamId, "The team with which the player has joined");
}

void TeamCollectionScoreCommittedEvent::Members(MemberList& m) {
    TeamCollectionBaseEvent::Members(m);
    m("ScoreCommitted", ScoreCommitted, "The player's total");
}

void TeamCollectionStatusRequestEvent::Members(MemberList& m) {
    TeamCollectionBaseEvent::Members(m);
    m("IndividualScore", IndividualScore, "The player's points");
    m("TeamScore", TeamScore, "Those of the whole team");
    m("Rank", Rank, "The player's place in the team");
}

void TeamCollectionTournamentEndedEvent::Members(MemberList& m) {
    TeamCollectionBaseEvent::Members(m);
    m("FinalScore", FinalScore, "The player's points");
    m("FinalRank", FinalRank, "The player's place in the team");
}

EventInfo TeamCollectionJoinedEvent::Info() const {
    return InfoOf(
        "teamCollectionJoined",
        "Sent when the user has joined a tournament, this requires the player to be in a team.");
}
EventInfo TeamCollectionScoreCommittedEvent::Info() const {
    return InfoOf("teamCollectionScoreSubmitted", "Sent after player submits a score.");
}
EventInfo TeamCollectionStatusRequestEvent::Info() const {
    return InfoOf("teamCollectionTournamentsStatusRequested",
                  "Sent after player requests tournament status to see leaderboard.");
}
EventInfo TeamCollectionTournamentEndedEvent::Info() const {
    return InfoOf("teamCollectionTournamentEnded", "Sent when the tournament ends.");
}

void AddTeamCollectionEvents(EventClasses& events) {
    events.Add<TeamCollectionJoinedEvent>();
    events.Add<TeamCollectionScoreCommittedEvent>();
    events.Add<TeamCollectionStatusRequestEvent>();
    events.Add<TeamCollectionTournamentEndedEvent>();
}
