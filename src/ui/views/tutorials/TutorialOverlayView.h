// Lies over a view while a step of a tutorial points at something there. It takes no touches.
#pragma once
#include "ui/views/stack/GenericView.h"

class TutorialOverlayView : public GenericView {
public:
    // What commands say that it keeps from working.
    static constexpr auto comesFirst = "A tutorial wants something first: Tutorials.Follow does it";

    void Members(MemberList& m) override { m("maskOverlayWidget", maskOverlayWidget_); }
    void DisableDarkOverlay() const { maskOverlayWidget_->SetActive(false); }

private:
    Ref<Node> maskOverlayWidget_;
};
