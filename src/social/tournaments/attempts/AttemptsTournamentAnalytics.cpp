#include "AttemptsTournamentAnalytics.h"

#include "AttemptsTournamentActivation.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "level/next/ILevelInfo.h"

namespace tournaments {
static constexpr auto tournamentsCategory = "Tournaments";

EventInfo AttemptsTournamentLevelStartedEvent::Info() const {
    return {.name = "attemptsTournamentLevelStarted",
            .category = tournamentsCategory,
            .description = "Sent when an attempt begins at a level that counts for a tournament."};
}

void AttemptsTournamentLevelStartedEvent::Members(MemberList& m) {
    m("FeatureType", FeatureType, "The scheduled feature type of the tournament.");
    m("FeatureInstanceId", FeatureInstanceId, "The scheduled feature instance.");
    m("LevelNumber", LevelNumber, "The level's number among the main levels.");
    m("LevelName", LevelName, "The file name of the level.");
    m("TournamentLevelNumber", TournamentLevelNumber,
      "How many levels the player has won in this tournament, and one.");
    m("TokenReward", TokenReward, "The points that a win now brings.");
    BasicEvent::Members(m);
}

EventInfo AttemptsTournamentMapButtonShownEvent::Info() const {
    return {.name = "attemptsTournamentMapButtonShown",
            .category = tournamentsCategory,
            .description = "Sent when the tournament's button on the map appears."};
}

EventInfo AttemptsTournamentMapButtonHiddenEvent::Info() const {
    return {.name = "attemptsTournamentMapButtonHidden",
            .category = tournamentsCategory,
            .description = "Sent when the tournament's button on the map disappears."};
}

void AddAttemptsTournamentEvents(EventClasses& events) {
    events.Add<AttemptsTournamentLevelStartedEvent>();
    events.Add<AttemptsTournamentMapButtonShownEvent>();
    events.Add<AttemptsTournamentMapButtonHiddenEvent>();
}

// ---------------------------------------------------------------- sending
void AttemptsTournamentAnalytics::SendJoined() {
    analytics_.LogEvent(TournamentJoinedEvent(featureType_, activation_.TournamentBucketID(),
                                              activation_.FeatureID(), 0, 0));
}

void AttemptsTournamentAnalytics::SendEnded(int finalScore, int finalRank) {
    analytics_.LogEvent(TournamentEndedEvent(featureType_, activation_.TournamentBucketID(),
                                             activation_.FeatureID(), finalScore, finalRank,
                                             goals_.GetHighestClaimedGoalIndex()));
}

void AttemptsTournamentAnalytics::SendLevelStarted(const ILumoraLevel& level) {
    AttemptsTournamentLevelStartedEvent event;
    event.FeatureType = featureType_;
    event.FeatureInstanceId = activation_.FeatureID();
    event.LevelNumber = level.LevelNumber();
    event.LevelName = level.FileName();
    event.TournamentLevelNumber = progression_.LevelProgress() + 1;
    event.TokenReward = progression_.PointsForCurrentAttempt();
    analytics_.LogEvent(event);
}

void AttemptsTournamentAnalytics::SendScoreCommitted(int score) {
    analytics_.LogEvent(TournamentScoreCommittedEvent(
        featureType_, "", activation_.TournamentBucketID(), activation_.FeatureID(),
        progression_.LevelProgress(), score));
}

void AttemptsTournamentAnalytics::SendMapButtonVisibilityUpdated(bool showButton) {
    if (showButton)
        analytics_.LogEvent(AttemptsTournamentMapButtonShownEvent());
    else
        analytics_.LogEvent(AttemptsTournamentMapButtonHiddenEvent());
}
}  // namespace tournaments
