// The views of the player's account, where it can be deleted.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "cloud/accounts/IAccount.h"
#include "engine/canvas/text.h"
#include "foundation/events/event.h"
#include "foundation/flows/flow.h"
#include "ui/views/stack/GenericView.h"

#include <map>

struct IViewStack;

class AccountView : public GenericView {
public:
    void Actions(ActionList& a) override;
    Event<> CloseClicked, DeleteAccountClicked;
};

class ConfirmDeleteAccountView : public GenericView {
public:
    void Actions(ActionList& a) override;
    Event<> CloseClicked, DeleteClicked;
};

class DeleteAccountResultView : public GenericView {
public:
    void Members(MemberList& m) override { m("descriptionLabel", descriptionLabel_); }
    void Actions(ActionList& a) override;
    void Initialize(const DeleteUserResponse& response) const;
    const std::string& Description() const { return descriptionLabel_->Get(); }
    static std::string SuccessText();  // the description if the account was deleted
    Event<> CloseClicked;

private:
    Ref<Text> descriptionLabel_;
};

// Closes its view when the player is logged out.
class AccountFlow final : public IFlow {
public:
    AccountFlow(IViewStack& viewStack, IAccount& account)
        : viewStack_(viewStack), account_(account) {}
    Routine Run() override;

private:
    Routine WaitUntilAccountViewCloses(Ref<AccountView> view,
                                       std::shared_ptr<const bool> isLoggedOut);

    IViewStack& viewStack_;
    IAccount& account_;
};

class DeleteAccountFlow final : public IFlow {
public:
    DeleteAccountFlow(IViewStack& viewStack, IAccount& account, EnumeratorResult<bool> didDelete)
        : viewStack_(viewStack), account_(account), didDelete_(didDelete) {}
    Routine Run() override;

private:
    Routine WaitForDecisionIn(Ref<ConfirmDeleteAccountView> view);
    Routine Delete();

    IViewStack& viewStack_;
    IAccount& account_;
    const EnumeratorResult<bool> didDelete_;  // true even if the player was only logged out
};

struct IAccountButton {
    virtual ~IAccountButton() = default;
    Event<> Clicked;
};

// Needs a LifecycleBroadcaster on the same node, and a button that calls "InvokeClicked".
class AccountButton : public Component, public IAccountButton {
public:
    void Actions(ActionList& a) override {
        a("InvokeClicked", [this] { Clicked.Raise(); });
    }
};

class AccountButtonController final : ComponentLifecycleHandler<IAccountButton> {
public:
    AccountButtonController(IFlowStack& flowStack, IViewStack& viewStack, IAccount& account)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          flowStack_(flowStack),
          viewStack_(viewStack),
          account_(account) {}

private:
    void InitializeComponent(IAccountButton& button) override;
    void TeardownComponent(IAccountButton& button) override { clicked_.erase(&button); }

    IFlowStack& flowStack_;
    IViewStack& viewStack_;
    IAccount& account_;
    std::map<const IAccountButton*, Connection> clicked_;
};
