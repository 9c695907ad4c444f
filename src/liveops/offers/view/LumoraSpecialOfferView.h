// The game's own screen of an offer.
#pragma once
#include "ISpecialOfferView.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "ui/views/stack/GenericView.h"

// The IView side comes from GenericView, the offer side from ISpecialOfferView, which isn't an
// IView itself. That is why callers go through AsView, which returns this same object.
class LumoraSpecialOfferView : public GenericView, public ISpecialOfferView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    // Once the selling code has set isBusy, the view no longer counts as waiting for the player.
    bool AwaitsAnswer() const override { return !isBusy; }

    IView& AsView() override { return *this; }
    // The setters can be const because they change the nodes that the fields refer to, not the
    // fields.
    void SetTitle(std::string title) const override { title_->Set(std::move(title)); }
    void SetTexture(std::shared_ptr<const Texture> texture) const override;
    void SetTimeLeft(std::string time) const override { timeLeft_->Set(std::move(time)); }
    void SetRewardContent(const std::vector<GameItemAmount>& rewards) const override;
    void SetVisibilityOnDismissButton(bool visible) const override {
        dismissButton_->SetActive(visible);
    }

    void SetupNewPrice(const LabelConfigDTO& label) const override;
    void SetupOldPrice(const LabelConfigDTO& label) const override;
    void SetupReductionLabels(const LabelConfigDTO& label1,
                              const LabelConfigDTO& label2) const override;
    void SetupBuyNow(const LabelConfigDTO& label) const override;
    void SetupTimer(const LabelConfigDTO& label) const override;

    Node& PriceNewCoinsPivot() const override { return *priceNewCoinsPivot_; }
    // Destroys the widget instead of hiding it. SetupNewPrice uses the widget, so it has to be
    // called before this, not afterwards.
    void RemoveCurrencyWidget() const override { currencyWidget_->Destroy(); }

private:
    Ref<Text> title_, buyNow_, priceReductionLabel1_, priceReductionLabel2_, timeLeft_;
    Ref<TextureImage> texture_;
    Ref<Node> priceNewIapPivot_, priceNewCoinsPivot_, priceOldIapPivot_, priceOldCoinsPivot_;
    Ref<Node> dismissButton_, rewardLayoutPivot_, currencyWidget_;
};
