// The only one who asks the service about such a tournament: it joins, sends the points, and keeps
// the latest standings. What fails leaves all as it was, and is told with the next points.
#pragma once
#include "AttemptsTournamentActivation.h"
#include "IAttemptsTournamentProgression.h"
#include "social/tournaments/common/ITournamentLeaderboard.h"

struct ILocalStorageString;

namespace tournaments {
class AttemptsTournamentAnalytics;

// Of a score such as {"pieces": 120}.
int PointsInScore(const Json& score);

struct AttemptsTournamentLeaderboardEntryFactory : ITournamentLeaderboardEntryFactory {
    TournamentLeaderboardEntry BuildLeaderboardEntryFromResponseEntry(
        const TournamentResponseEntry& responseEntry, EntryType entryType,
        TournamentLeaderboardEntry::User leaderboardUser) const override;
};

struct IAttemptTournamentParameterFactory {
    virtual ~IAttemptTournamentParameterFactory() = default;
    virtual Json BuildJoinParameters() const = 0;
};

// The results stay empty where nothing had to be sent.
struct IAttemptsTournamentLeaderboardUpdater {
    using Board = std::shared_ptr<ITournamentLeaderboard>;  // or null

    virtual ~IAttemptsTournamentLeaderboardUpdater() = default;
    Event<> LeaderboardChanged;

    virtual TournamentRequestError LastError() const = 0;  // also after a restart
    virtual Board MostRecentLeaderboard() const = 0;
    virtual Board PreviousLeaderboard() const = 0;  // before the latest update began
    // What is due: joining, sending points and asking how things stand, or how they have ended.
    virtual Routine UpdateLeaderboard(TournamentStateResult request) = 0;
    virtual Routine UpdateLeaderboardStatus() = 0;
    virtual Routine SubmitScore(int score, TournamentStateResult request) = 0;
};

class AttemptsTournamentLeaderboardUpdater : public IAttemptsTournamentLeaderboardUpdater {
public:
    struct Services {
        AttemptsTournamentActivation& activation;
        ITournamentRequestFactory& requests;
        IAttemptsTournamentProgression& progression;
        AttemptsTournamentAnalytics& analytics;
        ILocalStorageString& lastRequestState;
        ITournamentLeaderboardFactory& leaderboards;
        const IAttemptTournamentParameterFactory& parameters;
        const ITournamentResponseResolver& responses;
    };
    explicit AttemptsTournamentLeaderboardUpdater(const Services& services) : s_(services) {}

    TournamentRequestError LastError() const override;
    Board MostRecentLeaderboard() const override { return IfOfThisRun(mostRecentLeaderboard_); }
    Board PreviousLeaderboard() const override { return IfOfThisRun(previousLeaderboard_); }
    Routine UpdateLeaderboard(TournamentStateResult request) override;
    Routine UpdateLeaderboardStatus() override;
    Routine SubmitScore(int score, TournamentStateResult request) override;
    virtual Routine JoinTournament(TournamentStateResult request);

private:
    Routine Join(TournamentStateResult request);
    Routine Ask(std::shared_ptr<ITournamentStateRequest> asked, TournamentStateResult request);
    void TellEnd(const ITournamentStateRequest& request) const;
    // A merge may bring another run without a word.
    Board IfOfThisRun(const Board& board) const {
        return run_ == s_.activation.FeatureID() ? board : nullptr;
    }

    const Services s_;
    std::string run_;  // that the boards are of
    Board mostRecentLeaderboard_, previousLeaderboard_;
};

// ---------------------------------------------------------------- for developers
struct IAttemptsTournamentCommandHandlerHelper {
    virtual ~IAttemptsTournamentCommandHandlerHelper() = default;
    virtual bool ShouldAddFakeLeaderboardUsers() const = 0;
    virtual void AddFakeLeaderboardUsers(ITournamentLeaderboard& leaderboard) const = 0;
};

struct AttemptsTournamentCommandHandlerHelperDummy : IAttemptsTournamentCommandHandlerHelper {
    bool ShouldAddFakeLeaderboardUsers() const override { return false; }
    void AddFakeLeaderboardUsers(ITournamentLeaderboard&) const override {}
};

// Fills a board up with 49 people.
class AttemptsTournamentCommandHandlerHelper : public IAttemptsTournamentCommandHandlerHelper {
public:
    explicit AttemptsTournamentCommandHandlerHelper(const ILeaderboardUserFactory& users)
        : users_(users) {}
    static void UseFakeLeaderboardUsers(bool use);

    bool ShouldAddFakeLeaderboardUsers() const override;
    void AddFakeLeaderboardUsers(ITournamentLeaderboard& leaderboard) const override;

private:
    const ILeaderboardUserFactory& users_;
};
}  // namespace tournaments
