// Asks for the player's email address every few levels, and when the button in the settings is
// pressed.
#pragma once
#include "EmailSubscription.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/fibers/fiber.h"
#include "foundation/flows/flow.h"
#include "liveops/outreach/presents/PaidPresents.h"
#include "liveops/placements/IPlacementRunnable.h"
#include "liveops/placements/QuestionTurn.h"
#include "ui/views/stack/GenericView.h"

class GameItemRewardInstantiator;
class GenericInputField;
struct IInternetConnectionStatus;
struct IViewStack;

class EmailSubscriptionView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    bool AwaitsAnswer() const override { return !isSending_; }

    void ShowLoadingSpinner(bool shown);
    void SetDontAskAgain(bool ticked) const;
    void ShowDontAskAgain(bool shown) const;
    void ShowReward(const GameItemsPackage& reward) const;

    Event<> DontAskAgainClicked, CloseClicked;
    Event<const std::string&> ConfirmClicked;  // with the text of the field

private:
    Ref<Node> dontAskAgainPivot_, dontAskAgainTick_, spinner_;
    Ref<GenericInputField> inputField_;
    Ref<GameItemRewardInstantiator> reward_;
    bool isSending_ = false;
};

// A short message after the player has entered an address.
struct EmailPopup : GenericView {
    void Actions(ActionList& a) override {
        a("CloseClicked", [this] { Closed.Raise(); });
    }
    Event<> Closed;
};

struct EmailSubscriptionFlowParams {
    IEmailSubscriptionModel& Model;
    bool UserInvokedFlow = false;  // with the button in the settings
};

class EmailSubscriptionFlow : public IFlow {
public:
    EmailSubscriptionFlow(IViewStack& viewStack, const PaidPresents& presents,
                          EmailSubscriptionFlowParams params)
        : viewStack_(viewStack), presents_(presents), params_(params) {}
    Routine Run() override;

private:
    struct Answers {
        bool isDone = false, dontAskAgain = false, hasSubscribed = false;
        std::optional<std::string> address;
        PaidPresents::Paid reward;
    };
    Routine RunUntilClosed(Ref<EmailSubscriptionView> view, EnumeratorResult<Answers> answers);
    Routine Confirm(Ref<EmailSubscriptionView> view, EnumeratorResult<Answers> answers);
    Routine ShowPopup(const char* path);

    IViewStack& viewStack_;
    const PaidPresents& presents_;
    const EmailSubscriptionFlowParams params_;
};

class EmailSubscriptionPlacement : public IPlacementRunnableNoBreak {
public:
    struct Services {
        IConfigGetter<EmailSubscriptionConfig>& config;
        const IInternetConnectionStatus& internet;
        const IMainProgressionModel& progression;
        IViewStack& viewStack;
        const PaidPresents& presents;
        QuestionTurn& questions;
    };
    EmailSubscriptionPlacement(const Services& services, IEmailSubscriptionModel& model)
        : services_(services), model_(model) {}
    std::string ID() const override { return "EmailSubscription"; }
    Routine Run(IPlacementViewMediator&) override;

private:
    bool ShouldShowFlow() const;

    const Services services_;
    IEmailSubscriptionModel& model_;
};

class EmailSubscriptionButton : public ComponentLifecycleBroadcaster {
public:
    void Actions(ActionList& a) override {
        a("ButtonClicked", [this] { Clicked.Raise(); });
    }
    Event<> Clicked;
};

class EmailSubscriptionButtonHandler : ComponentLifecycleHandler<EmailSubscriptionButton> {
public:
    EmailSubscriptionButtonHandler(IConfigGetter<EmailSubscriptionConfig>& config,
                                   IViewStack& viewStack, const PaidPresents& presents,
                                   IEmailSubscriptionModel& model)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          config_(config),
          viewStack_(viewStack),
          presents_(presents),
          model_(model) {}

private:
    void InitializeComponent(EmailSubscriptionButton& button) override;
    void TeardownComponent(EmailSubscriptionButton& button) override { clicked_.erase(&button); }
    void ButtonClicked();

    IConfigGetter<EmailSubscriptionConfig>& config_;
    IViewStack& viewStack_;
    const PaidPresents& presents_;
    IEmailSubscriptionModel& model_;
    std::map<const EmailSubscriptionButton*, Connection> clicked_;
    Fiber fiber_;
};

class EmailSubscriptionSystem {
public:
    EmailSubscriptionSystem(IUserSettings& userSettings, IPlacementRunnableRegistry& placements,
                            IRequestFactory& requests,
                            IConfigGetter<EmailSubscriptionConfig>& config,
                            const IConstantsProvider& constants,
                            const IMainProgressionModel& progression,
                            const IEndOfStoryContentReader& endOfStory,
                            const IInternetConnectionStatus& internet, IViewStack& viewStack,
                            const PaidPresents& presents, QuestionTurn& questions);

    EmailSubscriptionModel model;

private:
    EmailSubscriptionButtonHandler button_;
    EmailSubscriptionPlacement placement_;
};
