#include "InputBlocker.h"

#include "ui/toolkit/input/UICamera.h"

namespace tournaments {
Routine InputBlocker::BlockWhileRunning(Routine routine) {
    co_yield OnExit([this] {
        UICamera::EnableInput();
        BlockingStateChanged.Raise(false);
    });
    UICamera::DisableInput();
    BlockingStateChanged.Raise(true);
    co_yield routine;
}
}  // namespace tournaments
