/*
 * Adds console commands that open the shop and press a pack's buy button. Shop.Open refuses if the
 * shop is already open or an overlay is on top; otherwise it pushes a shop flow and waits until
 * the player could act. Shop.Buy works on whatever view is on top, so the shop has to be open and
 * uncovered by then.
 */
#include "ShopCommands.h"

#include "ShopViewFlow.h"
#include "engine/canvas/button.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "ui/views/stack/IViewStack.h"

// Ends once the shop is ready for the player, or has shown its error view.
static Routine OpenShop(IFlowStack* flowStack, IViewStack* viewStack, std::shared_ptr<IFlow> shop) {
    flowStack->Push(std::move(shop));
    // Also ends if the flow leaves the stack without showing either view, as the wait would
    // otherwise never finish.
    while (flowStack->IsFlowInStack<ShopViewFlow>()) {
        IView* const top = viewStack->ForemostView();
        const auto* const view = dynamic_cast<const ShopView*>(top);
        // An open shop view isn't enough: it counts only once its packs have finished appearing.
        if ((view && view->AwaitsAnswer()) || dynamic_cast<const ShopErrorView*>(top)) co_return;
        co_yield NextStep;
    }
}

static void PressBuy(Commands& commands, IView* top, const std::string& id) {
    const auto* const shop = dynamic_cast<const ShopView*>(top);
    if (!shop) return commands.Fail("The shop isn't open, or another view is above it");
    // Finds only packs shown at the moment, so one that appears after expanding the shop can't be
    // bought before that.
    Node* const pack = shop->FindPack(id);
    if (!pack) return commands.Fail(Format("The shop shows no pack \"{0}\"", id));
    pack->FindNodes("Buy").at(0)->Find<Button>()->Press();
}

// The handlers capture these references and run after the constructor has returned, so the
// referenced objects must outlive the commands.
ShopCommands::ShopCommands(Commands& commands, IFlowStack& flowStack, IViewStack& viewStack,
                           IShopViewFlowFactory& shopViewFlowFactory) {
    commands.Add("Shop.Open",
                 "Opens the shop like the coin button, or for a player who needs this many coins",
                 {{"coins"}}, [&](std::optional<int> coins) -> Routine {
                     if (flowStack.IsFlowInStack<ShopViewFlow>()) {
                         commands.Fail("The shop is already open");
                         return {};
                     }
                     if (dynamic_cast<const IOverlayView*>(viewStack.TopView())) {
                         commands.Fail("The shop can't open over a scene or a curtain");
                         return {};
                     }
                     return OpenShop(&flowStack, &viewStack,
                                     shopViewFlowFactory.CreateFlow(coins.value_or(0)));
                 });
    commands.Add("Shop.Buy", "Presses the buy button of a pack in the open shop", {{"pack"}},
                 [&](std::string pack) { PressBuy(commands, viewStack.TopView(), pack); });
}
