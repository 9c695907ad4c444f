/*
 * Shows each dialog as a Routine that waits for the player's answer and turns it into a bool.
 * Plain messages and yes/no questions go through Show, which uses the shared basic dialog, while
 * the other two dialogs create their own views and wait with ShowUntil. All of them raise
 * openDialogs_ while they run. The wait message is separate: it's opened and closed by plain calls
 * and isn't counted.
 */
#include "DialogDisplayer.h"

#include "SwitchTeamView.h"
#include "mainflow/dialogs/BasicDialogView.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

namespace teams {
Routine DialogDisplayer::Show(std::string header, std::string message, std::string first,
                              std::string second, EnumeratorResult<bool> wasFirst) {
    const std::shared_ptr dialog = controllers_.CreateBasicDialogViewController();
    ++openDialogs_;
    // Nothing else lowers the count, so without this IsShowingDialog would stay true after the
    // first dialog. It's registered before the wait so that it's in place if the routine ends
    // early.
    co_yield OnExit([this] { --openDialogs_; });
    dialog->ShowView(header, message, first, second);
    const EnumeratorResult<BasicDialogResult> answer;
    co_yield dialog->WaitForResultAndClose(answer);
    // Any result other than the first button gives false.
    wasFirst.value = answer.value == BasicDialogResult::FirstButtonClicked;
}

Routine DialogDisplayer::ShowConfirmationDialog(std::string header, std::string message,
                                                std::string positiveButton,
                                                std::string negativeButton,
                                                EnumeratorResult<bool> result) {
    const Ref<BasicDialogView> view = CreateView<BasicDialogView>("TeamFundamentals/ConfirmView");
    view->Setup(header, message, positiveButton, negativeButton);
    ++openDialogs_;
    co_yield OnExit([this] { --openDialogs_; });
    ViewAnswer<BasicDialogResult> answer;
    // Connected before the view is shown, so that no answer can come too early to be noticed.
    answer.AnswerWith(view->OnResultChanged);
    co_yield ShowUntil(views_, view, answer);
    // Without an answer the value is Undefined, which isn't the first button and so gives false.
    result.value =
        answer.ValueOr(BasicDialogResult::Undefined) == BasicDialogResult::FirstButtonClicked;
}

Routine DialogDisplayer::ShowConfirmationDialog(std::string header, std::string message,
                                                EnumeratorResult<bool> result) {
    return Show(std::move(header), std::move(message), L::Get("Yes"), L::Get("No"), result);
}

Routine DialogDisplayer::ShowInfoMessage(std::string header, std::string message) {
    // There is no label for a second button, and the answer goes into a temporary result that
    // nobody reads.
    return Show(std::move(header), std::move(message), L::Get("Okay"), "", {});
}

Routine DialogDisplayer::ShowErrorMessage(std::string error) {
    return ShowInfoMessage(L::Get("Error"), std::move(error));
}

Routine DialogDisplayer::ShowSwitchTeamDialog(SwitchTeamInfo teams, EnumeratorResult<bool> result) {
    const Ref<SwitchTeamView> view = CreateView<SwitchTeamView>("TeamFundamentals/SwitchTeamView");
    view->Show(teams);
    ++openDialogs_;
    co_yield OnExit([this] { --openDialogs_; });
    // Maps each button's event to the value it stands for. If neither is pressed, ValueOr below
    // gives false.
    const ViewAnswer<bool> switches{{view->YesPressed, true}, {view->NoPressed, false}};
    co_yield ShowUntil(views_, view, switches);
    result.value = switches.ValueOr(false);
}

void DialogDisplayer::ShowWaitMessage() {
    // Calls aren't counted: after two calls to show it, a single close removes the message.
    if (waitSpinner_) return;
    waitSpinner_ = controllers_.CreateSpinnerViewController();
    waitSpinner_->ShowView(L::Get("Please wait"));
}

void DialogDisplayer::CloseWaitMessage() {
    // Empties the field before closing, so a call made while the view closes finds no open
    // message. Closing when none is open does nothing.
    if (const auto open = std::exchange(waitSpinner_, nullptr)) open->CloseView();
}
}  // namespace teams
