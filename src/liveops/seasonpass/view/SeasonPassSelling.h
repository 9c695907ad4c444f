// The screens that sell the pass. A purchase goes on even if they're closed.
#pragma once
#include "SeasonPassFlows.h"
#include "SeasonPassViews.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "liveops/seasonpass/ISeasonPassFeature.h"
#include "liveops/seasonpass/ISeasonPassPurchaser.h"

#include <map>

class Text;
struct ILivesManager;
struct IProducts;

class SeasonPassBuyButton : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("InvokePressed", [this] { Pressed.Raise(cachedData_.Purchase); });
    }
    void UpdateVisuals(const SeasonPassPurchasablePass& pass);
    Event<const std::shared_ptr<const Purchase>&> Pressed;

private:
    Ref<Text> priceText_, extrasText_;
    Ref<Node> extras_;
    std::string extrasSource_;  // "{0} stages ahead"
    SeasonPassPurchasablePass cachedData_;
};

class SeasonPassPurchaseView : public SeasonPassDismissableView {
public:
    void Members(MemberList& m) override;
    void UpdateVisuals(const std::vector<SeasonPassPurchasablePass>& passes);
    Event<const std::shared_ptr<const Purchase>&> BuyPressed;

private:
    Ref<Node> offersPivot_, nothingForSale_;
    TemplatePath buySeasonPassButtonPrefab_;
    std::vector<Connection> pressed_;
};

class SeasonPassPurchasedView : public SeasonPassDismissableView {
public:
    void Members(MemberList& m) override;
    void UpdateVisuals(int maxLivesAmount) const;

private:
    Ref<Text> heartCounter_, textDescription_;
    std::string heartSource_ = "{0}", descriptionSource_;
};

// Opens the offers, or shows that the pass has been bought.
class SeasonPassShowPurchasesButton : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void UpdateVisuals(bool canBuySeasonPass);
    Event<> ButtonPressed;

private:
    Ref<Node> canBuyPivot_, alreadyBoughtPivot_;
    bool canBuySeasonPass_ = false;
};

struct SeasonPassSellingServices {
    const SeasonPassViewServices& views;
    const ILivesManager& lives;
    const IProducts& products;
};

class SeasonPassShowPurchasesButtonController
    : ComponentLifecycleHandler<SeasonPassShowPurchasesButton>,
      public ISeasonPassFeatureInitializer {
public:
    explicit SeasonPassShowPurchasesButtonController(const SeasonPassSellingServices& services);
    void Initialize() override;
    void Teardown() override { purchased_ = {}; }
    bool IsShown() const { return !showViewFiber_.IsTerminated(); }  // includes the thank-you view

private:
    void InitializeComponent(SeasonPassShowPurchasesButton& button) override;
    void TeardownComponent(SeasonPassShowPurchasesButton& button) override {
        instantiatedButtons_.erase(&button);
    }
    void UpdateAll() const;
    void Update(SeasonPassShowPurchasesButton& button) const;

    Routine ShowOffers() const;
    Routine ShowPurchased() const;
    bool IsSeasonOn() const;
    bool IsAnythingLocked() const;

    const SeasonPassSellingServices services_;
    std::map<SeasonPassShowPurchasesButton*, Connection> instantiatedButtons_;
    Connection purchased_;
    const Connection merged_;
    Fiber showViewFiber_;
};
