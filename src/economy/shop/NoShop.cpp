/*
 * Shows a dialog with the number of missing coins where a shop would open, and adds no coins
 * itself.
 */
#include "NoShop.h"

#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "foundation/text/format.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "ui/toolkit/languages/L.h"

namespace {
struct MissingCoinsFlow : IFlow {
    MissingCoinsFlow(int missing, std::unique_ptr<IBasicDialogViewController> dialog)
        : missing(missing), dialog(std::move(dialog)) {}
    // The dialog appears as soon as this is called, and the returned routine waits for it. The
    // flow owns the dialog, so it must outlive that routine.
    Routine Run() override {
        dialog->ShowView(L::Get("Not enough coins"),
                         Format(L::Get("You need {0} more coins."), missing), L::Get("Ok"), "");
        return dialog->WaitForResultAndClose({});
    }
    const int missing;
    const std::unique_ptr<IBasicDialogViewController> dialog;
};
}  // namespace

std::shared_ptr<IFlow> NoShop::CreateFlow(int coinsNeeded) {
    // With 100 needed and 30 owned, 70 are missing. The number is fixed when the flow is created.
    return std::make_shared<MissingCoinsFlow>(
        coinsNeeded - inventory_.GetAmount(InventoryItem::Coin),
        dialogs_.CreateBasicDialogViewController());
}
