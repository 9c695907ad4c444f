// The player's state in the active tournament. It's read from the feature's saved data each time;
// only the latest standings and a few numbers about them are kept in memory.
#pragma once
#include "ITimeLimitedTournament.h"
#include "TimeLimitedTournamentData.h"
#include "social/tournaments/common/ITournamentLeaderboard.h"

struct IInternetConnectionStatus;

namespace tournaments {
struct ITimeLimitedTournamentModel {
    using Board = std::shared_ptr<ITournamentLeaderboard>;

    virtual ~ITimeLimitedTournamentModel() = default;
    // True while a joined run goes on, but not without a connection if real players take part.
    virtual bool TournamentInProgress() const = 0;
    // The same, but ignores the connection. Points count while this is true.
    virtual bool IsRunning() const = 0;
    virtual int Score() const = 0;
    virtual int Rank() const = 0;
    virtual int Tier() const = 0;
    virtual int LastScore() const = 0;
    virtual std::int64_t LastScoreTimestamp() const = 0;
    virtual int LastRank() const = 0;
    virtual bool JoinedTournament() const = 0;
    virtual std::vector<std::string> JoinedProfiles() const = 0;
    virtual bool RankPresented() const = 0;
    virtual bool FinalRankPresented() const = 0;
    virtual Board Leaderboard() const = 0;  // the latest standings, or null
    // True if the service had the whole total in its latest answer.
    virtual bool IsScoreSent() const = 0;
};

// Changes are saved at once, except those by SetLastRank, SetLeaderboard and SetSentScore.
struct ITimeLimitedTournamentMutableModel : ITimeLimitedTournamentModel {
    virtual void SetScore(int score) = 0;
    virtual void UpdateScore(int addedScore) = 0;
    virtual void SetRank(int rank) = 0;
    virtual void SetTier(int tier) = 0;
    virtual void SetLastScore(int lastScore) = 0;
    virtual void UpdateLastScoreTimestamp() = 0;
    virtual void SetLastRank(int rank) = 0;
    virtual void SetJoinedTournament(const std::string& bucketId, const std::string& profileId) = 0;
    // Only sets the profile if it's missing, because older versions didn't save it.
    virtual void SetJoinedProfileIfMissing(const std::string& profileId) = 0;
    virtual void SetJoinedProfiles(std::vector<std::string> profiles) = 0;
    virtual void SetRankPresented() = 0;
    virtual void SetFinalRankPresented() = 0;
    // Call this if the service has no entry for the profile.
    virtual void SetNothingToClaim(const std::string& profileId) = 0;
    virtual void SetLeaderboard(Board leaderboard) = 0;
    virtual void SetSentScore(int score) = 0;
    // Takes the player out of the run, so that they have to join again. The points stay.
    virtual void ResetTournament() = 0;
};

struct ITimeLimitedTournamentTimeModel {
    virtual ~ITimeLimitedTournamentTimeModel() = default;
    virtual bool TournamentFinished() const = 0;
    virtual bool TournamentJoinWindowFinished() const = 0;
    virtual std::int64_t TournamentEndTimestamp() const = 0;       // 0: not known yet
    virtual std::int64_t TournamentJoinWindowEndTime() const = 0;  // seconds since 1970
    virtual int TournamentDurationMinutes() const = 0;
    virtual void SetTournamentEndTimestamp(std::int64_t endTimestamp) = 0;
};

class TimeLimitedTournamentModelBase {
protected:
    using Record = TimeLimitedTournamentInstanceCustomData;
    using Retriever = ITimeLimitedTournamentFeatureDataRetriever;

    TimeLimitedTournamentModelBase(const Retriever& data, IUserSettings& settings)
        : retriever(data), userSettings(settings) {}
    // If no tournament is active, returns a new record, which isn't saved.
    std::shared_ptr<Record> Data() const;
    void Save() { userSettings.SaveLocalSettings(); }
    template <class T> void Set(T Record::* member, T value) {
        (*Data()).*member = std::move(value);
        Save();
    }

