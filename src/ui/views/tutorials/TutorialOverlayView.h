// Is on top of a view while a step of a tutorial points at something in it. It gets no touches.
#pragma once
#include "ui/views/stack/GenericView.h"

class TutorialOverlayView : public GenericView {
public:
    // Printed by commands that can't run during a tutorial.
    static constexpr auto tutorialRunningError =
        "A tutorial must be completed first. Use Tutorials.Follow";

    void Members(MemberList& m) override { m("maskOverlayWidget", maskOverlayWidget_); }
    void DisableDarkOverlay() const { maskOverlayWidget_->SetActive(false); }

private:
    Ref<Node> maskOverlayWidget_;
};
