#include "FloorIsLavaLevelEvents.h"

#include "FloorIsLavaDropRates.h"
#include "FloorIsLavaReadiness.h"
#include "FloorIsLavaViewAnimationState.h"
#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"

FloorIsLavaLevelEvents::FloorIsLavaLevelEvents(ILevelSessionEvents& levelSessionEvents,
                                               IBattleRoyaleSprintAggregate& sprints,
                                               const IBattleRoyaleProgression& progression,
                                               const IFloorIsLavaReadyQuery& readyQuery,
                                               IFloorIsLavaViewAnimationState& animationState,
                                               const FloorIsLavaEliminationAlgorithm& elimination,
                                               const IInternetConnectionStatus& connectionStatus)
    : sprints_(sprints),
      progression_(progression),
      readyQuery_(readyQuery),
      animationState_(animationState),
      elimination_(elimination),
      connectionStatus_(connectionStatus),
      finalResult_(levelSessionEvents.FinalResult.Connect(
          [this](const ILevelSessionData& session) { OnFinalResult(session); })) {}

void FloorIsLavaLevelEvents::OnFinalResult(const ILevelSessionData& session) {
    if (!readyQuery_.IsReady() ||
        progression_.ProgressionState() != BattleRoyaleProgressionState::InProgress ||
        !FlowContextMatching::IsMainFlow(session.Context()))
        return;
    const auto* const attempt = session.GetCustomData<ILevelPlayStateReader>();
    if (!attempt) return;
    const LevelState state = attempt->State();
    if (state == LevelState::Abandoned) {
        // Players who give up a level go home without seeing the fall, and after another level it
        // would be too late to show it.
        animationState_.ClearSnapshot();
        sprints_.TerminateSprint();
    } else if (state == LevelState::Failed || !connectionStatus_.IsConnected()) {
        animationState_.TakeSnapshot();
        sprints_.TerminateSprint();
    } else if (state == LevelState::Completed) {
        const ProgressionData left = elimination_.GetProgressionData();
        animationState_.TakeSnapshot();
        sprints_.UpdateSprint(left);
    }
}
