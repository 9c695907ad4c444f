// A progress bar that can move smoothly. It sets the value of a Bar, or the margin of a Clip that
// cuts off the rest of something.
#pragma once
#include "engine/canvas/groups.h"
#include "engine/canvas/slider.h"

class WidgetProgressBar : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    void OnEndOfFrame() override { RefreshVisuals(); }  // the size may have changed too

    void SetProgress(float progress);  // from 0 to 1
    float Progress() const { return progress_; }
    float VisibleProgress() const { return visibleProgress_; }
    bool IsVisuallyInSync() const { return visibleProgress_ >= progress_; }

    bool animateProgress = false;

private:
    void RefreshVisuals();

    Ref<Bar> bar_;
    Ref<Clip> rectMask2D_;
    float visibleProgress_ = 0, progress_ = 0;
};
