#include "PaymentView.h"

#include "economy/store/PaymentSteps.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

void PaymentView::Members(MemberList& m) {
    m("title", title_);
    m("price", price_);
}

// The first answer counts: the view takes a moment to go.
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

void PaymentView::Show(const ProductStoreInfo& product) {
    title_->Set(L::Get(product.Title));
    price_->Set(product.FormattedPrice);
}

Routine PaymentWindow::Ask(ProductStoreInfo product, EnumeratorResult<PaymentAnswer> answer) {
    const Ref<PaymentView> view = CreateView<PaymentView>("Store/PaymentView");
    view_ = view;
    co_yield CloseAtExit(viewPresentation_, view);
    view->Show(product);
    viewPresentation_.ShowView(*view);
    co_yield viewPresentation_.WaitForAnimatingViews();
    ReachPaymentStep(PaymentStep::asked);
    co_yield UntilAnswered(view, [view] { return view->answer != PaymentAnswer::None; });
    answer.value = view ? view->answer : PaymentAnswer::Cancel;
}
