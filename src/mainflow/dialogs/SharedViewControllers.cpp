#include "SharedViewControllers.h"

#include "ui/views/stack/IViewPresentation.h"

#include <optional>

// ---------------------------------------------------------------- dialog
void BasicDialogViewController::ShowView(const std::string& header, const std::string& message,
                                         const std::string& firstButtonOption,
                                         const std::string& secondButtonOption) {
    if (std::exchange(wasShown_, true)) return;
    view_ = CreateView<BasicDialogView>("SharedViewControllers/BasicDialogView");
    view_->Setup(header, message, firstButtonOption, secondButtonOption);
    viewPresentation_.ShowView(*view_);
}

// The controller may go while somebody waits.
static Routine WaitForAnswer(Ref<BasicDialogView> view, IViewPresentation* presentation,
                             EnumeratorResult<BasicDialogResult> result) {
    result.value = BasicDialogResult::Undefined;
    if (!view) co_return;
    co_yield OnExit([view, presentation] {
        if (view) presentation->CloseAndDestroyView(*view, Animate::Yes);
    });
    std::optional<BasicDialogResult> answer;
    const Connection answered =
        view->OnResultChanged.Connect([&answer](BasicDialogResult given) { answer = given; });
    while (view && !answer) co_yield NextStep;
    result.value = answer.value_or(BasicDialogResult::Undefined);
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

// While it leaves, another one may come.
void SpinnerViewController::CloseView() {
    if (const Ref<SpinnerView> view = std::exchange(view_, {}))
        viewPresentation_.CloseAndDestroyView(*view, Animate::Yes);
}
