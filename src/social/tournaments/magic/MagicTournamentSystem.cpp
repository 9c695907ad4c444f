#include "MagicTournamentSystem.h"

#include "boot/configuration/IConfigGetter.h"
#include "level/metrics/ILevelAttemptsTracker.h"

namespace tournaments {
int MagicTournamentLeaderboardParams::MaxOtherRealPlayers() const {
    return config_.Get()->MaxRealPlayers;
}
int MagicTournamentFakePlayerScoreCalculationParams::FakePlayersWinningCount() const {
    return config_.Get()->FakePlayersWinningCount;
}
int MagicTournamentFakePlayerScoreCalculationParams::FakePlayersWinningScoreThreshold() const {
    return config_.Get()->FakePlayersWinningScoreThreshold;
}
int MagicTournamentLevelAttemptsTracker::CurrentLevelAttempt() const {
    return attempts_.GetAttemptsAtLatestLevel();
}

// Each factory sets the mode when it's created, so the one to be used must be created last.
MagicTournamentSystem::MagicTournamentSystem(const MagicTournamentRulesServices& s)
    : activation(s.featureManager, handler_, s.userSettings, s.config, s.assets, s.mainProgression),
      timeModel(activation, s.userSettings),
      leaderboardParams_(s.config),
      model(timeModel, activation, s.userSettings, leaderboardParams_, s.connection),
      entryFactory_(activation),
      userFactory_(s.account),
      fakeScores_(s.config),
      fakePlayers_(s.mainProgression, fakeScores_, s.avatars, s.names),
      leaderboards_({entryFactory_, leaderboardFactory_, fakePlayers_, activation, timeModel, model,
                     leaderboardParams_, s.account, s.framework.mode}),
      analytics_(MagicTournamentFeatureName::KEBAB_NAME, s.analytics, activation),
      attempts_(s.attempts),
      scoreParams_{model, s.mainProgression, s.attempts, activation},
      commands_({model, attempts_, s.mainProgression, activation, analytics_, timeModel,
                 leaderboards_, s.account}),
      cloud(commands_, model),
      accountListener_(activation, s.account, model) {
    auto& factories = s.framework.requestFactories;
    factories.InjectDependencies(
        {.featureManager = &s.featureManager,
         .featureHandler = &handler_,
         .timeModel = &timeModel,
         .retriever = &activation,
         .createScoreParams = [this] { return scoreParams_.CreateScoreParams(); }});
    fakePlayerRequests_ =
        factories.CreateTournamentRequestFactory(TimeLimitedTournamentMode::FakePlayers);
    hybridRequests_ = factories.CreateTournamentRequestFactory(TimeLimitedTournamentMode::Hybrid);
    Simulate(false);
}

MagicTournamentLevels::MagicTournamentLevels(const MagicTournamentLevelServices& s)
    : score(s.multiplier),
      board(s.sessions, s.system.model, score),
      reminder_(s.reminders, s.affectedItemsReminder),
      affectedItems_(s.system.model, s.affectedItems),
      tournament_({s.sessions, score, s.system.cloud, s.system.model, s.system.events, reminder_}) {
    s.framework.registry.Register(tournament_);
    s.framework.status.TournamentActivated.Raise(tournament_.Id());
}
}  // namespace tournaments
