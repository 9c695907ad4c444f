// The standings of the team event: how many points each member has brought. The service stores
// them, and the game sends the player's own total.
//
// Points are saved together with the level that brought them. They stay in the save until the
// service has them, or accepts no more points for the run. If an answer is missing, the next
// standings show whether the total has arrived.
#pragma once
#include "TeamCollectionRun.h"
#include "boot/configuration/IConfigGetter.h"
#include "cloud/sync/ICloudSynchronizer.h"
#include "economy/grants/IGameItemConsumer.h"
#include "foundation/fibers/fiber.h"
#include "foundation/time/calendar_clock.h"
#include "social/tournaments/common/TournamentCloudInterface.h"
#include "social/tournaments/common/TournamentLeaderboard.h"
#include "social/tournaments/common/TournamentRequests.h"
#include "social/tournaments/common/TournamentStatusCache.h"

struct IAnalytics;
struct IInternetConnectionStatus;
namespace teams {
struct ITeamSynchronizer;
struct ITeamUserAccount;
}  // namespace teams

struct TeamCollectionConfig {
    tournaments::TournamentRequestCachingSettings TournamentRequestCachingSettings;
    void Members(MemberList& m) {
        m("cacheSettings", TournamentRequestCachingSettings,
          "Settings to define details about caching cloud requests.");
    }
};

struct TeamCollectionEntryFactory : tournaments::ITournamentLeaderboardEntryFactory {
    tournaments::TournamentLeaderboardEntry BuildLeaderboardEntryFromResponseEntry(
        const tournaments::TournamentResponseEntry& responseEntry, tournaments::EntryType entryType,
        tournaments::TournamentLeaderboardEntry::User user) const override;
};

// The best come first. Members with equal scores have different ranks.
struct TeamTournamentRankResolver : tournaments::IRankResolver {
    void CalculateRanks(tournaments::LeaderboardEntries& entries) const override;
};

class TeamCollectionAnalytics {
public:
    TeamCollectionAnalytics(IAnalytics& analytics, const TeamCollectionRun& run)
        : analytics_(analytics), run_(run) {}
    void LogJoinedTournament() const;
    void LogScoreSubmitted(int score) const;
    void LogStatusRequested(int individualScore, int teamScore, int rank) const;
    void LogErrorReceived(std::string requestType,
                          const tournaments::ITournamentRequest& request) const;

private:
    template <class Event> Event New() const;

    IAnalytics& analytics_;
    const TeamCollectionRun& run_;
};

class TeamCollectionStandings : public IGameItemConsumer, public CloudSynchronizable<bool> {
public:
    static constexpr const char *DOMAIN_ID = "Teams",
                                *TEAM_COLLECTION_POINTS = "TeamCollectionPoints";

    TeamCollectionStandings(TeamCollectionRun& run, IAccount& account, IRequestFactory& requests,
                            const IConfigGetter<TeamCollectionConfig>& config,
                            const teams::ITeamUserAccount& teamUserAccount,
                            teams::ITeamSynchronizer& teamSynchronizer,
                            const IInternetConnectionStatus& connection, IAnalytics& analytics,
                            IGameItemConsumerRegistry& consumers, ICloudSynchronizer& synchronizer);

    // True if the current profile has joined the run, or if it's unknown which profile has.
    bool WasJoinedByCurrentProfile() const;
    // True if the player is still in the team that they joined with.
    bool IsCurrentTeamSameAsTournamentTeam() const;
    // If another profile, usually a guest, has joined the run and the player has signed in to an
    // account since, the account has to join as well. It takes over the points that the service
    // doesn't have yet.
    void LeaveRunOfOtherProfile();
    // True if the player has left the team that they joined with, as far as this device knows.
    // Signing out doesn't count.
    bool SeemsToHaveLeft() const;
    Routine JoinTournament();
    Routine UpdateLocalLeaderboard();  // also sends unsubmitted points
    // True if the service has no entry for the player.
    bool IsEntryMissing() const { return isEntryMissing_; }
    // True if the standings have all the player's points and, once the run is over, were fetched
    // after its end.
    bool AreFinal() const;

    // The latest standings of this run. Null until they're fetched, and usually after a failed
    // request.
    std::shared_ptr<tournaments::ITournamentLeaderboard> GetLeaderboard() const {
        return leaderboardRunId_ == run_.GetFeatureId() ? leaderboard_ : nullptr;
    }
    int GetTeamScore() const {
        const auto board = GetLeaderboard();
        return board ? board->GetTotalScore() : 0;
    }
    int GetOwnScore() const {
        const auto board = GetLeaderboard();
        return board ? std::max(board->GetUserScore(), 0) : 0;
    }
    int GetOwnRank() const {
        const auto board = GetLeaderboard();
        return board ? board->GetUserRank() : 0;
    }

    std::string DomainId() const override { return DOMAIN_ID; }
    std::expected<void, std::string> CanConsumeGameItem(const GameItemAmount& item) const override;
    std::expected<void, std::string> TryConsumeGameItem(const GameItemAmount& item,
                                                        const std::string& origin) override;

    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::Device; }
    SynchronizationFrequency GetSynchronizationFrequency() const override {
        return SynchronizationFrequency::Resume;
    }
    Routine Synchronize(EnumeratorResult<std::optional<bool>> result) override;
    void OnNewData(const bool&) override {}

private:
    bool CanSendRequests() const;
    Routine FindJoinedTeam();
    // Fetches the standings, then sends unsubmitted points. Never runs twice at the same time.
    // Otherwise it would be unclear which answer belongs to which total.
    Routine FetchAndSubmit();
    Routine Fetch();
    Routine SubmitAll();
    void AddMissingMembers(tournaments::ITournamentLeaderboard& board) const;
    void CheckSentPointsArrived();
    void ForgetSentTotal();
    void DiscardUnsentPoints();
    void DiscardLeaderboard();

    TeamCollectionRun& run_;
    const IAccount& account_;
    const teams::ITeamUserAccount& teamUserAccount_;
    teams::ITeamSynchronizer& teamSynchronizer_;
    const IInternetConnectionStatus& connection_;
    const TeamCollectionAnalytics analytics_;

    tournaments::TournamentCloudInterface cloud_;
    tournaments::TournamentRequestFactory uncachedRequests_{cloud_};
    const KorvaneDateTime clock_;
    const tournaments::TournamentRequestCachingSettingsGetter<TeamCollectionConfig>
        cachingSettings_;
    const tournaments::CachedTournamentStateRequestValidityChecker validityChecker_;
    tournaments::TournamentStateRequestCache cache_{validityChecker_};
    tournaments::TournamentRequestFactoryCachingDecorator requests_{uncachedRequests_, cache_};

    const TeamCollectionEntryFactory entryFactory_;
    const tournaments::LeaderboardUserFactory userFactory_;
    const TeamTournamentRankResolver rankResolver_;
    tournaments::TournamentLeaderboardFactory leaderboardFactory_{entryFactory_, userFactory_,
                                                                  rankResolver_};

    std::shared_ptr<tournaments::ITournamentLeaderboard> leaderboard_;
    std::string leaderboardRunId_;     // the run that it's from
    bool isLeaderboardFinal_ = false;  // fetched after the end
    bool isEntryMissing_ = false;
    Fiber fiber_;
};
