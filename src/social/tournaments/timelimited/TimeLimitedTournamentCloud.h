// A short tournament talks to the service through four commands. Each sends one request and brings
// what was told into the model. What fails is told to analytics, and stands in the result.
#pragma once
#include "TimeLimitedTournamentAnalytics.h"
#include "TimeLimitedTournamentModel.h"

struct IAccount;
struct IMainProgressionModel;

namespace tournaments {
struct ITimeLimitedTournamentCloud {
    virtual ~ITimeLimitedTournamentCloud() = default;
    virtual Routine JoinTournament(TournamentStateResult requestResult) = 0;
    // The total grows at once, and stays whatever becomes of the request: the next one brings it.
    virtual Routine SubmitScore(int score, TournamentStateResult requestResult) = 0;
    // Sends the total as well if the service lacks some of it.
    virtual Routine UpdateLeaderboard(TournamentStateResult requestResult) = 0;
    // Sends what is missing, and asks for the final standing. It counts once the service says that
    // the run is over.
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
    // An answer counts only if this is what it was when it was asked for: the run may be closed
    // meanwhile, repeated, or joined anew by somebody else.
    std::string RunNow() const;
    Json CreateScoreParams() const;
    // What all of them do with standings.
    void TakeStandings(const ITournamentStateRequest& request) const;
    void TakeEnd(const ITournamentRequest& request) const;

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
    int Score = 0;  // to be added; 0 only sends the total again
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

    // Before the first command. It may be replaced while the game runs.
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
    Routine SendMissing(TournamentStateResult requestResult);

    const TimeLimitedTournamentCloudCommandFactory& commands_;
    const ITimeLimitedTournamentModel& model_;
    int sending_ = 0;  // totals that are on their way
};
}  // namespace tournaments
