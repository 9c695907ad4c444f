// Analytics events of short tournaments.
#pragma once
#include "TimeLimitedTournamentData.h"
#include "social/tournaments/common/TournamentEvents.h"

struct IAnalytics;

namespace tournaments {
struct TimeLimitedTournamentJoinedEvent : TournamentJoinedEvent {
    using TournamentJoinedEvent::TournamentJoinedEvent;
    EventInfo Info() const override;
    void Members(MemberList& m) override;

    RequiredParam<int> Level;
};

struct TimeLimitedTournamentStatusRequestedEvent : TournamentBaseEvent {
    using TournamentBaseEvent::TournamentBaseEvent;
    EventInfo Info() const override;
    void Members(MemberList& m) override;

    RequiredParam<int> Score, Rank;
};

struct TimeLimitedTournamentScoreSubmittedEvent : TournamentBaseEvent {
    using TournamentBaseEvent::TournamentBaseEvent;
    EventInfo Info() const override;
    void Members(MemberList& m) override;

    RequiredParam<int> Score, Rank, Level;
};

void AddTimeLimitedTournamentEvents(EventClasses& events);

struct ITimeLimitedTournamentAnalytics {
    virtual ~ITimeLimitedTournamentAnalytics() = default;
    virtual void LogJoinedTournament(int level, int tier) = 0;
    virtual void LogTournamentEnd(int score, int rank) = 0;
    virtual void LogScoreSubmitted(int score, int rank, int level) = 0;
    virtual void LogStatusRequested(int score, int rank) = 0;
    virtual void LogErrorReceived(std::string requestType, const ITournamentRequest& request) = 0;
};

class TimeLimitedTournamentAnalytics : public ITimeLimitedTournamentAnalytics {
public:
    TimeLimitedTournamentAnalytics(std::string featureName, IAnalytics& analytics,
                                   const ITimeLimitedTournamentFeatureDataRetriever& retriever)
        : featureName_(std::move(featureName)), analytics_(analytics), retriever_(retriever) {}
    void LogJoinedTournament(int level, int tier) override;
    void LogTournamentEnd(int score, int rank) override;
    void LogScoreSubmitted(int score, int rank, int level) override;
    void LogStatusRequested(int score, int rank) override;
    void LogErrorReceived(std::string requestType, const ITournamentRequest& request) override;

private:
    template <class Event, class... More> Event MakeEvent(More... more) const {
        return Event(featureName_, retriever_.TournamentBucketID(), retriever_.FeatureID(),
                     more...);
    }

    const std::string featureName_;
    IAnalytics& analytics_;
    const ITimeLimitedTournamentFeatureDataRetriever& retriever_;
};
}  // namespace tournaments
