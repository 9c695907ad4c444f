#include "MagicTournamentTokens.h"

#include "board/magic/IMagicSystem.h"
#include "board/play/IGameboardFacade.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "level/end/LevelCompletedRewardReminder.h"
#include "level/metrics/ILevelAttemptsTracker.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/GameboardGetter.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "liveops/entrypoints/IVisualReminders.h"
#include "social/tournaments/timelimited/FakePlayers.h"

namespace tournaments {
// ---------------------------------------------------------------- in a level
MagicTournamentGameboardListener::MagicTournamentGameboardListener(
    ILevelSessionEvents& sessions, const ITimeLimitedTournamentModel& model,
    ITimeLimitedTournamentScore& score)
    : model_(model),
      score_(score),
      attemptStarted_(sessions.AttemptStarted.Connect(
          [this](const ILevelSessionData& session) { Begin(session); })),
      finalResult_(sessions.FinalResult.Connect([this](const ILevelSessionData&) {
          magicAttack_ = {};
          isCounting_ = false;
      })),
      sessionEnded_(
          sessions.SessionEnded.Connect([this](const ILevelSessionData&) { score_.Reset(); })) {}

void MagicTournamentGameboardListener::Begin(const ILevelSessionData& session) {
    score_.Reset();
    magicAttack_ = {};
    isCounting_ = model_.IsRunning();
    const auto* const board = session.GetCustomData<GameboardGetter>();
    IMagicSystem* const magics = board ? board->gameboard.GetSystem<IMagicSystem>() : nullptr;
    if (isCounting_ && magics)
        magicAttack_ = magics->OnMagicAttack.Connect(
            [this](const MagicAttackEvent& attack) { Collect(attack.origin, attack.numHits); });
}

void MagicTournamentGameboardListener::Collect(Coord origin, int amount) {
    score_.Add(amount);
    Collected.Raise(origin, amount);
}

// ---------------------------------------------------------------- after a level
void MagicTournamentTokensVisualReminder::AddReminder(int scoreBeforeIncrease, int scoreIncrease) {
    const std::string item = ToText(MagicTournamentTokens::Item());
    reminders_.AddReminder(
        std::make_shared<LevelCompletedRewardReminder>(item, scoreBeforeIncrease, scoreIncrease));
    affectedItems_.SetAffected(item);
}

MagicTournament::MagicTournament(const MagicTournamentServices& services)
    : services_(services),
      finalResult_(services.sessions.FinalResult.Connect([this](const ILevelSessionData& session) {
          if (session.CompletedLevel()) FiberCtrl::Pool().Run(SubmitScore());
      })) {}

// Adds the reminder first, because the screen after a level doesn't wait for the answer. It doesn't
// matter if there's no connection, since the total is sent again later.
Routine MagicTournament::SubmitScore() {
    const int score = services_.score.FinalScore();
    services_.score.Reset();
    if (score <= 0 || !services_.model.IsRunning()) return {};
    services_.reminder.AddReminder(services_.model.Score(), score);
    return Send(&services_.cloud, score, &services_.events);
}

Routine MagicTournament::Send(ITimeLimitedTournamentCloud* cloud, int score,
                              MagicTournamentEvents* events) {
    const TournamentStateResult request;
    co_yield cloud->SubmitScore(score, request);
    if (request.value && !request.value->HasError()) events->ScoreUpdated.Raise();
}

// ---------------------------------------------------------------- without the service
Json MagicTournamentScoreParamsCreator::CreateScoreParams() const {
    TournamentStages stages;
    if (model.Score() <= 0) return MakeScoreObject(stages);
    const std::int64_t last = model.LastScoreTimestamp(), when = last > 0 ? last : clock.Now();
    const int level = mainProgression.GetProgress() + 1,
              attempt = attempts.GetAttemptsAtLatestLevel();
    if (model.LastScore() > 0)
        stages.push_back({model.LastScore(), level - 1, attempt - 1, when - 30});
    stages.push_back({model.Score(), level, attempt, when});
    return MakeScoreObject(stages);
}
}  // namespace tournaments
