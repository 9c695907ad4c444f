#include "AnswersSample.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/members.h"
#include "foundation/text/format.h"
#include "ui/views/widgets/ChoiceWidgets.h"
#include "ui/views/widgets/ProgressBars.h"
#include "ui/views/widgets/texts/FloatAwayText.h"

#include <algorithm>

static constexpr int maxButtons = 20;

void AnswersSample::Members(MemberList& m) {
    m("arrows", arrows_);
    m("button", button_);
    m("bar", bar_);
    m("ring", ring_);
    m("message", message_);
}

void AnswersSample::OnCreated() {
    pressed_.push_back(
        arrows_->LeftArrowButtonPressed.Connect([this] { Choose(std::max(amount_ - 1, 0)); }));
    pressed_.push_back(
        arrows_->RightArrowButtonPressed.Connect([this] { Choose(std::min(amount_ + 1, 9)); }));
    pressed_.push_back(button_->ButtonPressed.Connect([this] { Order(); }));
    Choose(0);
    bar_->SetProgress(0, maxButtons);
    ring_->SetFill(0);
}

void AnswersSample::Choose(int amount) {
    amount_ = amount;
    arrows_->SetLabel(std::to_string(amount));
    amount > 0 ? button_->EnableButton() : button_->DisableButton();
}

void AnswersSample::Order() {
    const int before = ordered_ % maxButtons;
    ordered_ = std::min(before + amount_, maxButtons);
    message_->ShowMessage(Format("+ {0}", amount_));
    filling_.Start(FiberHelper::RunParallel(
        {bar_->AnimateProgressBarValue(before, ordered_, maxButtons),
         ring_->AnimateProgress(float(before) / maxButtons, float(ordered_) / maxButtons)}));
}