    const Retriever& retriever;
    IUserSettings& userSettings;
};

// Features derive from this to define how long a run lasts.
class TimeLimitedTournamentTimeModel : public ITimeLimitedTournamentTimeModel,
                                       protected TimeLimitedTournamentModelBase {
public:
    TimeLimitedTournamentTimeModel(const Retriever& data, IUserSettings& settings)
        : TimeLimitedTournamentModelBase(data, settings) {}

    bool TournamentFinished() const override;
    bool TournamentJoinWindowFinished() const override {
        return retriever.Now() >= TournamentJoinWindowEndTime();
    }
    std::int64_t TournamentEndTimestamp() const override { return Data()->TournamentEndTimestamp; }
    std::int64_t TournamentJoinWindowEndTime() const override;
    void SetTournamentEndTimestamp(std::int64_t endTimestamp) override {
        Set(&Record::TournamentEndTimestamp, endTimestamp);
    }
};

class TimeLimitedTournamentModel : public ITimeLimitedTournamentMutableModel,
                                   TimeLimitedTournamentModelBase {
public:
    TimeLimitedTournamentModel(const ITimeLimitedTournamentTimeModel& timeModel,
                               const Retriever& data, IUserSettings& settings,
                               const ITimeLimitedTournamentLeaderboardParams& leaderboardParams,
                               const IInternetConnectionStatus& connection)
        : TimeLimitedTournamentModelBase(data, settings),
          timeModel_(timeModel),
          leaderboardParams_(leaderboardParams),
          connection_(connection) {}

    bool TournamentInProgress() const override;
    bool IsRunning() const override {
        return retriever.HasActiveFeature() && JoinedTournament() &&
               !timeModel_.TournamentFinished();
    }
    int Score() const override { return Data()->Score; }
    int Rank() const override { return Data()->Rank; }
    int Tier() const override { return Data()->Tier; }
    int LastScore() const override { return Data()->LastScore; }
    std::int64_t LastScoreTimestamp() const override { return Data()->LastScoreTimestamp; }
    int LastRank() const override { return lastRank_; }
    bool JoinedTournament() const override { return !Data()->JoinedInstanceId.empty(); }
    std::vector<std::string> JoinedProfiles() const override { return Data()->JoinedProfiles; }
    bool RankPresented() const override { return Data()->RankPresented; }
    bool FinalRankPresented() const override { return Data()->FinalRankPresented; }
    Board Leaderboard() const override { return leaderboard_; }
    bool IsScoreSent() const override {
        return Score() <= (sentScoreRun_ == Run() ? sentScore_ : 0);
    }

    void SetScore(int score) override { Set(&Record::Score, score); }
    void UpdateScore(int addedScore) override { SetScore(Score() + addedScore); }
    void SetRank(int rank) override { Set(&Record::Rank, rank); }
    void SetTier(int tier) override { Set(&Record::Tier, tier); }
    void SetLastScore(int lastScore) override { Set(&Record::LastScore, lastScore); }
    void UpdateLastScoreTimestamp() override { Set(&Record::LastScoreTimestamp, retriever.Now()); }
    void SetLastRank(int rank) override { lastRank_ = rank; }
    void SetJoinedTournament(const std::string& bucketId, const std::string& profileId) override;
    void SetJoinedProfileIfMissing(const std::string& profileId) override {
        if (Data()->JoinedProfileId.empty()) Set<std::string>(&Record::JoinedProfileId, profileId);
    }
    void SetJoinedProfiles(std::vector<std::string> profiles) override {
        Set(&Record::JoinedProfiles, std::move(profiles));
    }
    void SetRankPresented() override { Set(&Record::RankPresented, true); }
    void SetFinalRankPresented() override { Set(&Record::FinalRankPresented, true); }
    void SetNothingToClaim(const std::string& profileId) override;
    void SetLeaderboard(Board leaderboard) override { leaderboard_ = std::move(leaderboard); }
    void SetSentScore(int score) override {
        sentScoreRun_ = Run();
        sentScore_ = score;
    }
    void ResetTournament() override;

private:
    std::string Run() const { return retriever.FeatureID() + ' ' + retriever.TournamentBucketID(); }

    const ITimeLimitedTournamentTimeModel& timeModel_;
    const ITimeLimitedTournamentLeaderboardParams& leaderboardParams_;
    const IInternetConnectionStatus& connection_;
    int lastRank_ = 0, sentScore_ = 0;
    std::string sentScoreRun_;  // the run of sentScore_, because a merge may bring another one
    Board leaderboard_;
};
}  // namespace tournaments
