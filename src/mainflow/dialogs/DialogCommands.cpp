/*
 * Adds two console commands. Dialog.Ask makes a new controller for each question and leaves the
 * waiting for the answer to a separate fiber, so the command itself only waits until the views
 * stop animating. Dialog.Spin uses one spinner for all its calls, so that a later call can change
 * or close what an earlier one showed.
 */
#include "DialogCommands.h"

#include "foundation/console/commands.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/format.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ViewMarkers.h"

namespace {
// Holds a share of the controller, which keeps it alive until the answer is there, long after the
// command has returned.
Routine PrintAnswer(std::shared_ptr<IBasicDialogViewController> dialog) {
    EnumeratorResult<BasicDialogResult> answer;
    co_yield dialog->WaitForResultAndClose(answer);
    // Prints 0 for the first button, 1 for the second and -1 if there was no answer.
    PrintLine(Format("answer {0}", int(answer.value)));
}
}  // namespace

DialogCommands::DialogCommands(Commands& commands, ISharedViewControllersFactory& controllers,
                               IViewPresentation& viewPresentation, const IViewStack& viewStack)
    : spinner_(controllers.CreateSpinnerViewController()) {
    using Button = std::optional<std::string>;
    commands.Add("Dialog.Ask", "Shows a question, and prints the answer once it's given",
                 {{"header"}, {"message"}, {"first"}, {"second"}},
                 [&](std::string header, std::string message, Button first, Button second) {
                     std::shared_ptr dialog = controllers.CreateBasicDialogViewController();
                     // A button that was left out becomes an empty text, which hides it.
                     dialog->ShowView(header, message, first.value_or(""), second.value_or(""));
                     FiberCtrl::Pool().Run(PrintAnswer(dialog));
                     return viewPresentation.WaitForAnimatingViews();
                 });
    commands.Add("Dialog.Spin",
                 "Shows the spinner or changes its text; closes it without a message",
                 {{"message"}}, [this, &viewStack](std::optional<std::string> message) {
                     if (!message) return spinner_->CloseView();
                     spinner_->ShowView(*message);
                     spinner_->UpdateMessage(*message);
                     viewStack.TopView()->Root().Add<ViewIsPreview>();
                 });
}
