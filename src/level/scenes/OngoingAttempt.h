// The attempt that a record of a scene follows. It may end, and its board go, before the scene.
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
    // Valid while it runs. Null if it has already ended, or counts nothing of this kind.
    template <class T> const T* Get() const { return IsRunning() ? attempt_->Get<T>() : nullptr; }

private:
    const ILevelCutscenesController& controller_;
    ILevelAttempt* const attempt_;
};
