// Features may synchronise while the screen is covered: halfway through a change of the full
// screen, and between two views of the toolkit.
#pragma once
#include "IFeatureSyncPoints.h"
#include "foundation/flows/full_screen.h"
#include "ui/toolkit/views/IViewPresenter.h"

class FeatureSyncPoints : public IFeatureSyncPoints {
public:
    FeatureSyncPoints(IFullScreenManager& fullScreenManager, IUIViewManager& uiViewManager)
        : midChange_(fullScreenManager.MidChange.Register(
              [this](ChangeInfo) { return RaiseSafeForFeaturesToSync(); })),
          fadedToBlack_(
              uiViewManager.OnFadedToBlack.Connect([this] { SafeForFeaturesToSync.Raise(); })) {}

private:
    Routine RaiseSafeForFeaturesToSync() {
        SafeForFeaturesToSync.Raise();
        co_return;
    }

    Connection midChange_, fadedToBlack_;
};
