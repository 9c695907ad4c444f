// Offers one thing for coins. Each kind of thing has a view built on this one.
#pragma once
#include "IConfirmItemFlowFactory.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "ui/views/stack/GenericView.h"

#include <optional>

class Text;

class PurchaseView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    bool AwaitsAnswer() const override { return !isAnswered; }

    Event<> CloseClicked, CancelClicked, BuyClicked;
    Ref<Text> priceLabel;
    Ref<Node> priceIcon;  // coins fly there
    bool isAnswered = false;
};

// What the player answers while this lives. Of several answers in one frame the most careful one
// counts; "Confirmed" is his wish to buy.
class PurchaseAnswer {
public:
    using Result = ConfirmCustomizationItemResult;
    explicit PurchaseAnswer(PurchaseView& view);
    PurchaseAnswer(const PurchaseAnswer&) = delete;

    // Ends with an answer. Who closes the view in another way has closed it.
    Routine Wait(EnumeratorResult<Result> result);
    void Forget() { given_.reset(); }  // a second touch while the first one was answered

private:
    std::function<void()> Give(Result result);

    const Ref<PurchaseView> view_;
    std::optional<Result> given_;
    const Connection closes_, cancels_, buys_;
};
