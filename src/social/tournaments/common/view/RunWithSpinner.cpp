#include "RunWithSpinner.h"

#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "ui/languages/L.h"

namespace tournaments {
static Routine ShowSpinnerDuring(std::shared_ptr<ISpinnerViewController> spinner, Routine work) {
    spinner->ShowView(L::Get("Please wait"));
    co_yield OnExit([spinner] { spinner->CloseView(); });
    co_yield std::move(work);
}

Routine RunWithSpinner(ISharedViewControllersFactory& dialogs, Routine work) {
    return ShowSpinnerDuring(dialogs.CreateSpinnerViewController(), std::move(work));
}
}  // namespace tournaments
