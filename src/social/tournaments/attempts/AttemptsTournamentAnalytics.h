// Analytics events of attempts tournaments, in addition to those in TournamentEvents.h.
#pragma once
#include "IAttemptsTournamentProgression.h"
#include "social/tournaments/common/TournamentEvents.h"

struct IAnalytics;

namespace tournaments {
class AttemptsTournamentActivation;

struct AttemptsTournamentLevelStartedEvent : BasicEvent {
    EventInfo Info() const override;
    void Members(MemberList& m) override;

    RequiredParam<std::string> FeatureType, FeatureInstanceId;
    RequiredParam<int> LevelNumber;
    RequiredParam<std::string> LevelName;
    RequiredParam<int> TournamentLevelNumber, TokenReward;
};

struct AttemptsTournamentMapButtonShownEvent : BasicEvent {
    EventInfo Info() const override;
};

struct AttemptsTournamentMapButtonHiddenEvent : BasicEvent {
    EventInfo Info() const override;
};

void AddAttemptsTournamentEvents(EventClasses& events);

class AttemptsTournamentAnalytics {
public:
    AttemptsTournamentAnalytics(IAnalytics& analytics, std::string featureType,
                                const AttemptsTournamentActivation& activation,
                                const IAttemptsTournamentProgression& progression,
                                const ITournamentGoalProgression& goals)
        : analytics_(analytics),
          featureType_(std::move(featureType)),
          activation_(activation),
          progression_(progression),
          goals_(goals) {}

    void SendJoined();
    void SendEnded(int finalScore, int finalRank);
    void SendLevelStarted(const ILumoraLevel& level);
    void SendScoreCommitted(int score);
    void SendMapButtonVisibilityUpdated(bool showButton);

private:
    IAnalytics& analytics_;
    const std::string featureType_;
    const AttemptsTournamentActivation& activation_;
    const IAttemptsTournamentProgression& progression_;
    const ITournamentGoalProgression& goals_;
};
}  // namespace tournaments
