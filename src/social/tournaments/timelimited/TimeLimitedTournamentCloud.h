// The four commands with which a short tournament talks to the service. Each sends a request and
// updates the model from the answer. Errors are reported to analytics, and returned in the result.
#pragma once
#include "TimeLimitedTournamentAnalytics.h"
#include "TimeLimitedTournamentModel.h"

struct IAccount;
struct IMainProgressionModel;

namespace tournaments {
struct ITimeLimitedTournamentCloud {
    virtual ~ITimeLimitedTournamentCloud() = default;
    virtual Routine JoinTournament(TournamentStateResult requestResult) = 0;
    // Adds to the total at once. If the request fails, a later one sends the new total.
    virtual Routine SubmitScore(int score, TournamentStateResult requestResult) = 0;
    // Also sends the total if the service doesn't have all of it yet.
    virtual Routine UpdateLeaderboard(TournamentStateResult requestResult) = 0;
    // Sends missing points, then asks for the final standings. They're only accepted once the
    // service says that the run is over.
    virtual Routine EndTournament(TournamentStateResult requestResult) = 0;
};

struct TournamentCommandServices {
    ITimeLimitedTournamentMutableModel& model;
    const ITimeLimitedTournamentLevelAttemptsTracker& attempts;
    const IMainProgressionModel& mainProgression;
    const ITimeLimitedTournamentFeatureDataRetriever& retriever;
    ITimeLimitedTournamentAnalytics& analytics;
    ITimeLimitedTournamentTimeModel& timeModel;
    ITournamentLeaderboardFactory& leaderboards;
    const IAccount& account;
};

struct ITimeLimitedTournamentCloudCommand {
    virtual ~ITimeLimitedTournamentCloudCommand() = default;
    virtual Routine Execute(TournamentStateResult result) = 0;
};

class TimeLimitedTournamentCloudCommandBase : public ITimeLimitedTournamentCloudCommand {
public:
    TimeLimitedTournamentCloudCommandBase(const TournamentCommandServices& services,
                                          ITournamentRequestFactory& factory)
        : s(services), requests(factory) {}

protected:
    int Level() const;
    // Identifies the current run. An answer is ignored if this has changed since the request,
    // because the run may have been closed, repeated, or joined again by another profile.
    std::string GetRunKey() const;
    Json CreateScoreParams() const;
    // Updates the model with the standings in an answer.
    void ApplyStandings(const ITournamentStateRequest& request) const;
    // Updates the end of the run from an answer.
    void ApplyEndTime(const ITournamentRequest& request) const;

    const TournamentCommandServices& s;
    ITournamentRequestFactory& requests;
};

class TimeLimitedTournamentCloudJoinCommand : public TimeLimitedTournamentCloudCommandBase {
public:
    using TimeLimitedTournamentCloudCommandBase::TimeLimitedTournamentCloudCommandBase;
    Routine Execute(TournamentStateResult result) override;
};

class TimeLimitedTournamentCloudSubmitCommand : public TimeLimitedTournamentCloudCommandBase {
public:
    using TimeLimitedTournamentCloudCommandBase::TimeLimitedTournamentCloudCommandBase;
    Routine Execute(TournamentStateResult result) override;
    int Score = 0;  // points to add; 0 only sends the total again
};

class TimeLimitedTournamentCloudStatusCommand : public TimeLimitedTournamentCloudCommandBase {
public:
    using TimeLimitedTournamentCloudCommandBase::TimeLimitedTournamentCloudCommandBase;
    Routine Execute(TournamentStateResult result) override;
};

class TimeLimitedTournamentCloudEndCommand : public TimeLimitedTournamentCloudCommandBase {
public:
    using TimeLimitedTournamentCloudCommandBase::TimeLimitedTournamentCloudCommandBase;
    Routine Execute(TournamentStateResult result) override;
};

class TimeLimitedTournamentCloudCommandFactory {
public:
    explicit TimeLimitedTournamentCloudCommandFactory(const TournamentCommandServices& services)
        : services_(services) {}

    // Call this before creating the first command. The factory can be replaced while the game runs.
    void InjectDependencies(ITournamentRequestFactory& requestFactory) {
        requestFactory_ = &requestFactory;
    }
    template <class Command> std::unique_ptr<Command> Create() const {
        return std::make_unique<Command>(services_, Requests());
    }

private:
    ITournamentRequestFactory& Requests() const;

    const TournamentCommandServices services_;
    ITournamentRequestFactory* requestFactory_ = nullptr;
};

class TimeLimitedTournamentCloud : public ITimeLimitedTournamentCloud {
public:
    TimeLimitedTournamentCloud(const TimeLimitedTournamentCloudCommandFactory& commands,
                               const ITimeLimitedTournamentModel& model)
        : commands_(commands), model_(model) {}

    Routine JoinTournament(TournamentStateResult requestResult) override;
    Routine SubmitScore(int score, TournamentStateResult requestResult) override;
    Routine UpdateLeaderboard(TournamentStateResult requestResult) override;
    Routine EndTournament(TournamentStateResult requestResult) override;

private:
    Routine SendMissingPoints(TournamentStateResult requestResult);

    const TimeLimitedTournamentCloudCommandFactory& commands_;
    const ITimeLimitedTournamentModel& model_;
    int runningSubmissions_ = 0;  // number of totals that are being sent
};
}  // namespace tournaments
