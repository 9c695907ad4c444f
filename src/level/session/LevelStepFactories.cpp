#include "LevelStepFactories.h"

// These routines finish in their first step.
namespace {
Routine EndImmediately() { co_return; }

Routine ReturnAnswer(bool answer, EnumeratorResult<bool> result) {
    result.value = answer;
    co_return;
}

Routine GiveUp(EnumeratorResult<ContinueResult> canContinue) {
    canContinue.value = {.continueAction = ContinueLevelAction::Quit};
    co_return;
}
}  // namespace

Routine LevelWithNoConsumeRequired::Refill(EnumeratorResult<bool> succeeded) {
    return ReturnAnswer(true, std::move(succeeded));
}

Routine LevelFlowWithNoPreAttemptRequired::Run(PreAttemptData&, ILevelSessionDataWriter&,
                                               EnumeratorResult<bool> wasAbandoned) {
    return ReturnAnswer(false, std::move(wasAbandoned));
}

Routine LevelFlowWithNoContinueFlow::Run(ILevelSessionDataWriter&, ILevelAttemptViewController&,
                                         EnumeratorResult<ContinueResult> canContinue) {
    return GiveUp(std::move(canContinue));
}

Routine LevelFlowWithNoRequiredFailFlow::Run(ILevelSessionDataWriter&,
                                             ILevelAttemptViewController&) {
    return EndImmediately();
}

Routine LevelWithNoCompletedFlow::Run(LevelPlayingContext, ILevelSessionDataWriter&,
                                      ILevelAttemptViewController&) {
    return EndImmediately();
}
