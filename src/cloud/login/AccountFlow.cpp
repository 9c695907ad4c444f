#include "AccountFlow.h"

#include "foundation/flows/run_flow.h"
#include "ui/languages/L.h"
#include "ui/views/stack/ShowUntil.h"

// ---------------------------------------------------------------- views
void AccountView::Actions(ActionList& a) {
    a("InvokeClose", [this] { CloseClicked.Raise(); });
    a("InvokeDeleteAccount", [this] { DeleteAccountClicked.Raise(); });
}

void ConfirmDeleteAccountView::Actions(ActionList& a) {
    a("InvokeClose", [this] { CloseClicked.Raise(); });
    a("InvokeDelete", [this] { DeleteClicked.Raise(); });
}

void DeleteAccountResultView::Actions(ActionList& a) {
    a("InvokeClose", [this] { CloseClicked.Raise(); });
}

std::string DeleteAccountResultView::SuccessText() { return L::Get("Account has been deleted."); }

void DeleteAccountResultView::Initialize(const DeleteUserResponse& response) const {
    descriptionLabel_->Set(
        response.deleteUserSucceeded ? SuccessText()
        : response.logoutSucceeded
            ? L::Get("Nobody's answering just now. You're signed out, and your account will be "
                     "deleted as soon as the service can be reached.")
            : L::Get("Failed to delete account. Please try again later or contact user support."));
}

// ---------------------------------------------------------------- the account
// Ignores clicks while the view is appearing, but not a logout.
Routine AccountFlow::Run() {
    const Ref<AccountView> view = CreateView<AccountView>("Account/AccountView");
    const auto isLoggedOut = std::make_shared<bool>(false);
    const auto leave = [isLoggedOut] { *isLoggedOut = true; };
    const Connection loggedOut = account_.LoggedOut.Connect(leave),
                     userChanged = account_.UserChanged.Connect([leave](const CloudUser* user) {
                         if (!user) leave();
                     });
    co_yield ShowDuring(viewStack_, view, WaitUntilAccountViewCloses(view, isLoggedOut));
}

Routine AccountFlow::WaitUntilAccountViewCloses(Ref<AccountView> view,
                                                std::shared_ptr<const bool> isLoggedOut) {
    while (view && !*isLoggedOut) {
        const ViewAnswer<bool> closes{{view->CloseClicked, true}},
            deletes{{view->DeleteAccountClicked, true}};
        while (view && !*isLoggedOut && !closes() && !deletes()) co_yield NextStep;
        if (!view || *isLoggedOut || closes()) co_return;  // closing wins over deleting
        const EnumeratorResult<bool> didDelete;
        co_yield RunFlow(std::make_shared<DeleteAccountFlow>(viewStack_, account_, didDelete));
    }
}

// ---------------------------------------------------------------- deleting it
Routine DeleteAccountFlow::Run() {
    const Ref<ConfirmDeleteAccountView> view =
        CreateView<ConfirmDeleteAccountView>("Account/ConfirmDeleteAccountView");
    co_yield ShowDuring(viewStack_, view, WaitForDecisionIn(view));
}

// If neither the logout nor the deletion has worked, the player can try again.
Routine DeleteAccountFlow::WaitForDecisionIn(Ref<ConfirmDeleteAccountView> view) {
    while (view && !didDelete_) {
        const ViewAnswer<bool> deletes{{view->CloseClicked, false}, {view->DeleteClicked, true}};
        co_yield WaitUntilAnswered(view, deletes);
        if (!deletes.ValueOr(false)) co_return;
        co_yield Delete();
    }
}

Routine DeleteAccountFlow::Delete() {
    const EnumeratorResult<DeleteUserResponse> response;
    co_yield account_.DeleteUser(response);
    didDelete_.value = response.value.deleteUserSucceeded || response.value.logoutSucceeded;
    const Ref<DeleteAccountResultView> view =
        CreateView<DeleteAccountResultView>("Account/DeleteAccountResultView");
    view->Initialize(response);
    co_yield ShowUntil(viewStack_, view, view->CloseClicked);
}

void AccountButtonController::InitializeComponent(IAccountButton& button) {
    clicked_[&button] = button.Clicked.Connect(
        [this] { flowStack_.Push(std::make_shared<AccountFlow>(viewStack_, account_)); });
}
