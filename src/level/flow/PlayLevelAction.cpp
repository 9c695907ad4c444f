#include "PlayLevelAction.h"

#include "LevelFlow.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/ILevelFlowStarter.h"
#include "level/session/ILevelTransitionsController.h"
#include "story/transitions/ITransitionController.h"

void PlayLevelActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("mp", MaxProgression,
      "Players with more progress skip the level. If it's below 0, nobody skips it");
}

// The level flow leaves its last transition view open, so that the scene can continue behind it.
Routine PlayLevelActionLogic::Run(const PlayLevelActionData& data, ActionRun&) {
    if (data.MaxProgression < 0 || mainProgressionModel_.GetProgress() <= data.MaxProgression) {
        levelTransitionsController_.DontRemoveNextExitTransition();
        levelFlowStarter_.StartNextLevel();
    }
    co_yield transitionController_.RemoveAllTransitionViews(Animate::Yes);
    while (flowStack_.IsFlowInStack<LevelFlow>()) co_yield NextStep;
}
