// What the members have brought. The service keeps it; the game sends the player's own total.
//
// No point gets lost on its way: it is stored with the level that brought it, and leaves the
// document when the service has it. If an answer is missing, the next standings tell whether the
// total had arrived.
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

// The best first; equals have ranks of their own.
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

    // And not somebody else on this device. Nobody may have noted who it was.
    bool HasJoinedByThisName() const;
    // In the team with which the player has joined.
    bool IsCurrentTeamSameAsTournamentTeam() const;
    // What somebody else has joined, mostly a guest, whoever has signed in since hasn't. Points
    // that the service doesn't have yet are theirs.
    void LeaveRunOfSomebodyElse();
    // As far as this device has heard. Who has only signed out will be back.
    bool SeemsToHaveLeft() const;
    Routine JoinTournament();
    Routine UpdateLocalLeaderboard();  // and sends what wasn't accepted so far
    // The service knows nothing of the player's part in it.
    bool IsEntryMissing() const { return isEntryMissing_; }
    // They have all that the player has brought, and were fetched after the end. Whoever ends the
    // run before its time takes them as they are.
    bool AreFinal() const;

    // As it was fetched last; null: it wasn't, or could not, or a merge has brought another run.
    std::shared_ptr<tournaments::ITournamentLeaderboard> GetLeaderboard() const {
        return leaderboardOf_ == run_.GetFeatureId() ? leaderboard_ : nullptr;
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
    bool CanAsk() const;
    Routine FindJoinedTeam();
    // One at a time: nobody could tell which answer belongs to which total.
    Routine Work();
    Routine Fetch();
    Routine SubmitAll();
    void AddMissingMembers(tournaments::ITournamentLeaderboard& board) const;
    void SettleSent();
    void ForgetSent();
    void ForgetUnsent();
    void LoseLeaderboard();

    TeamCollectionRun& run_;
    const IAccount& account_;
    const teams::ITeamUserAccount& teamUserAccount_;
    teams::ITeamSynchronizer& teamSynchronizer_;
    const IInternetConnectionStatus& connection_;
    const TeamCollectionAnalytics analytics_;

    tournaments::TournamentCloudInterface cloud_;
    tournaments::TournamentRequestFactory plainRequests_{cloud_};
    const KorvaneDateTime clock_;
    const tournaments::TournamentRequestCachingSettingsGetter<TeamCollectionConfig> caching_;
    const tournaments::CachedTournamentStateRequestValidityChecker validity_;
    tournaments::TournamentStateRequestCache cache_{validity_};
    tournaments::TournamentRequestFactoryCachingDecorator requests_{plainRequests_, cache_};

    const TeamCollectionEntryFactory entries_;
    const tournaments::LeaderboardUserFactory users_;
    const TeamTournamentRankResolver ranks_;
    tournaments::TournamentLeaderboardFactory boards_{entries_, users_, ranks_};

    std::shared_ptr<tournaments::ITournamentLeaderboard> leaderboard_;
    std::string leaderboardOf_;        // the run
    bool isLeaderboardFinal_ = false;  // it was fetched after the end
    bool isEntryMissing_ = false;
    Fiber work_;
};
