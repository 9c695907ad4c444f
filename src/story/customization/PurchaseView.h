// Offers one thing for coins. Each kind of thing has a view that derives from this one.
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

// Listens to the view's buttons as long as it exists. If several are pressed in one frame, the most
// careful answer wins. "Confirmed" only means that the player wants to buy.
class PurchaseAnswer {
public:
    using Result = ConfirmCustomizationItemResult;
    explicit PurchaseAnswer(PurchaseView& view);
    PurchaseAnswer(const PurchaseAnswer&) = delete;

    // Ends with an answer. If the view is closed in another way, the answer is "Closed".
    Routine Wait(EnumeratorResult<Result> result);
    void Clear() { answer_.reset(); }  // drops touches made while the last answer was handled

private:
    std::function<void()> Give(Result result);

    const Ref<PurchaseView> view_;
    std::optional<Result> answer_;
    const Connection closeClicked_, cancelClicked_, buyClicked_;
};
