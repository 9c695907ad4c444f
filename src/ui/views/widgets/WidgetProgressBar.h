// A bar that is full from the start and shows only a part of it. It may follow its progress softly.
#pragma once
#include "engine/canvas/groups.h"

class WidgetProgressBar : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    void OnEndOfFrame() override { RefreshVisuals(); }  // its size may have changed too

    void SetProgress(float progress);  // from 0 to 1
    float Progress() const { return progress_; }
    float VisibleProgress() const { return visibleProgress_; }
    bool IsVisuallyInSync() const { return visibleProgress_ >= progress_; }

    bool animateProgress = false;

private:
    void RefreshVisuals();

    Ref<Clip> rectMask2D_;
    float visibleProgress_ = 0, progress_ = 0;
};
