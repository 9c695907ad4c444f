#include "TimeLimitedTournamentAnalytics.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"

namespace tournaments {
static constexpr auto shortTournamentCategory = "TimeLimitedTournaments";

EventInfo TimeLimitedTournamentJoinedEvent::Info() const {
    return {.name = "timeLimitedTournamentJoined",
            .category = shortTournamentCategory,
            .description = "Sent when the user joins a time-limited tournament."};
}
void TimeLimitedTournamentJoinedEvent::Members(MemberList& m) {
    m("Level", Level, "The level of the user when joining.");
    TournamentJoinedEvent::Members(m);
}

EventInfo TimeLimitedTournamentScoreSubmittedEvent::Info() const {
    return {.name = "timeLimitedTournamentScoreSubmitted",
            .category = shortTournamentCategory,
            .description = "Sent when the service has taken what the user has won in a level."};
}
void TimeLimitedTournamentScoreSubmittedEvent::Members(MemberList& m) {
    m("Score", Score, "The submitted total.");
    m("Rank", Rank, "The rank after the submission.");
    m("Level", Level, "The level in which it was submitted.");
    TournamentBaseEvent::Members(m);
}

EventInfo TimeLimitedTournamentStatusRequestedEvent::Info() const {
    return {.name = "timeLimitedTournamentStatusRequested",
            .category = shortTournamentCategory,
            .description = "Sent when the standings of a time-limited tournament have arrived."};
}
void TimeLimitedTournamentStatusRequestedEvent::Members(MemberList& m) {
    m("Score", Score, "The total of the user.");
    m("Rank", Rank, "The rank of the user.");
    TournamentBaseEvent::Members(m);
}

void AddTimeLimitedTournamentEvents(EventClasses& events) {
    events.Add<TimeLimitedTournamentJoinedEvent>();
    events.Add<TimeLimitedTournamentScoreSubmittedEvent>();
    events.Add<TimeLimitedTournamentStatusRequestedEvent>();
}

// ---------------------------------------------------------------- logging them
void TimeLimitedTournamentAnalytics::LogJoinedTournament(int level, int tier) {
    auto event = MakeEvent<TimeLimitedTournamentJoinedEvent>(0, tier);
    event.Level = level;
    analytics_.LogEvent(event);
}

void TimeLimitedTournamentAnalytics::LogTournamentEnd(int score, int rank) {
    analytics_.LogEvent(MakeEvent<TournamentEndedEvent>(score, rank));
}

void TimeLimitedTournamentAnalytics::LogScoreSubmitted(int score, int rank, int level) {
    auto event = MakeEvent<TimeLimitedTournamentScoreSubmittedEvent>();
    event.Score = score;
    event.Rank = rank;
    event.Level = level;
    analytics_.LogEvent(event);
}

void TimeLimitedTournamentAnalytics::LogStatusRequested(int score, int rank) {
    auto event = MakeEvent<TimeLimitedTournamentStatusRequestedEvent>();
    event.Score = score;
    event.Rank = rank;
    analytics_.LogEvent(event);
}

void TimeLimitedTournamentAnalytics::LogErrorReceived(std::string requestType,
                                                      const ITournamentRequest& request) {
    analytics_.LogEvent(TournamentRequestErrorEvent(featureName_, retriever_.TournamentBucketID(),
                                                    retriever_.FeatureID(), std::move(requestType),
                                                    request));
}
}  // namespace tournaments
