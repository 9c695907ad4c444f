// Features may synchronise in the middle of a change of the screen's owner: it is covered then.
#pragma once
#include "foundation/flows/full_screen.h"
#include "liveops/features/IFeatureSyncPoints.h"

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
