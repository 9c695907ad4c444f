// The attempt that a scene's record follows. It may end before the scene, and then its board
// is destroyed.
#pragma once
#include "ILevelCutscenesController.h"
#include "board/goals/ILevelAttempt.h"

class OngoingAttempt {
public:
    explicit OngoingAttempt(const ILevelCutscenesController& controller)
        : controller_(controller), attempt_(controller.GetOngoingLevelAttempt()) {}

    bool IsRunning() const {
        return attempt_ && controller_.GetOngoingLevelAttempt() == attempt_ &&
               attempt_->State() == BoardState::Running;
    }
    // Only use the result while the attempt is running. Null if it has already ended, or has no T.
    template <class T> const T* Get() const { return IsRunning() ? attempt_->Get<T>() : nullptr; }

private:
    const ILevelCutscenesController& controller_;
    ILevelAttempt* const attempt_;
};
