// Sells an outfit. If the player has too few coins, the shop opens first.
#pragma once
#include "IOutfitsBuyConfirmationFlowFactory.h"
#include "foundation/flows/flow.h"
#include "story/customization/PurchaseView.h"

class OutfitsCustomizationModel;
class TextureWidget;
struct IShopViewFlowFactory;
struct ISpendItemAnimationFlowFactory;
struct IViewStack;

class OutfitsBuyConfirmationView final : public PurchaseView {
public:
    static constexpr auto path = "Outfits/OutfitsBuyConfirmationView";

    void Members(MemberList& m) override;
    Ref<TextureWidget> textureWidget;
};

struct OutfitsBuyServices {
    OutfitsCustomizationModel& outfitsCustomizationModel;
    IViewStack& viewStack;
    IShopViewFlowFactory& shopViewFlowFactory;
    ISpendItemAnimationFlowFactory& spendItemAnimationFlowFactory;
};

class OutfitsBuyConfirmationFlow final
    : public IFlow,
      public std::enable_shared_from_this<OutfitsBuyConfirmationFlow> {
public:
    OutfitsBuyConfirmationFlow(const OutfitsBuyServices& services, std::string outfitId,
                               const EnumeratorResult<ConfirmCustomizationItemResult>& result)
        : services_(services), outfitId_(std::move(outfitId)), result_(result) {}
    Routine Run() override;

private:
    Routine ConfirmPurchase(PurchaseAnswer* answer, Ref<OutfitsBuyConfirmationView> view,
                            int price);
    Routine Buy(Ref<OutfitsBuyConfirmationView> view, int price);

    const OutfitsBuyServices services_;
    const std::string outfitId_;
    const EnumeratorResult<ConfirmCustomizationItemResult> result_;
};

class OutfitsBuyConfirmationFlowFactory final : public IOutfitsBuyConfirmationFlowFactory {
public:
    explicit OutfitsBuyConfirmationFlowFactory(const OutfitsBuyServices& services)
        : services_(services) {}
    std::shared_ptr<IFlow> Create(SharedCustomizable, SharedVariation variation,
                                  EnumeratorResult<ConfirmCustomizationItemResult> result) override;

private:
    const OutfitsBuyServices services_;
};
