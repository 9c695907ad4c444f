// Flows that run if the player's choice would use up a copy of an item.
#pragma once
#include "ICustomizationItemPurchaseProvider.h"
#include "foundation/flows/flow.h"
#include "story/customization/PurchaseView.h"

class CustomizationItemVariationButton;
struct ICustomizationItemRetriever;
struct ICustomizationItemsModel;
struct IInventoryManager;
struct IShopViewFlowFactory;
struct ISpendItemAnimationFlowFactory;
struct IUserSettings;
struct IViewStack;

class CustomizationItemPurchaseProvider final : public ICustomizationItemPurchaseProvider {
public:
    CustomizationItemPurchaseProvider(IInventoryManager& inventoryManager,
                                      IUserSettings& userSettings,
                                      const ICustomizationItemsModel& customizationItemsModel)
        : inventoryManager_(inventoryManager),
          userSettings_(userSettings),
          customizationItemsModel_(customizationItemsModel) {}
    int GetAvailableFunds() const override;
    int GetPrice(const CustomizationItem&) const override { return 300; }
    void Spend(const CustomizationItem& itemToBuy, int amount) override;

private:
    IInventoryManager& inventoryManager_;
    IUserSettings& userSettings_;
    const ICustomizationItemsModel& customizationItemsModel_;
};

// If a copy is left, it's used without asking.
struct ApplyCustomizationItemFlowFactory final : IApplyCustomizationItemFlowFactory {
    std::shared_ptr<IFlow> Create(SharedCustomizable, SharedVariation,
                                  EnumeratorResult<ConfirmCustomizationItemResult> result) override;
};

// Sells another copy for coins. If the player has too few, the shop opens first.
class BuyCustomizationItemFlow {
public:
    BuyCustomizationItemFlow(IShopViewFlowFactory& shopViewFlowFactory,
                             ICustomizationItemPurchaseProvider& purchaseProvider,
                             ICustomizationItemsModel& customizationItemsModel)
        : shopViewFlowFactory_(shopViewFlowFactory),
          purchaseProvider_(purchaseProvider),
          customizationItemsModel_(customizationItemsModel) {}
    Routine Run(const CustomizationItem* itemToBuy, EnumeratorResult<bool> didBuy);

private:
    IShopViewFlowFactory& shopViewFlowFactory_;
    ICustomizationItemPurchaseProvider& purchaseProvider_;
    ICustomizationItemsModel& customizationItemsModel_;
};

// ---------------------------------------------------------------- no copy is left
class NotEnoughCustomizationItemView final : public PurchaseView {
public:
    static constexpr auto path = "CustomizationItems/NotEnoughCustomizationItemView";

    void Members(MemberList& m) override;
    Ref<CustomizationItemVariationButton> button;
};

struct NotEnoughItemServices {
    IViewStack& viewStack;
    const ICustomizationItemRetriever& customizationItemRetriever;
    BuyCustomizationItemFlow& buyCustomizationItemFlow;
    const ICustomizationItemPurchaseProvider& purchaseProvider;
    ISpendItemAnimationFlowFactory& spendItemAnimationFlowFactory;
};

// Offers another copy until the player has bought one or closes the view.
class NotEnoughCustomizationItemFlow final
    : public IFlow,
      public std::enable_shared_from_this<NotEnoughCustomizationItemFlow> {
public:
    NotEnoughCustomizationItemFlow(const NotEnoughItemServices& services,
                                   SharedCustomizable customizable, SharedVariation variation,
                                   const EnumeratorResult<ConfirmCustomizationItemResult>& result)
        : services_(services),
          customizable_(std::move(customizable)),
          variation_(std::move(variation)),
          result_(result) {}
    Routine Run() override;

private:
    Routine OfferPurchase(PurchaseAnswer* answer, Ref<NotEnoughCustomizationItemView> view,
                          const CustomizationItem* item, int price);
    Routine ShowSpending(Ref<NotEnoughCustomizationItemView> view, int price) const;

    const NotEnoughItemServices services_;
    const SharedCustomizable customizable_;
    const SharedVariation variation_;
    const EnumeratorResult<ConfirmCustomizationItemResult> result_;
};

class NotEnoughCustomizationItemFlowFactory final : public INotEnoughCustomizationItemFlowFactory {
public:
    explicit NotEnoughCustomizationItemFlowFactory(const NotEnoughItemServices& services)
        : services_(services) {}
    std::shared_ptr<IFlow> Create(SharedCustomizable customizable, SharedVariation variation,
                                  EnumeratorResult<ConfirmCustomizationItemResult> result) override;

private:
    const NotEnoughItemServices services_;
};
