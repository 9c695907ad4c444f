// Opens the view in which the player chooses name and face. It is seen by who has a profile, or,
// for the first time, by who has none.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "cloud/profiles/IErrorMessageProvider.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"

struct IInternetConnectionStatus;
struct IProfileAccess;
struct IProfileViews;
struct ISharedViewControllersFactory;

struct IEditProfileButtonController {
    virtual ~IEditProfileButtonController() = default;
    virtual bool CanShowButton() const = 0;  // there is something to edit
    virtual void HandleButtonClick() = 0;
};

// A button below calls "HandleClick".
class EditProfileButton : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnUpdate() override;
    void Inject(IEditProfileButtonController& controller);

private:
    Ref<Node> visualPivot_;
    bool isForTheFirstTime_ = false;
    IEditProfileButtonController* editProfileButtonController_ = nullptr;  // since it was created
};

// One for all buttons: they open one view at most.
class EditProfileButtonController final : public IEditProfileButtonController,
                                          ComponentLifecycleHandler<EditProfileButton> {
public:
    EditProfileButtonController(const IProfileAccess& profileAccess, IProfileViews& profileViews,
                                const IInternetConnectionStatus& internetConnectionStatus,
                                ISharedViewControllersFactory& sharedViewControllersFactory,
                                const IErrorMessageProvider& errorMessageProvider)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          profileAccess_(profileAccess),
          profileViews_(profileViews),
          internetConnectionStatus_(internetConnectionStatus),
          sharedViewControllersFactory_(sharedViewControllersFactory),
          errorMessageProvider_(errorMessageProvider) {}

    bool CanShowButton() const override;
    void HandleButtonClick() override;

private:
    void InitializeComponent(EditProfileButton& button) override { button.Inject(*this); }

    const IProfileAccess& profileAccess_;
    IProfileViews& profileViews_;
    const IInternetConnectionStatus& internetConnectionStatus_;
    ISharedViewControllersFactory& sharedViewControllersFactory_;
    const IErrorMessageProvider& errorMessageProvider_;
    Fiber editFiber_, errorMessageFiber_;
};
