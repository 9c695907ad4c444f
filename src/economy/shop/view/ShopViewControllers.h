// Each controller shows one view of the shop. If it has a Run(), the view is closed however that
// ends.
#pragma once
#include "ShopView.h"
#include "boot/configuration/IConfigGetter.h"

struct IGivableItems;
struct IProducts;
struct IViewPresentation;
struct ViewItemCollection;
struct ShopErrorView;
class ShopRewardView;

struct ShopViewServices {
    IViewPresentation& viewPresentation;
    IPurchasePriceFormatter& purchasePriceFormatter;
    IConfigGetter<ShopConfig>& config;
    const IGivableItems& givable;
    const IProducts& products;
};

struct IShopViewController {
    virtual ~IShopViewController() = default;
    Event<const std::shared_ptr<const Purchase>&> BuyPressed;
    virtual Routine Run() = 0;  // ends when the shop has closed
    virtual void Close() = 0;   // at once, without animation
};

class ShopViewController : public IShopViewController {
public:
    ShopViewController(const ShopViewServices& services, ISceneObjectAnimationPlayer& player)
        : services_(services), player_(player) {}
    Routine Run() override;
    void Close() override;

private:
    // Leaves out packs that can't be shown or given, and those that the store doesn't have.
    template <class Pack> std::vector<Pack> FilterForSale(const std::vector<Pack>& packs,
                                                          const ViewItemCollection& styles) const;
    std::vector<Connection> ConnectEvents();

    const ShopViewServices services_;
    ISceneObjectAnimationPlayer& player_;
    ShopPacks packs_;  // as they were when the shop opened
    Ref<ShopView> view_;
    bool dismissed_ = false;
};

class ShopSpinnerViewController {
public:
    explicit ShopSpinnerViewController(IViewPresentation& viewPresentation)
        : viewPresentation_(viewPresentation) {}
    Routine Run();
    void CloseView() { closing_ = true; }

private:
    IViewPresentation& viewPresentation_;
    bool closing_ = false;
};

struct ShopErrorViewController {
    static Routine Run(IViewPresentation& viewPresentation);
};

// For sellers that show no reward flow: set the view up before the purchase, close it after.
class ShopRewardViewController {
public:
    explicit ShopRewardViewController(IViewPresentation& viewPresentation)
        : viewPresentation_(viewPresentation) {}
    void SetupView(const Purchase& purchase);
    Routine CloseView();

private:
    IViewPresentation& viewPresentation_;
    Ref<ShopRewardView> view_;
};
