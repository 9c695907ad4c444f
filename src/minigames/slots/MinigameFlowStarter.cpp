#include "MinigameFlowStarter.h"

#include "PlayMainProgressionMinigameFlow.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelEndAction.h"
#include "minigames/frame/IMinigameMainProgressionModel.h"

// Also returns true if a minigame is already running, so that a second press does nothing.
bool MinigameFlowStarter::TryStartNextLevel() {
    if (flowStack_.IsFlowInStack<PlayMainProgressionMinigameFlow>()) return true;
    IMinigame* const minigame = minigames_.TryGetInjectedMinigame(mainProgression_.GetProgress());
    if (!minigame) return false;
    PlayMainProgressionMinigameData data;
    data.Minigame = minigame;
    data.OnCantBePlayed = [this, minigame] { minigames_.Exclude(*minigame); };
    flowStack_.Push(flowFactory_.Create(std::move(data)));
    return true;
}

MinigameHomeRedirect::MinigameHomeRedirect(ILevelSessionEvents& sessions,
                                           ILevelEndActionOverride& levelEndAction,
                                           const IMainProgressionModel& mainProgression,
                                           const IMinigameMainProgressionModel& minigames)
    : sessionEnded_(sessions.SessionEnded.Connect([&](const ILevelSessionData& session) {
          const auto* const chosen = session.GetCustomData<LevelEndActionResult>();
          const bool goesOn = chosen && chosen->endAction == LevelEndAction::NextLevel;
          if (session.CompletedLevel() && goesOn &&
              minigames.TryGetInjectedMinigame(mainProgression.GetProgress()))
              levelEndAction.SetOverride(LevelEndAction::Home);
      })) {}
