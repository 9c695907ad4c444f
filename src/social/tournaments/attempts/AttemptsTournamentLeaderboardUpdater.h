// The only class that sends requests for an attempts tournament. It joins, sends the points, and
// keeps the latest standings. If a request fails, the points stay marked as unsent, and a later
// request sends them.
#pragma once
#include "AttemptsTournamentActivation.h"
#include "IAttemptsTournamentProgression.h"
#include "social/tournaments/common/ITournamentLeaderboard.h"

struct ILocalStorageString;

namespace tournaments {
class AttemptsTournamentAnalytics;

// Reads the points from a score such as {"pieces": 120}.
int ReadPiecePoints(const Json& score);

struct AttemptsTournamentLeaderboardEntryFactory : ITournamentLeaderboardEntryFactory {
    TournamentLeaderboardEntry BuildLeaderboardEntryFromResponseEntry(
        const TournamentResponseEntry& responseEntry, EntryType entryType,
        TournamentLeaderboardEntry::User leaderboardUser) const override;
};

struct IAttemptTournamentParameterFactory {
    virtual ~IAttemptTournamentParameterFactory() = default;
    virtual Json BuildJoinParameters() const = 0;
};

// Results stay null if there was nothing to send.
struct IAttemptsTournamentLeaderboardUpdater {
    using Board = std::shared_ptr<ITournamentLeaderboard>;  // or null

    virtual ~IAttemptsTournamentLeaderboardUpdater() = default;
    Event<> LeaderboardChanged;

    virtual TournamentRequestError LastError() const = 0;  // kept across restarts
    virtual Board MostRecentLeaderboard() const = 0;
    virtual Board PreviousLeaderboard() const = 0;  // before the latest update began
    // During a run, joins it, or, if the player has already joined, sends unsent points and gets
    // the standings. After its end, sends unsent points and gets the final standings.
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
        const ITournamentResponseResolver& responseResolver;
    };
    explicit AttemptsTournamentLeaderboardUpdater(const Services& services) : services_(services) {}

    TournamentRequestError LastError() const override;
    Board MostRecentLeaderboard() const override { return NullIfOtherRun(mostRecentLeaderboard_); }
    Board PreviousLeaderboard() const override { return NullIfOtherRun(previousLeaderboard_); }
    Routine UpdateLeaderboard(TournamentStateResult request) override;
    Routine UpdateLeaderboardStatus() override;
    Routine SubmitScore(int score, TournamentStateResult request) override;
    virtual Routine JoinTournament(TournamentStateResult request);

private:
    Routine Join(TournamentStateResult request);
    Routine SendRequest(std::shared_ptr<ITournamentStateRequest> asked,
                        TournamentStateResult request);
    void LogEnd(const ITournamentStateRequest& request) const;
    // Null if the leaderboard is from another run, because a merge may replace the run unnoticed.
    Board NullIfOtherRun(const Board& board) const {
        return leaderboardRunId_ == services_.activation.FeatureID() ? board : nullptr;
    }

    const Services services_;
    std::string leaderboardRunId_;  // the run that the leaderboards are from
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

// Adds 49 made-up players to the standings.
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
