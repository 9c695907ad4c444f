// Opens the view for choosing a name and a face. Shown to players with a profile; if
// forTheFirstTime is set, to those without.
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
    virtual bool CanShowButton() const = 0;  // the player has a profile
    virtual void HandleButtonClick() = 0;
};

// Needs a button below it that calls "HandleClick".
class EditProfileButton : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnUpdate() override;
    void Inject(IEditProfileButtonController& controller);

private:
    Ref<Node> visualPivot_;
    bool onlyForFirstProfile_ = false;
    IEditProfileButtonController* editProfileButtonController_ = nullptr;  // null until created
};

// Shared by all buttons, so they can't open two views at once.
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
