/*
 * Handles what happens between choosing an item and having a copy of it. If none is left, a view
 * offers one for coins and waits for an answer; a confirmed purchase goes through
 * BuyCustomizationItemFlow, which opens the shop if coins are missing, then pays and raises the
 * amount. Results travel back through EnumeratorResult objects, whose copies share one value.
 * Using a copy that the player already has is confirmed without a question.
 */
#include "CustomizationItemFlows.h"

#include "CustomizationItemVariationButton.h"
#include "ICustomizationItemRetriever.h"
#include "ICustomizationItemsModel.h"
#include "economy/items/CommonPresents.h"
#include "economy/items/IInventoryManager.h"
#include "economy/items/InventoryItem.h"
#include "economy/shop/IShopViewFlowFactory.h"
#include "economy/visuals/ISpendItemAnimationFlowFactory.h"
#include "engine/canvas/text.h"
#include "foundation/text/format.h"
#include "story/customization/CustomizationItem.h"
#include "ui/views/stack/ShowUntil.h"

int CustomizationItemPurchaseProvider::GetAvailableFunds() const {
    return inventoryManager_.GetAmount(InventoryItem::Coin);
}

// If the same copy is bought on two devices, the player has only one after the merge. The note
// makes sure that it's also paid only once.
void CustomizationItemPurchaseProvider::Spend(const CustomizationItem& itemToBuy, int amount) {
    inventoryManager_.Consume(InventoryItem::Coin, amount, "Customization Item");
    // Counts the copy being bought, so Spend must run before the amount is raised. With 2 copies,
    // the note names copy 3, and a second device that also starts from 2 writes the same note.
    const int copy = customizationItemsModel_.GetAmount(itemToBuy.id) + 1;
    Inventory::NoteCommonPresent(userSettings_, Format("bought {0} {1}", itemToBuy.id, copy),
                                 {{InventoryItem::Coin, -amount}});
}

namespace {
// The co_return makes Run a coroutine that ends at once. The answer has already been given in
// Create.
struct ConfirmedFlow final : IFlow {
    Routine Run() override { co_return; }
};
}  // namespace

std::shared_ptr<IFlow> ApplyCustomizationItemFlowFactory::Create(
    SharedCustomizable, SharedVariation, EnumeratorResult<ConfirmCustomizationItemResult> result) {
    result.value = ConfirmCustomizationItemResult::Confirmed;
    return std::make_shared<ConfirmedFlow>();
}

Routine BuyCustomizationItemFlow::Run(const CustomizationItem* itemToBuy,
                                      EnumeratorResult<bool> didBuy) {
    // Read once, so that the check, the shop and the payment all use the same price.
    const int price = purchaseProvider_.GetPrice(*itemToBuy);
    if (purchaseProvider_.GetAvailableFunds() < price) {
        const auto shop = shopViewFlowFactory_.CreateFlow(price);
        co_yield shop->Run();
    }
    // The funds are read again, because the shop may have been closed without a sufficient
    // purchase. With a price of 50 and 30 coins, the shop opens; if there are 45 afterwards,
    // didBuy is false and nothing is spent.
    didBuy.value = purchaseProvider_.GetAvailableFunds() >= price;
    if (!didBuy) co_return;
    const std::string& id = itemToBuy->id;
    // There is no pause from here to the end, so the payment and the new copy aren't separated by
    // other steps of the game.
    purchaseProvider_.Spend(*itemToBuy, price);
    customizationItemsModel_.SetAmount(id, customizationItemsModel_.GetAmount(id) + 1);
    // The player has just bought it, so it shouldn't count as new.
    customizationItemsModel_.SetSeen(id, true);
}

// ---------------------------------------------------------------- no copy is left
void NotEnoughCustomizationItemView::Members(MemberList& m) {
    PurchaseView::Members(m);
    m("button", button);
}

Routine NotEnoughCustomizationItemFlow::Run() {
    // Keeps the flow alive while the routine is paused, as the coroutine itself holds just a plain
    // pointer to it.
    const auto self = shared_from_this();
    // Set first, so that an early end, such as a missing item, counts as cancelled.
    result_.value = ConfirmCustomizationItemResult::Cancelled;
    const CustomizationItem* const item =
        services_.customizationItemRetriever.GetCustomizationItem(*variation_);
    if (!item) co_return;
    const int price = services_.purchaseProvider.GetPrice(*item);

    const Ref<NotEnoughCustomizationItemView> view =
        CreateView<NotEnoughCustomizationItemView>(NotEnoughCustomizationItemView::path);
    view->button->UpdateUI(*customizable_, *variation_, item);
    view->priceLabel->Set(std::to_string(price));
    // Lives in this routine, which stays paused until ShowDuring is done, so OfferPurchase can use
    // a pointer to it.
    PurchaseAnswer answer(*view);
    co_yield ShowDuring(services_.viewStack, view, OfferPurchase(&answer, view, item, price));
}

Routine NotEnoughCustomizationItemFlow::OfferPurchase(PurchaseAnswer* answer,
                                                      Ref<NotEnoughCustomizationItemView> view,
                                                      const CustomizationItem* item, int price) {
    using enum ConfirmCustomizationItemResult;
    // didBuy belongs to the whole loop, while each round waits for a fresh answer.
    for (const EnumeratorResult<bool> didBuy; !didBuy;) {
        const EnumeratorResult<ConfirmCustomizationItemResult> given;
        co_yield answer->Wait(given);
        // Any answer but Confirmed is passed on unchanged, since the validator tells a cancelled
        // choice from other failures.
        if (given != Confirmed) {
            result_.value = given;
            break;
        }
        co_yield services_.buyCustomizationItemFlow.Run(item, didBuy);
        answer->Clear();
        // The player left the shop without enough coins. The view stays open for another try or a
        // cancellation.
        if (!didBuy) continue;
        // Set before the animation, so the purchase counts even if the view disappears meanwhile.
        result_.value = Confirmed;
        co_yield ShowSpending(view, price);
    }
}

Routine NotEnoughCustomizationItemFlow::ShowSpending(Ref<NotEnoughCustomizationItemView> view,
                                                     int price) const {
    // The view can be gone after the purchase, and then there is no price icon to animate.
    if (!view) co_return;
    const auto spending =
        services_.spendItemAnimationFlowFactory.Create({.targetTransform = view->priceIcon,
                                                        .targetView = *view,
                                                        .cost = price,
                                                        .currencyId = InventoryItem::Coin});
    co_yield spending->Run();
}

std::shared_ptr<IFlow> NotEnoughCustomizationItemFlowFactory::Create(
    SharedCustomizable customizable, SharedVariation variation,
    EnumeratorResult<ConfirmCustomizationItemResult> result) {
    return std::make_shared<NotEnoughCustomizationItemFlow>(services_, std::move(customizable),
                                                            std::move(variation), result);
}
