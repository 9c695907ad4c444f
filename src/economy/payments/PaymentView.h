// The store's own window. It belongs to the store, not to the game, so it has its own look.
#pragma once
#include "IPaymentWindow.h"
#include "engine/canvas/text.h"
#include "ui/views/stack/GenericView.h"

struct IViewPresentation;

class PaymentView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Show(std::string text, const std::string& price);
    PaymentAnswer answer = PaymentAnswer::None;

private:
    Ref<Text> text_, price_;  // price_ is null in plain messages
};

class PaymentWindow : public IPaymentWindow {
public:
    explicit PaymentWindow(IViewPresentation& viewPresentation)
        : viewPresentation_(viewPresentation) {}
    Routine ShowPayment(ProductStoreInfo product, EnumeratorResult<PaymentAnswer> answer) override;
    Routine ShowMessage(std::string words) override;
    bool IsWaiting() const override { return view_ && view_->answer == PaymentAnswer::None; }

private:
    IViewPresentation& viewPresentation_;
    Ref<PaymentView> view_;
};
