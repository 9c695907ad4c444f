// Leagues: the final rank can move the player a tier up or down, and each tier has its own prizes.
#pragma once
#include "ITournamentLeaderboard.h"
#include "TournamentRewards.h"

#include <functional>

namespace tournaments {
NAMED_ENUM(LeagueSegment, Remain, Demoted, Promoted)

struct TournamentLeagueTierConfig {
    std::string Identifier;
    // Both are inclusive, and rank 1 is the best: GetSegmentForRank promotes up to the first and
    // demotes from the second on.
    int ThresholdForPromotion = 0, ThresholdForDemotion = 0;
    // The first matching row wins, in the order given here. Unlike in TournamentRewards, nothing
    // sorts the rows, so their order matters where ranges overlap.
    RankRewardTable RankRewards;

    void Members(MemberList& m);
};

// In the configuration, or in a run's metadata. The lowest tier comes first.
struct LeagueTierTable {
    // The position is the tier number that ITierPersistedState stores, so inserting or reordering
    // tiers changes which one a player is in.
    std::vector<TournamentLeagueTierConfig> Tiers;
    // Paid for ranks that no row of the player's tier covers.
    Items DefaultRewards;

    void Members(MemberList& m) {
        m("Tiers", Tiers);
        m("DefaultRewards", DefaultRewards);
    }
};

struct ITierPersistedState {
    virtual ~ITierPersistedState() = default;
    virtual int GetTier() const = 0;  // may be out of range
    virtual void SetTier(int value) = 0;
};

struct ITournamentLeagueTiersMetaDataProvider {
    virtual ~ITournamentLeagueTiersMetaDataProvider() = default;
    // With null, or a table without tiers, the configured tiers apply.
    virtual std::shared_ptr<const LeagueTierTable> GetMetaData() const = 0;  // or null
};

struct ITournamentLeagueTiers {
    virtual ~ITournamentLeagueTiers() = default;
    // Ranks and rewards refer to the player's tier at the time of the call.
    virtual int CurrentTier() const = 0;
    virtual int NumberOfTiers() const = 0;
    virtual LeagueSegment GetSegmentForRank(int rank) const = 0;
    virtual TournamentLeagueTierConfig GetCurrentTierConfig() const = 0;
    // Moves the stored tier by one at most. Each call counts, so call it once per finished run,
    // after reading the segment and the rewards.
    virtual void ResolveTier(int rankAtTournamentEnd) = 0;
    virtual Items GetRewardsForTierRank(int rankAtTournamentEnd) const = 0;
};

class TournamentLeagueTiers : public ITournamentLeagueTiers {
public:
    using Config = std::function<std::shared_ptr<const LeagueTierTable>()>;
    // The configuration is a function that's called whenever a lookup needs it, so a changed
    // configuration takes effect without a new object. It must not return null, because the result
    // is used unchecked. state and metaData must outlive this object.
    TournamentLeagueTiers(Config config, ITierPersistedState& state,
                          const ITournamentLeagueTiersMetaDataProvider& metaData)
        : config_(std::move(config)), state_(state), metaData_(metaData) {}

    int CurrentTier() const override;
    // Can change between calls, because Table chooses between the run's tiers and the configured
    // ones afresh each time.
    int NumberOfTiers() const override { return int(Table()->Tiers.size()); }
    LeagueSegment GetSegmentForRank(int rank) const override;
    TournamentLeagueTierConfig GetCurrentTierConfig() const override;
    void ResolveTier(int rankAtTournamentEnd) override;
    Items GetRewardsForTierRank(int rankAtTournamentEnd) const override;

private:
    // Hold the returned pointer while using references into the table, as it may be the last
    // owner.
    std::shared_ptr<const LeagueTierTable> Table() const;

    const Config config_;
    ITierPersistedState& state_;
    const ITournamentLeagueTiersMetaDataProvider& metaData_;
};

// ---------------------------------------------------------------- the outcome
struct ILeagueTextProvider {
    virtual ~ILeagueTextProvider() = default;
    virtual std::string GetLocalizedLeagueTierTitle(int tier) const = 0;
    virtual std::string GetLocalizedShortLeagueTierTitle(int tier) const = 0;
};

struct ITournamentLeaderboardGetter {
    virtual ~ITournamentLeaderboardGetter() = default;
    virtual const ITournamentLeaderboard& Get() const = 0;  // the latest standings
};

struct ILeagueTierOutcomeView {
    struct ViewData {
        LeagueSegment Segment;
        int NewTier;
        // A reference, so the provider must outlive the view data.
        const ILeagueTextProvider& TextProvider;
    };
    virtual ~ILeagueTierOutcomeView() = default;
    Event<> CloseClicked;
    virtual void Initialize(const ViewData& data) = 0;
};

struct LeagueTierOutcomeViewDataGatherer {
    const ITournamentLeagueTiers& tiers;
    const ILeagueTextProvider& textProvider;
    const ITournamentLeaderboardGetter& leaderboard;

    ILeagueTierOutcomeView::ViewData GetData() const {
        return {tiers.GetSegmentForRank(leaderboard.Get().GetUserRank()), tiers.CurrentTier(),
                textProvider};
    }
};
}  // namespace tournaments
