// Features may synchronise in the middle of a change of the screen's owner: it is covered then.
#pragma once
#include "IFeatureSyncPoints.h"
#include "foundation/flows/full_screen.h"

class FeatureSyncPoints : public IFeatureSyncPoints {
public:
    explicit FeatureSyncPoints(IFullScreenManager& fullScreenManager)
        : midChange_(fullScreenManager.MidChange.Register([this](ChangeInfo) { return Tell(); })) {}

private:
    Routine Tell() {
        SafeForFeaturesToSync.Raise();
        co_return;
    }

    Connection midChange_;
};
