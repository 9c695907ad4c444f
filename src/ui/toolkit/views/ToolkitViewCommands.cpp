/*
 * Registers two console commands, one to show a view and one to switch the printing of messages.
 * Before a view is shown, its template is checked by path, and the command fails with a readable
 * reason if it can't be used. Otherwise, a fiber waits until the view closes and then prints its
 * result.
 */
#include "ToolkitViewCommands.h"

#include "IViewPresenter.h"
#include "engine/node/templates.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/format.h"
#include "ui/toolkit/UIEvent.h"
#include "ui/toolkit/input/UIMessages.h"

NAMED_ENUM(PrintedMessages, on, off)

// Returns what is wrong, or an empty string.
static std::string FindViewError(const std::string& path) {
    try {
        const Node* const original = Templates::Current().FindOriginal(path);
        if (!original) return Format("There is no template \"{0}\"", path);
        return original->Find<IUIView>() ? "" : Format("\"{0}\" isn't a toolkit view", path);
    } catch (const TemplateError& error) {
        // Only the first line of the error is returned. Without a line break, find gives npos, and
        // substr keeps the whole text.
        const std::string faults = error.what();
        return faults.substr(0, faults.find('\n'));
    }
}

static Routine PrintResult(SharedViewState state) {
    co_yield state->WaitForClose();
    PrintLine("result " + PayloadText(state->ClosingResult()));
}

ToolkitViewCommands::ToolkitViewCommands(Commands& commands, IUIViewManager& views) {
    // The handler keeps references to commands and views, so both must outlive the registered
    // command.
    commands.Add("Toolkit.Show", "Shows a toolkit view, and prints its result when it closes",
                 {{"template"}}, [&](std::string path) {
                     const std::string fault = FindViewError(path);
                     if (!fault.empty()) return commands.Fail(fault);
                     FiberCtrl::Pool().Run(PrintResult(views.ShowViewFromPrefab(path)));
                 });
    commands.Add("Toolkit.Messages", "Prints each message to a toolkit node", {{"switch"}},
                 [](PrintedMessages to) { UIMessages::arePrinted = to == PrintedMessages::on; });
}
