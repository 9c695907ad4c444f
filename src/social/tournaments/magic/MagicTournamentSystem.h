// Connects the parts of Shimmerfest, except its views.
#pragma once
#include "MagicTournamentRewards.h"
#include "MagicTournamentTokens.h"
#include "social/tournaments/timelimited/TimeLimitedTournamentSystem.h"

struct IProfileAvatars;

namespace tournaments {
class MagicTournamentLeaderboardParams : public ITimeLimitedTournamentLeaderboardParams {
public:
    explicit MagicTournamentLeaderboardParams(const MagicConfig& config) : config_(config) {}
    int MaxEntries() const override { return 5; }  // the intro says "outshine four others"
    int MaxOtherRealPlayers() const override;

private:
    const MagicConfig& config_;
};

class MagicTournamentFakePlayerScoreCalculationParams
    : public ITimeLimitedTournamentFakePlayerScoreCalculationParams {
public:
    explicit MagicTournamentFakePlayerScoreCalculationParams(const MagicConfig& config)
        : config_(config) {}
    int FakePlayersWinningCount() const override;
    int FakePlayersWinningScoreThreshold() const override;

private:
    const MagicConfig& config_;
};

class MagicTournamentLevelAttemptsTracker : public ITimeLimitedTournamentLevelAttemptsTracker {
public:
    explicit MagicTournamentLevelAttemptsTracker(const ILevelAttemptsTracker& attempts)
        : attempts_(attempts) {}
    int CurrentLevelAttempt() const override;

private:
    const ILevelAttemptsTracker& attempts_;
};

struct MagicTournamentRulesServices {
    TimeLimitedTournamentSystem& framework;
    IFeatureManager& featureManager;
    IUserSettings& userSettings;
    const MagicConfig& config;
    const MagicTournamentAssets& assets;
    IMainProgressionModel& mainProgression;
    IInternetConnectionStatus& connection;
    IAccount& account;
    IAnalytics& analytics;
    IProfileAvatars& avatars;
    IRandomNamesProvider& names;
    ILevelAttemptsTracker& attempts;
};

// The feature itself, the player's state in it, and the requests to the service.
class MagicTournamentSystem {
public:
    explicit MagicTournamentSystem(const MagicTournamentRulesServices& services);

private:
    MagicTournamentFeatureHandler handler_;

public:
    MagicTournamentActivation activation;
    MagicTournamentTimeModel timeModel;

private:
    const MagicTournamentLeaderboardParams leaderboardParams_;

public:
    TimeLimitedTournamentModel model;

private:
    TimeLimitedTournamentLeaderboardEntryFactory entryFactory_;
    const LeaderboardUserFactory userFactory_;
    const TimeLimitedTournamentRankResolver rankResolver_;
    TournamentLeaderboardFactory leaderboardFactory_{entryFactory_, userFactory_, rankResolver_};
    const MagicTournamentFakePlayerScoreCalculationParams fakeScores_;
    TimeLimitedTournamentFakePlayerGenerator fakePlayers_;
    TimeLimitedTournamentLeaderboardFactory leaderboards_;
    TimeLimitedTournamentAnalytics analytics_;
    const MagicTournamentLevelAttemptsTracker attempts_;
    const MagicTournamentScoreParamsCreator scoreParams_;
    TimeLimitedTournamentCloudCommandFactory commands_;
    std::unique_ptr<ITournamentRequestFactory> fakePlayerRequests_, hybridRequests_;

public:
    TimeLimitedTournamentCloud cloud;
    MagicTournamentViewModel viewModel{activation};
    MagicTournamentEvents events;

    // If on is true, plays against made-up players only, without asking the service. Lasts until
    // this is turned off or the game is closed.
    void Simulate(bool on) {
        commands_.InjectDependencies(on ? *fakePlayerRequests_ : *hybridRequests_);
    }

private:
    const TimeLimitedTournamentAccountListener accountListener_;
};

// What is needed to count points in levels.
struct MagicTournamentLevelServices {
    MagicTournamentSystem& system;
    TimeLimitedTournamentSystem& framework;
    ILevelSessionEvents& sessions;
    const ILevelRewardsModifiersMultiplierForCurrentAttempt& multiplier;
    IVisualReminders& reminders;
    ILevelRewardsModifiersAffectedItemsReminderWriter& affectedItemsReminder;
    ILevelRewardsModifiersAffectedItemsProviderRegistryWriter& affectedItems;
};

class MagicTournamentLevels {
public:
    explicit MagicTournamentLevels(const MagicTournamentLevelServices& services);

    MagicTournamentScore score;
    MagicTournamentGameboardListener board;

private:
    MagicTournamentTokensVisualReminder reminder_;
    const MagicTournamentAffectedItems affectedItems_;
    MagicTournament tournament_;
};
}  // namespace tournaments
