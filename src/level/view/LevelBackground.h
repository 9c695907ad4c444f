/*
 * Keeps the background view of a level and answers questions about it. The presentation is held by
 * reference, so it must outlive this object.
 */
#pragma once
#include "GameBackgroundView.h"
#include "ILevelBackground.h"

struct IViewPresentation;

class LevelBackground : public ILevelBackground {
public:
    explicit LevelBackground(IViewPresentation& viewPresentation)
        : viewPresentation_(viewPresentation) {}

    bool HasBackground() const override { return bool(view_); }
    /* False without a view: the check on view_ comes first, so an absent view is never asked. */
    bool DoesCurentBackgroundRequireResetting() const override {
        return view_ && view_->RequiresFullReset();
    }
    void CreateAndShowBackground(IGameViewContentAssets* assets) override;
    void UpdateVisuals(const LevelPlayingContext& context) override;
    Routine RemoveBackground(bool animate, bool waitForViewToDestroy) override;
    Routine WaitUntilFullyLoaded() override;

private:
    IViewPresentation& viewPresentation_;
    Ref<GameBackgroundView> view_;
};
