// Offers more moves when the player has lost. If no factory supports the context, there's no offer.
#pragma once
#include "ILevelStep.h"
#include "PreAttemptData.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"

#include <map>

struct ILevelAttemptViewController;
struct ILevelSessionDataWriter;

NAMED_ENUM(ContinueLevelAction, Undefined, Continue, ContinueFromAds, ContinueFromQuickRefill, Quit)

struct ContinueResult {
    ContinueLevelAction continueAction = ContinueLevelAction::Undefined;
    int addedMoves = 0;
    PreAttemptData attemptData;                // boosters that were bought with the moves
    std::map<std::string, int> boostersAdded;  // free boosters, by item key
};

struct IContinueFlow {
    virtual ~IContinueFlow() = default;
    virtual Routine Run(ILevelSessionDataWriter& dataWriter,
                        ILevelAttemptViewController& levelAttemptViewController,
                        EnumeratorResult<ContinueResult> canContinue) = 0;
};

struct IContinueFlowFactory : ILevelStepFactory<IContinueFlow> {};
struct IContinueFlowFactoryRegistry : ILevelStepFactoryRegistry<IContinueFlowFactory> {};
