#include "SharedViewControllers.h"

#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

// ---------------------------------------------------------------- dialog
void BasicDialogViewController::ShowView(const std::string& header, const std::string& message,
                                         const std::string& firstButtonOption,
                                         const std::string& secondButtonOption) {
    if (std::exchange(wasShown_, true)) return;
    view_ = CreateView<BasicDialogView>("SharedViewControllers/BasicDialogView");
    view_->Setup(header, message, firstButtonOption, secondButtonOption);
    viewPresentation_.ShowView(*view_);
}

// A free function, because the controller may be destroyed while its caller waits.
static Routine WaitForAnswer(Ref<BasicDialogView> view, IViewPresentation* presentation,
                             EnumeratorResult<BasicDialogResult> result) {
    result.value = BasicDialogResult::Undefined;
    if (!view) co_return;
    co_yield CloseAtExit(*presentation, view);
    ViewAnswer<BasicDialogResult> answer;
    answer.AnswerWith(view->OnResultChanged);
    co_yield WaitUntilAnswered(view, answer);
    result.value = answer.ValueOr(BasicDialogResult::Undefined);
}

Routine BasicDialogViewController::WaitForResultAndClose(
    EnumeratorResult<BasicDialogResult> result) {
    return WaitForAnswer(view_, &viewPresentation_, result);
}

// ---------------------------------------------------------------- spinner
void SpinnerViewController::ShowView(const std::string& message) {
    if (view_) return;
    view_ = CreateView<SpinnerView>("SharedViewControllers/SpinnerView");
    view_->StartSpinner();
    view_->UpdateMessage(message);
    viewPresentation_.ShowView(*view_);
}

void SpinnerViewController::UpdateMessage(const std::string& message) {
    if (view_) view_->UpdateMessage(message);
}

// Another spinner may open while this one closes.
void SpinnerViewController::CloseView() {
    if (const Ref<SpinnerView> view = std::exchange(view_, {}))
        viewPresentation_.CloseAndDestroyView(*view, Animate::Yes);
}

// ---------------------------------------------------------------- for the toolkit
IUIView* ToolkitSpinner::ShowSpinnerView(const std::string& message) {
    if (users_++ == 0) {
        spinner_ = controllers_.CreateSpinnerViewController();
        spinner_->ShowView(message);
    }
    return nullptr;  // it isn't one of the toolkit's own views
}

void ToolkitSpinner::CloseSpinnerView(IUIView*) {
    if (--users_ > 0) return;
    spinner_->CloseView();
    spinner_.reset();
}
