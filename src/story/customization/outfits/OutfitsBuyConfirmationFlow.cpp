#include "OutfitsBuyConfirmationFlow.h"

#include "OutfitsCustomizationModel.h"
#include "economy/shop/IShopViewFlowFactory.h"
#include "economy/visuals/ISpendItemAnimationFlowFactory.h"
#include "engine/canvas/text.h"
#include "story/customization/core/ICustomizable.h"
#include "story/rendering/textures/TextureWidget.h"
#include "ui/views/stack/IViewStack.h"

void OutfitsBuyConfirmationView::Members(MemberList& m) {
    PurchaseView::Members(m);
    m("textureWidget", textureWidget);
}

Routine OutfitsBuyConfirmationFlow::Run() {
    const auto self = shared_from_this();
    result_.value = ConfirmCustomizationItemResult::Cancelled;
    const OutfitDatabaseItem* const outfit = s_.outfitsCustomizationModel.GetOutfit(outfitId_);
    if (!outfit) co_return;
    const int price = s_.outfitsCustomizationModel.GetPrice(outfitId_);

    const Ref<OutfitsBuyConfirmationView> view =
        CreateView<OutfitsBuyConfirmationView>(OutfitsBuyConfirmationView::path);
    co_yield OnExit([self, view] { PurchaseView::Remove(view, self->s_.viewStack); });
    view->textureWidget->SetTextureId(outfit->textureId);
    view->priceLabel->Set(std::to_string(price));
    PurchaseAnswer answer(*view);
    co_yield s_.viewStack.PushView(Ref<IView>(view), Animate::Yes);
    co_yield answer.Wait(result_);
    if (result_.value == ConfirmCustomizationItemResult::Confirmed) co_yield Buy(view, price);
    if (view) co_yield s_.viewStack.PopView(Ref<IView>(view), Animate::Yes);
}

Routine OutfitsBuyConfirmationFlow::Buy(Ref<OutfitsBuyConfirmationView> view, int price) {
    result_.value = ConfirmCustomizationItemResult::Cancelled;
    OutfitsCustomizationModel& model = s_.outfitsCustomizationModel;
    if (!model.HasEnoughToPurchase(outfitId_, price)) {
        const auto shop = s_.shopViewFlowFactory.CreateFlow(price);
        co_yield shop->Run();
    }
    if (!model.HasEnoughToPurchase(outfitId_, price)) co_return;
    model.PurchaseAndConsume(outfitId_, price);
    result_.value = ConfirmCustomizationItemResult::Confirmed;
    if (!view) co_return;
    const auto spending =
        s_.spendItemAnimationFlowFactory.Create({.targetTransform = view->priceIcon,
                                                 .targetView = *view,
                                                 .cost = price,
                                                 .currencyId = model.PriceItemId()});
    co_yield spending->Run();
}

std::shared_ptr<IFlow> OutfitsBuyConfirmationFlowFactory::Create(
    SharedCustomizable, SharedVariation variation,
    EnumeratorResult<ConfirmCustomizationItemResult> result) {
    return std::make_shared<OutfitsBuyConfirmationFlow>(s_, variation->Id(), result);
}
