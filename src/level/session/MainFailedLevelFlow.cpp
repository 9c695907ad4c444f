#include "MainFailedLevelFlow.h"

#include "LevelEndAction.h"
#include "LevelPlayingContext.h"

static Routine GoBackToPrePlay(ILevelSessionDataWriter* session) {
    SetEndAction(*session, LevelEndAction::DirectlyToPrePlay);
    co_return;
}

Routine MainFailedLevelFlow::Run(ILevelSessionDataWriter& dataWriter,
                                 ILevelAttemptViewController&) {
    return GoBackToPrePlay(&dataWriter);
}

bool MainFailedLevelFlowFactory::SupportsContext(const LevelPlayingContext& context) const {
    return FlowContextMatching::IsMainFlow(context);
}
