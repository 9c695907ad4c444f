// Slides the row of boosters in and out. IsVisible is only true while the row is in its place.
#pragma once
#include "ui/views/elements/ElementAnimations.h"

class BoosterPanelSimplePositionAnimation : public SimplePositionAnimation {
public:
    Routine AnimateIn() override { return SlideIn(*this, SimplePositionAnimation::AnimateIn()); }
    Routine AnimateOut() override {
        isVisible_ = false;
        return SimplePositionAnimation::AnimateOut();
    }
    void SetInstantIn() override {
        SimplePositionAnimation::SetInstantIn();
        isVisible_ = true;
    }
    void SetInstantOut() override {
        isVisible_ = false;
        SimplePositionAnimation::SetInstantOut();
    }
    bool IsVisible() const { return isVisible_; }

private:
    static Routine SlideIn(Ref<BoosterPanelSimplePositionAnimation> panel, Routine slide) {
        co_yield std::move(slide);
        if (panel) panel->isVisible_ = true;
    }

    bool isVisible_ = false;
};
