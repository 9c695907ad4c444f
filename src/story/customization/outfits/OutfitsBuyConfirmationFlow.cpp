#include "OutfitsBuyConfirmationFlow.h"

#include "OutfitsCustomizationModel.h"
#include "economy/shop/IShopViewFlowFactory.h"
#include "economy/visuals/ISpendItemAnimationFlowFactory.h"
#include "engine/canvas/text.h"
#include "story/customization/core/ICustomizable.h"
#include "story/rendering/textures/TextureWidget.h"
#include "ui/views/stack/ShowUntil.h"

void OutfitsBuyConfirmationView::Members(MemberList& m) {
    PurchaseView::Members(m);
    m("textureWidget", textureWidget);
}

Routine OutfitsBuyConfirmationFlow::Run() {
    const auto self = shared_from_this();
    result_.value = ConfirmCustomizationItemResult::Cancelled;
    const OutfitDatabaseItem* const outfit =
        services_.outfitsCustomizationModel.GetOutfit(outfitId_);
    if (!outfit) co_return;
    const int price = services_.outfitsCustomizationModel.GetPrice(outfitId_);

    const Ref<OutfitsBuyConfirmationView> view =
        CreateView<OutfitsBuyConfirmationView>(OutfitsBuyConfirmationView::path);
    view->textureWidget->SetTextureId(outfit->textureId);
    view->priceLabel->Set(std::to_string(price));
    PurchaseAnswer answer(*view);
    co_yield ShowDuring(services_.viewStack, view, ConfirmPurchase(&answer, view, price));
}

Routine OutfitsBuyConfirmationFlow::ConfirmPurchase(PurchaseAnswer* answer,
                                                    Ref<OutfitsBuyConfirmationView> view,
                                                    int price) {
    co_yield answer->Wait(result_);
    if (result_.value == ConfirmCustomizationItemResult::Confirmed) co_yield Buy(view, price);
}

Routine OutfitsBuyConfirmationFlow::Buy(Ref<OutfitsBuyConfirmationView> view, int price) {
    result_.value = ConfirmCustomizationItemResult::Cancelled;
    OutfitsCustomizationModel& model = services_.outfitsCustomizationModel;
    if (!model.HasEnoughToPurchase(outfitId_, price)) {
        const auto shop = services_.shopViewFlowFactory.CreateFlow(price);
        co_yield shop->Run();
    }
    if (!model.HasEnoughToPurchase(outfitId_, price)) co_return;
    model.PurchaseAndConsume(outfitId_, price);
    result_.value = ConfirmCustomizationItemResult::Confirmed;
    if (!view) co_return;
    const auto spending =
        services_.spendItemAnimationFlowFactory.Create({.targetTransform = view->priceIcon,
                                                        .targetView = *view,
                                                        .cost = price,
                                                        .currencyId = model.PriceItemId()});
    co_yield spending->Run();
}

std::shared_ptr<IFlow> OutfitsBuyConfirmationFlowFactory::Create(
    SharedCustomizable, SharedVariation variation,
    EnumeratorResult<ConfirmCustomizationItemResult> result) {
    return std::make_shared<OutfitsBuyConfirmationFlow>(services_, variation->Id(), result);
}
