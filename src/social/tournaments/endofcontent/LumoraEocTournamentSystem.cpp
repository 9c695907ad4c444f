#include "LumoraEocTournamentSystem.h"

namespace tournaments {
static IndividualGoalsOfRun OwnGoalsOf(const AttemptsTournamentMetaData* run) {
    return run ? IndividualGoalsOfRun{run->EnableIndividualGoals, run->IndividualGoals}
               : IndividualGoalsOfRun();
}

LumoraEocTournamentSystem::LumoraEocTournamentSystem(const LumoraEocTournamentServices& s)
    : activation(s.activation),
      config_(s.config),
      levelProvider_(s.mainProgression, s.endOfContentLevels),
      progression(activation, config_, levelProvider_, s.visualReminders),
      infoViewModel(s.config, s.featureManager, activation.Handler(), s.userSettings, activation),
      state_(activation),
      goals_(
          [this] {
              const auto run = activation.GetMetaData();
              return run ? run->Goals : GoalList();
          },
          [&s] { return s.config.Get()->Goals; }),
      ownGoals(
          state_, [&s] { return s.config.Get()->IndividualGoals; },
          [this] { return OwnGoalsOf(activation.GetMetaData().get()); }),
      rewards(activation, s.config),
      analytics_(s.analytics, LumoraEocTournamentFeatureHandler::type, activation, progression,
                 goalProgression),
      goalAnalytics_("LumoraEOCTournament", s.analytics, activation.Handler(), activation, run_),
      cloud_(s.cloud, s.account),
      userFactory_(s.account),
      updater({activation, requests_, progression, analytics_, lastError_, leaderboards_,
               parameters_, responses},
              progression),
      payments({activation, rewards, goals_, goalProgression, state_, ownGoals, goalAnalytics_,
                s.visualRewardFactory, s.distributor, s.userSettings}),
      levels({s.sessions, activation, s.contextChecker, progression, updater, analytics_}) {}
}  // namespace tournaments
