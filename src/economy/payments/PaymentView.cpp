#include "PaymentView.h"

#include "economy/store/PaymentSteps.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

void PaymentView::Members(MemberList& m) {
    m("text", text_);
    m("price", price_);
}

// Keeps the first answer, because the view takes a moment to close.
void PaymentView::Actions(ActionList& a) {
    const auto add = [&](const char* name, PaymentAnswer given) {
        a(name, [this, given] {
            if (answer == PaymentAnswer::None) answer = given;
        });
    };
    add("Pay", PaymentAnswer::Pay);
    add("Later", PaymentAnswer::Later);
    add("Decline", PaymentAnswer::Decline);
    add("Cancel", PaymentAnswer::Cancel);
}

void PaymentView::Show(std::string text, const std::string& price) {
    text_->Set(std::move(text));
    if (price_) price_->Set(price);
}

Routine PaymentWindow::ShowPayment(ProductStoreInfo product,
                                   EnumeratorResult<PaymentAnswer> answer) {
    const Ref<PaymentView> view = CreateView<PaymentView>("Store/PaymentView");
    view_ = view;
    co_yield CloseAtExit(viewPresentation_, view);
    view->Show(L::Get(product.Title), product.FormattedPrice);
    viewPresentation_.ShowView(*view);
    co_yield viewPresentation_.WaitForAnimatingViews();
    ReachPaymentStep(PaymentStep::asked);
    co_yield WaitUntilAnswered(view, [view] { return view->answer != PaymentAnswer::None; });
    answer.value = view ? view->answer : PaymentAnswer::Cancel;
}

Routine PaymentWindow::ShowMessage(std::string words) {
    const Ref<PaymentView> view = CreateView<PaymentView>("Store/PaymentNotice");
    view_ = view;
    view->Show(std::move(words), "");
    co_yield ShowUntil(viewPresentation_, view,
                       [view] { return view->answer != PaymentAnswer::None; });
}
