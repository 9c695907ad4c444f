// The screens of offers in the older toolkit. "SpecialOffers.Views toolkit" turns them on.
#pragma once
#include "ISpecialOfferView.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/template_path.h"
#include "ui/toolkit/elements/Layouts.h"
#include "ui/toolkit/labels/UILabel.h"
#include "ui/toolkit/views/UIView.h"
#include "ui/toolkit/widgets/TextureQuads.h"
#include "ui/views/stack/IAwaitsAnswer.h"

struct IGameItemVisualsFactory;

// Shows the rewards of a SpecialOfferRewardView. Add it to the same node.
struct ISpecialOfferRewardViewExtention {
    virtual ~ISpecialOfferRewardViewExtention() = default;
    virtual void Initialize(const std::vector<GameItemAmount>& rewards) = 0;
};

// Leaves the display to an extension, so the view itself doesn't know how rewards are laid out.
// Without an extension Initialize does nothing.
class SpecialOfferRewardView : public ExtensibleView<ISpecialOfferRewardViewExtention> {
public:
    static constexpr auto path = "SpecialOffers/SpecialOfferRewardView";
    void Initialize(const std::vector<GameItemAmount>& rewards) const {
        if (auto* const extension = Extension()) extension->Initialize(rewards);
    }
};

// Shows coins as one number, and everything else as icons in a grid.
class ToolkitRewardLayout : public ComponentLifecycleBroadcaster,
                            public ISpecialOfferRewardViewExtention {
public:
    void Members(MemberList& m) override;
    void Initialize(const std::vector<GameItemAmount>& rewards) override;

    // May be null. Icons then stay as they are in the template, but the amounts are still written.
    IGameItemVisualsFactory* visuals = nullptr;  // set when the component is created

private:
    void AddItem(const GameItemAmount& reward) const;

    Ref<UIGridLayout> grid_;
    Ref<UILabel> coins_;
    TemplatePath rewardItem_;
};

// Hands the visuals factory to each layout when it's created, since a component that comes from a
// template can't get it through a constructor. The Creation timing matters, because Initialize
// already needs the factory for its icons.
class ToolkitRewardLayoutHandler : ComponentLifecycleHandler<ToolkitRewardLayout> {
public:
    explicit ToolkitRewardLayoutHandler(IGameItemVisualsFactory& visuals)
        : ComponentLifecycleHandler(InitializationTiming::Creation), visuals_(visuals) {}

private:
    // The layout keeps a bare pointer, so the factory has to outlive it.
    void InitializeComponent(ToolkitRewardLayout& layout) override { layout.visuals = &visuals_; }
    IGameItemVisualsFactory& visuals_;
};

// One screen seen from three sides: UIView for the toolkit, ISpecialOfferView for the flow that
// sells, and IAwaitsAnswer for the question whether the player still has to decide.
class SpecialOfferView : public UIView, public ISpecialOfferView, public IAwaitsAnswer {
public:
    static constexpr auto path = "SpecialOffers/ToolkitOfferView";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    // The flow sets isBusy once a purchase has succeeded. From then on there is nothing left to
    // answer, even though the view is still open.
    bool AwaitsAnswer() const override { return !isBusy; }

    IView& AsView() override { return *this; }
    void SetTitle(std::string title) const override { title_->SetText(std::move(title)); }
    void SetTexture(std::shared_ptr<const Texture> texture) const override {
        texture_->SetTexture(std::move(texture));
    }
    // Called again on every step of the sale, unlike SetupTimer, which sets the style once.
    void SetTimeLeft(std::string time) const override { timeLeft_->SetText(std::move(time)); }
    // Goes straight to the layout in this view, without the extension that SpecialOfferRewardView
    // uses.
    void SetRewardContent(const std::vector<GameItemAmount>& rewards) const override {
        rewardLayout_->Initialize(rewards);
    }
    void SetVisibilityOnDismissButton(bool visible) const override {
        dismissButton_->SetActive(visible);
    }

    void SetupNewPrice(const LabelConfigDTO& label) const override;
    void SetupOldPrice(const LabelConfigDTO& label) const override;
    void SetupReductionLabels(const LabelConfigDTO& label1,
                              const LabelConfigDTO& label2) const override;
    void SetupBuyNow(const LabelConfigDTO& label) const override;
    void SetupTimer(const LabelConfigDTO& label) const override;
    void SetupPurchaseCount(const LabelConfigDTO& label) const override;
    // Sets the number even if the counter is hidden. SetupPurchaseCount decides whether it shows.
    void SetPurchasesLeft(int purchasesLeft) const override {
        purchasesLeftCounter_->SetText(std::to_string(purchasesLeft));
    }
    // The target of the coin animation, so the pivot has to exist in the template.
    Node& PriceNewCoinsPivot() const override { return *priceNewCoinsPivot_; }

    // Static and public, because the function that writes labels in the .cpp file isn't a member.
    static void ApplyStyle(UILabel& label, const LabelConfig& config);

private:
    // Except for buyNow_, these are used without a check, so the template has to supply them.
    Ref<UILabel> title_, buyNow_, priceReductionLabel1_, priceReductionLabel2_, timeLeft_;
    Ref<UILabel> purchasesLeftCounter_, purchasesLeftLabel_;
    Ref<UITextureQuad> texture_;
    // Each price has two pivots, so one template serves offers for money and for coins.
    Ref<Node> priceNewIapPivot_, priceNewCoinsPivot_, priceOldIapPivot_, priceOldCoinsPivot_;
    Ref<Node> dismissButton_, purchaseCounterPivot_;
    Ref<ToolkitRewardLayout> rewardLayout_;
};
