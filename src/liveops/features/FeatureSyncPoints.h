// Features may synchronise in the middle of a change of the screen's owner, and while one view of
// the toolkit follows another: it is covered then.
#pragma once
#include "IFeatureSyncPoints.h"
#include "foundation/flows/full_screen.h"
#include "ui/toolkit/views/IViewPresenter.h"

class FeatureSyncPoints : public IFeatureSyncPoints {
public:
    FeatureSyncPoints(IFullScreenManager& fullScreenManager, IUIViewManager& uiViewManager)
        : midChange_(fullScreenManager.MidChange.Register([this](ChangeInfo) { return Tell(); })),
          fadedToBlack_(
              uiViewManager.OnFadedToBlack.Connect([this] { SafeForFeaturesToSync.Raise(); })) {}

private:
    Routine Tell() {
        SafeForFeaturesToSync.Raise();
        co_return;
    }

    Connection midChange_, fadedToBlack_;
};
