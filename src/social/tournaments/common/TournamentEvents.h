// Analytics events that all tournaments share. Features can add their own.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;

namespace tournaments {
enum class LeagueSegment;
struct ITournamentRequest;

struct TournamentBaseEvent : BasicEvent {
    TournamentBaseEvent() = default;
    TournamentBaseEvent(std::string featureType, std::string tournamentId,
                        std::string featureInstanceId);
    void Members(MemberList& m) override;

    RequiredParam<std::string> FeatureType;
    OptionalParam<std::string> TournamentId;
    RequiredParam<std::string> FeatureInstanceId;
};

struct TournamentBaseScoreEvent : TournamentBaseEvent {
    TournamentBaseScoreEvent() = default;
    TournamentBaseScoreEvent(std::string featureType, std::string levelSessionId,
                             std::string tournamentId, std::string featureInstanceId,
                             int levelsPlayed);
    void Members(MemberList& m) override;

    RequiredParam<std::string> FinalLevelSessionId;
    RequiredParam<int> LevelsPlayed;
};

struct TournamentJoinedEvent : TournamentBaseEvent {
    TournamentJoinedEvent() = default;
    TournamentJoinedEvent(std::string featureType, std::string tournamentId,
                          std::string featureInstanceId, int startingScore, int tierIndex);
    EventInfo Info() const override;
    void Members(MemberList& m) override;

    RequiredParam<int> StartingScore;
    OptionalParam<int> League;
};

struct TournamentScoreCommittedEvent : TournamentBaseScoreEvent {
    TournamentScoreCommittedEvent() = default;
    TournamentScoreCommittedEvent(std::string featureType, std::string levelSessionId,
                                  std::string tournamentId, std::string featureInstanceId,
                                  int levelsPlayed, int scoreCommitted);
    EventInfo Info() const override;
    void Members(MemberList& m) override;

    RequiredParam<int> ScoreCommitted;
};

struct TournamentScoreLostEvent : TournamentBaseScoreEvent {
    TournamentScoreLostEvent() = default;
    TournamentScoreLostEvent(std::string featureType, std::string levelSessionId,
                             std::string tournamentId, std::string featureInstanceId,
                             int levelsPlayed, int scoreLost);
    EventInfo Info() const override;
    void Members(MemberList& m) override;

    RequiredParam<int> ScoreLost;
};

struct TournamentQualifiedEvent : BasicEvent {
    TournamentQualifiedEvent() = default;
    TournamentQualifiedEvent(std::string featureType, std::string featureInstanceId,
                             int surplusScore);
    EventInfo Info() const override;
    void Members(MemberList& m) override;

    RequiredParam<std::string> FeatureType, FeatureInstanceId;
    RequiredParam<int> SurplusScore;
};

// The only event here without the parameters of BasicEvent.
struct TournamentGoalObtainedEvent : AnalyticsEvent {
    TournamentGoalObtainedEvent() = default;
    TournamentGoalObtainedEvent(std::string featureType, std::string tournamentId,
                                std::string featureInstanceId, int goalObtained);
    EventInfo Info() const override;
    void Members(MemberList& m) override;

    RequiredParam<std::string> FeatureType;
    OptionalParam<std::string> TournamentId;
    RequiredParam<std::string> FeatureInstanceId;
    OptionalParam<int> GoalObtained;
};

struct TournamentRequestErrorEvent : TournamentBaseEvent {
    TournamentRequestErrorEvent() = default;
    // The request type is in lower case: "join", "submit", "status" or "present".
    TournamentRequestErrorEvent(std::string featureType, std::string tournamentId,
                                std::string featureInstanceId, std::string requestType,
                                const ITournamentRequest& request);
    EventInfo Info() const override;
    void Members(MemberList& m) override;

    RequiredParam<std::string> RequestType;
    RequiredParam<int> ClientErrorCategory, ServerErrorCode;
    RequiredParam<std::string> ServerErrorMessage, RequestId;
};

// HighestGoalAchieved is the goal's index + 1; 0 means none.
struct TournamentEndedEvent : TournamentBaseEvent {
    TournamentEndedEvent() = default;
    TournamentEndedEvent(std::string featureType, std::string tournamentId,
                         std::string featureInstanceId, int finalScore, int finalRank);
    TournamentEndedEvent(std::string featureType, std::string tournamentId,
                         std::string featureInstanceId, int finalScore, int finalRank,
                         std::string rewards);
    TournamentEndedEvent(std::string featureType, std::string tournamentId,
                         std::string featureInstanceId, int finalScore, int finalRank,
                         int highestGoalAchieved);
    TournamentEndedEvent(std::string featureType, std::string tournamentId,
                         std::string featureInstanceId, int finalScore, int finalRank,
                         LeagueSegment finalSegment, int highestGoalAchieved);
    EventInfo Info() const override;
    void Members(MemberList& m) override;

    RequiredParam<int> FinalScore, FinalRank;
    OptionalParam<std::string> LeagueAdvancement;
    OptionalParam<int> HighestGoalAchieved;
    OptionalParam<std::string> Rewards;
};

void AddTournamentEvents(EventClasses& events);

// Features can implement this to report failed requests.
struct ITournamentAnalytics {
    virtual ~ITournamentAnalytics() = default;
    virtual void SendError(std::string requestType, const ITournamentRequest& request) = 0;
};
}  // namespace tournaments
