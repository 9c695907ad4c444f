/*
 * Runs one endless fiber, from the first run until the component is destroyed, that scrolls a list
 * and plays a figure's animations in turn. Independently, an action writes the name of the current
 * event's sender into a label.
 */
#include "HelpersSample.h"

#include "engine/motion/figure.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/toolkit/UIEvent.h"
#include "ui/toolkit/labels/UILabel.h"
#include "ui/views/widgets/motion/AnimatedScrollRect.h"

void HelpersSample::Members(MemberList& m) {
    m("steps", steps_);
    m("parcel", parcel_);
    m("own", own_);
    m("answer", answer_);
}

void HelpersSample::Actions(ActionList& a) {
    a("TellSender", [this] { answer_->SetText(UIEvent::Current->sender->name); });
}

void HelpersSample::OnFirstRun() {
    own_.ApplyTextColor();
    fiber_.Start(Repeat());
}

Routine HelpersSample::Repeat() {
    // Goes 0, 4, 8 and back to 0, since (8 + 4) % 12 = 0.
    for (int step = 0;; step = (step + 4) % 12) {
        steps_->ScrollTo(step);
        parcel_->Play(0, "appear", Loop::No);
        co_yield FiberHelper::Wait(1.5f);
        parcel_->Play(0, "open", Loop::No);
        co_yield FiberHelper::Wait(1);
    }
}
