#include "TournamentEvents.h"

#include "ITournamentRequestFactory.h"
#include "TournamentLeagueTiers.h"
#include "analytics/events/EventClasses.h"
#include "cloud/requests/CloudResponse.h"
#include "foundation/records/type_name.h"

namespace tournaments {
static constexpr auto tournamentCategory = "Tournaments";

// ---------------------------------------------------------------- shared descriptions
static constexpr auto featureTypeDescription = "The scheduled feature type of the tournament.";
static constexpr auto tournamentIdDescription =
    "The ID of the tournament bucket this user is participating in for this feature instance, "
    "determined by the game webservice. All players in the same leaderboard have the same "
    "tournament ID. Some tournaments have rules defined by the server that group players together "
    "in buckets based on level progress or league.";
static constexpr auto instanceDescription =
    "The scheduled feature instance ID for this tournament instance, determined by the feature "
    "dashboard.";

TournamentBaseEvent::TournamentBaseEvent(std::string featureType, std::string tournamentId,
                                         std::string featureInstanceId)
    : FeatureType(std::move(featureType)),
      TournamentId(std::move(tournamentId)),
      FeatureInstanceId(std::move(featureInstanceId)) {}

void TournamentBaseEvent::Members(MemberList& m) {
    m("FeatureType", FeatureType, featureTypeDescription);
    m("TournamentId", TournamentId, tournamentIdDescription);
    m("FeatureInstanceId", FeatureInstanceId, instanceDescription);
    BasicEvent::Members(m);
}

TournamentBaseScoreEvent::TournamentBaseScoreEvent(std::string featureType,
                                                   std::string levelSessionId,
                                                   std::string tournamentId,
                                                   std::string featureInstanceId, int levelsPlayed)
    : TournamentBaseEvent(std::move(featureType), std::move(tournamentId),
                          std::move(featureInstanceId)),
      FinalLevelSessionId(std::move(levelSessionId)),
      LevelsPlayed(levelsPlayed) {}

void TournamentBaseScoreEvent::Members(MemberList& m) {
    m("FinalLevelSessionId", FinalLevelSessionId,
      "The level session ID after which the tournament points were earned or lost. The name "
      "'final' represents that the score may be accumulated over multiple levels.");
    m("LevelsPlayed", LevelsPlayed,
      "How many levels did the user play since the last time tournament points was earned or "
      "lost.");
    TournamentBaseEvent::Members(m);
}

// ---------------------------------------------------------------- joining
TournamentJoinedEvent::TournamentJoinedEvent(std::string featureType, std::string tournamentId,
                                             std::string featureInstanceId, int startingScore,
                                             int tierIndex)
    : TournamentBaseEvent(std::move(featureType), std::move(tournamentId),
                          std::move(featureInstanceId)),
      StartingScore(startingScore),
      League(tierIndex) {}

EventInfo TournamentJoinedEvent::Info() const {
    return {.name = "tournamentJoined",
            .category = tournamentCategory,
            .description =
                "Sent when the user joins a tournament. Joining a tournament requires "
                "successfully communicating with the game webservice at which point "
                "the user is assigned to a tournament bucket with available space."};
}

void TournamentJoinedEvent::Members(MemberList& m) {
    m("StartingScore", StartingScore,
      "How many tournament points the user starts with. This is 0 in tournament types where the "
      "user chooses to commit their score.");
    m("League", League,
      "The league tier the user belongs to at the start of the tournament. 0 is the lowest tier. "
      "This is not sent for tournaments without the league mechanic.");
    TournamentBaseEvent::Members(m);
}

TournamentQualifiedEvent::TournamentQualifiedEvent(std::string featureType,
                                                   std::string featureInstanceId, int surplusScore)
    : FeatureType(std::move(featureType)),
      FeatureInstanceId(std::move(featureInstanceId)),
      SurplusScore(surplusScore) {}

EventInfo TournamentQualifiedEvent::Info() const {
    return {.name = "tournamentQualified",
            .category = tournamentCategory,
            .description =
                "Sent when the user qualifies for a tournament, in features with a "
                "qualification requirement. This happens automatically after winning a "
                "level when the feature is active and the qualification progress "
                "reaches the goal."};
}

void TournamentQualifiedEvent::Members(MemberList& m) {
    m("FeatureType", FeatureType, featureTypeDescription);
    m("FeatureInstanceId", FeatureInstanceId, instanceDescription);
    m("SurplusScore", SurplusScore,
      "The amount by which the user exceeded the qualification goal. This surplus is usually "
      "applied to the user's starting progress in the tournament, according to the rules of the "
      "specific feature.");
    BasicEvent::Members(m);
}

// ---------------------------------------------------------------- points
TournamentScoreCommittedEvent::TournamentScoreCommittedEvent(std::string featureType,
                                                             std::string levelSessionId,
                                                             std::string tournamentId,
                                                             std::string featureInstanceId,
                                                             int levelsPlayed, int scoreCommitted)
    : TournamentBaseScoreEvent(std::move(featureType), std::move(levelSessionId),
                               std::move(tournamentId), std::move(featureInstanceId), levelsPlayed),
      ScoreCommitted(scoreCommitted) {}

EventInfo TournamentScoreCommittedEvent::Info() const {
    return {.name = "tournamentScoreCommitted",
            .category = tournamentCategory,
            .description =
                "Sent when the user decides to commit their accumulated tournament "
                "points after winning a level; in tournaments with the commit mechanic "
                "only."};
}

void TournamentScoreCommittedEvent::Members(MemberList& m) {
    m("ScoreCommitted", ScoreCommitted, "How many tournament points the user committed.");
    TournamentBaseScoreEvent::Members(m);
}

TournamentScoreLostEvent::TournamentScoreLostEvent(std::string featureType,
                                                   std::string levelSessionId,
                                                   std::string tournamentId,
                                                   std::string featureInstanceId, int levelsPlayed,
                                                   int scoreLost)
    : TournamentBaseScoreEvent(std::move(featureType), std::move(levelSessionId),
                               std::move(tournamentId), std::move(featureInstanceId), levelsPlayed),
      ScoreLost(scoreLost) {}

EventInfo TournamentScoreLostEvent::Info() const {
    return {.name = "tournamentScoreLost",
            .category = tournamentCategory,
            .description =
                "Sent when the user loses their accumulated tournament points after "
                "losing a level; in tournaments with the commit mechanic only."};
}

void TournamentScoreLostEvent::Members(MemberList& m) {
    m("ScoreLost", ScoreLost, "How many tournament points the user lost.");
    TournamentBaseScoreEvent::Members(m);
}

TournamentGoalObtainedEvent::TournamentGoalObtainedEvent(std::string featureType,
                                                         std::string tournamentId,
                                                         std::string featureInstanceId,
                                                         int goalObtained)
    : FeatureType(std::move(featureType)),
      TournamentId(std::move(tournamentId)),
      FeatureInstanceId(std::move(featureInstanceId)),
      GoalObtained(goalObtained) {}

EventInfo TournamentGoalObtainedEvent::Info() const {
    return {.name = "tournamentGoalObtained",
            .category = tournamentCategory,
            .description = "Sent when the user obtains a goal."};
}

void TournamentGoalObtainedEvent::Members(MemberList& m) {
    m("FeatureType", FeatureType, featureTypeDescription);
    m("TournamentId", TournamentId, tournamentIdDescription);
    m("FeatureInstanceId", FeatureInstanceId, instanceDescription);
    m("GoalObtained", GoalObtained,
      "The index of the goal achieved by the players in this leaderboard. Indices start from 0. "
      "Goals are achieved according to the score of the user.");
}

// ---------------------------------------------------------------- errors
TournamentRequestErrorEvent::TournamentRequestErrorEvent(std::string featureType,
                                                         std::string tournamentId,
                                                         std::string featureInstanceId,
                                                         std::string requestType,
                                                         const ITournamentRequest& request)
    : TournamentBaseEvent(std::move(featureType), std::move(tournamentId),
                          std::move(featureInstanceId)),
      RequestType(std::move(requestType)),
      ClientErrorCategory(int(request.Error())),
      RequestId(request.AnalyticsId()) {
    const auto response = request.GetRawResponse();
    ServerErrorCode = response ? response->ReturnCode() : ReturnCode::UnexpectedError;
    ServerErrorMessage = response ? response->ErrorInfo() : std::string();
}

EventInfo TournamentRequestErrorEvent::Info() const {
    return {.name = "tournamentRequestError",
            .category = tournamentCategory,
            .description =
                "Sent when there is any error making a tournament-related request to "
                "the game webservice."};
}

void TournamentRequestErrorEvent::Members(MemberList& m) {
    m("RequestType", RequestType,
      "The type of webservice request, such as Join, Submit or Status.");
    m("ClientErrorCategory", ClientErrorCategory,
      "The integer code representing how the client interpreted the server error, which "
      "determines what to display to the user. 1 - UnknownError; 2 - SubmitWindowEnded (tried to "
      "submit after time ran out); 3 - JoinWindowEnded (tried to join after time ran out); 4 - "
      "TournamentNotFound (the server has no info on this tournament, e.g. because it is too old "
      "and was cleaned out of the database).");
    m("ServerErrorCode", ServerErrorCode, "The integer error code returned by the server.");
    m("ServerErrorMessage", ServerErrorMessage, "The error message returned by the server.");
    m("RequestId", RequestId,
      "The internal request ID. This can be used to find related live profiler samples to "
      "determine how long the request took.");
    TournamentBaseEvent::Members(m);
}

// ---------------------------------------------------------------- the end
TournamentEndedEvent::TournamentEndedEvent(std::string featureType, std::string tournamentId,
                                           std::string featureInstanceId, int finalScore,
                                           int finalRank)
    : TournamentBaseEvent(std::move(featureType), std::move(tournamentId),
                          std::move(featureInstanceId)),
      FinalScore(finalScore),
      FinalRank(finalRank) {}

TournamentEndedEvent::TournamentEndedEvent(std::string featureType, std::string tournamentId,
                                           std::string featureInstanceId, int finalScore,
                                           int finalRank, std::string rewards)
    : TournamentEndedEvent(std::move(featureType), std::move(tournamentId),
                           std::move(featureInstanceId), finalScore, finalRank) {
    Rewards = std::move(rewards);
}

TournamentEndedEvent::TournamentEndedEvent(std::string featureType, std::string tournamentId,
                                           std::string featureInstanceId, int finalScore,
                                           int finalRank, int highestGoalAchieved)
    : TournamentEndedEvent(std::move(featureType), std::move(tournamentId),
                           std::move(featureInstanceId), finalScore, finalRank) {
    HighestGoalAchieved = highestGoalAchieved + 1;
}

TournamentEndedEvent::TournamentEndedEvent(std::string featureType, std::string tournamentId,
                                           std::string featureInstanceId, int finalScore,
                                           int finalRank, LeagueSegment finalSegment,
                                           int highestGoalAchieved)
    : TournamentEndedEvent(std::move(featureType), std::move(tournamentId),
                           std::move(featureInstanceId), finalScore, finalRank,
                           highestGoalAchieved) {
    LeagueAdvancement = NameOfChoice(finalSegment);
}

EventInfo TournamentEndedEvent::Info() const {
    return {.name = "tournamentEnded",
            .category = tournamentCategory,
            .description =
                "Sent when the user views their final ranking in a tournament. Ending "
                "a tournament requires successfully communicating with the game "
                "webservice to retrieve the final rankings."};
}

void TournamentEndedEvent::Members(MemberList& m) {
    m("FinalScore", FinalScore,
      "The number of tournament points the user had at the end of the tournament.");
    m("FinalRank", FinalRank,
      "The user's rank at the end of the tournament, which determines their reward.");
    m("LeagueAdvancement", LeagueAdvancement,
      "The effect of the tournament outcome on the user's league placement. Can be Remain, "
      "Demoted, or Promoted. Only sent for tournament types with the leagues mechanic.");
    m("HighestGoalAchieved", HighestGoalAchieved,
      "The index of the highest goal achieved by the players in this leaderboard. Indices start "
      "from 0. Goals are achieved according to the total score of the player.");
    m("Rewards", Rewards, "The final rewards for the tournament expressed in json.");
    TournamentBaseEvent::Members(m);
}

void AddTournamentEvents(EventClasses& events) {
    events.Add<TournamentJoinedEvent>();
    events.Add<TournamentScoreCommittedEvent>();
    events.Add<TournamentScoreLostEvent>();
    events.Add<TournamentQualifiedEvent>();
    events.Add<TournamentGoalObtainedEvent>();
    events.Add<TournamentRequestErrorEvent>();
    events.Add<TournamentEndedEvent>();
}
}  // namespace tournaments
