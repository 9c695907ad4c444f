// Analytics events about the team event.
#pragma once
#include "social/tournaments/common/TournamentEvents.h"

struct TeamCollectionBaseEvent : tournaments::TournamentBaseEvent {
    RequiredParam<std::string> TeamId;
    void Members(MemberList& m) override;
};

struct TeamCollectionJoinedEvent final : TeamCollectionBaseEvent {
    EventInfo Info() const override;
};

struct TeamCollectionScoreCommittedEvent final : TeamCollectionBaseEvent {
    RequiredParam<int> ScoreCommitted;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct TeamCollectionStatusRequestEvent final : TeamCollectionBaseEvent {
    RequiredParam<int> IndividualScore, TeamScore, Rank;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct TeamCollectionTournamentEndedEvent final : TeamCollectionBaseEvent {
    RequiredParam<int> FinalScore, FinalRank;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddTeamCollectionEvents(EventClasses& events);
