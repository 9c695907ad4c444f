// Shows the row of boxes until the player closes it or has taken the last box. Sells exactly the
// box on the screen, even if the calendar changes the row in the meantime.
#pragma once
#include "cloud/themes/FeatureAssetModel.h"
#include "economy/shop/IShop.h"
#include "foundation/flows/flow.h"
#include "liveops/endlessoffer/EndlessOffer.h"
#include "liveops/endlessoffer/EndlessOfferPurchaser.h"
#include "liveops/themes/ThemedFeatureAssets.h"

class EndlessOfferMainView;
struct EndlessOfferWidgetData;
struct IRewardFlowFactory;
struct IViewPresentation;
struct IVisualRewardFactory;

struct EndlessOfferFeatureButton;

struct EndlessOfferAssetModel : FeatureAssetModel {
    using FeatureAssetModel::FeatureAssetModel;
    EndlessOfferFeatureButton& CreateEndlessOfferFeatureButton(Node& parent) const;
    EndlessOfferMainView& CreateEndlessOfferMainView() const;
};
using EndlessOfferAssets = IThemedFeatureAssets<EndlessOfferAssetModel>;

struct EndlessOfferFlowServices {
    EndlessOffer& endlessOffer;
    EndlessOfferPurchaser& purchaser;
    const IProducts& products;
    IVisualRewardFactory& visualRewards;
    IRewardFlowFactory& rewardFlows;
};

class EndlessOfferFlow : public IFlow, public std::enable_shared_from_this<EndlessOfferFlow> {
public:
    EndlessOfferFlow(const EndlessOfferFlowServices& services, EndlessOfferAssets& assets,
                     IViewPresentation& viewPresentation)
        : services_(services), assets_(assets), viewPresentation_(viewPresentation) {}
    Routine Run() override;

    // Presses the first box. Returns false if it can't be taken now.
    bool PressFirstBox() const;

private:
    EndlessOfferBox BoxAt(int place) const;
    EndlessOfferWidgetData DataOf(const EndlessOfferBox& box) const;
    std::vector<EndlessOfferWidgetData> GetViewData() const;
    std::string GetPriceText(const EndlessOfferWidgetTierData& tier) const;
    bool IsRunActive() const;  // true until the run on the screen ends
    bool IsOutdated() const;   // true if a late payment or another device has taken boxes

    Routine RunUntilClosed();
    void Claim();
    void ShowPurchaseResult();
    void ReplaceIfOutdated();

    const EndlessOfferFlowServices services_;
    EndlessOfferAssets& assets_;
    IViewPresentation& viewPresentation_;
    Ref<EndlessOfferMainView> view_;
    // Read when the view opens. After that, only progress_ changes.
    std::string featureId_;
    std::shared_ptr<const EndlessOfferMetaData> metaData_;
    int progress_ = 0;

    bool isClosing_ = false, isBuying_ = false;
    std::shared_ptr<IFlow> rewardFlow_;  // shows the goods after the purchase
    EnumeratorResult<EndlessOfferPurchaseState> purchaseResult_;
};
