// The data of Shimmerfest, the magic tournament: its configuration, the calendar's settings for one
// Shimmerfest, and what is saved for it.
#pragma once
#include "liveops/features/FeatureHandlerInterfaces.h"
#include "social/tournaments/timelimited/TimeLimitedTournamentData.h"

namespace tournaments {
struct MagicTournamentFeatureName {
    static constexpr const char *PASCAL_NAME = "MagicTournament", *KEBAB_NAME = "magic-tournament";
};

using RankRewardPackages = std::vector<TimeLimitedTournamentRankRewards>;

// Prizes that can be set both in the configuration and by the calendar. Packages are optional.
struct MagicTournamentPrizes {
    RankRewardPackages RankRewards;
    std::optional<GameItemsPackage> StartRewards, DefaultRewards;

    void Members(MemberList& m);
};

// The "MagicTournament" section of the configuration.
struct MagicTournamentConfig : TimeLimitedTournamentConfig, MagicTournamentPrizes {
    bool AllowRetry = false, InfiniteRetries = false;
    int RetryCost = 0;
    bool RetryUnlimitedLives = false, DontAllowRetryAfterWinning = false;
    int MaxRealPlayers = 5;

    void Members(MemberList& m);
};

struct MagicTournamentMetaData : MagicTournamentPrizes {
    int TournamentDurationMinutes = 0;

    void Members(MemberList& m);
};

struct MagicTournamentInstanceCustomData : TimeLimitedTournamentInstanceCustomData {
    bool IntroViewShown = false;
    int TimesMainViewShown = 0, TimesEndViewShown = 0;
    bool StartRewardClaimed = false;
    // True if the player has started or bought a run, but hasn't joined it yet.
    bool RepeatingTournament = false;
    int TournamentRepeatCounter = 0;  // number of paid retries

    void Members(MemberList& m) override;
};

struct MagicTournamentFeatureHandler
    : TimeLimitedTournamentFeatureHandlerBase<MagicTournamentInstanceCustomData,
                                              MagicTournamentMetaData>,
      IFeatureMergerInstancePicker {
    std::string_view FeatureType() const override { return MagicTournamentFeatureName::KEBAB_NAME; }
    int MetaDataVersion() const override { return 1; }
    std::optional<Json> UpgradeMetaData(const Json& metaData, int, int) const override {
        return metaData;
    }
    bool HasProgress(const ActivatedFeatureInstanceData& run,
                     const IUserSettings& document) const override;
    void MergeFeatureInstanceStates(MagicTournamentInstanceCustomData& toMerge,
                                    const MagicTournamentInstanceCustomData& current,
                                    const MagicTournamentInstanceCustomData& cloud) const override;
    ActivatedFeature PickInstance(const ActivatedFeature& current,
                                  const ActivatedFeature& cloud) const override;
};
}  // namespace tournaments
