#include "EmailSubscriptionFlow.h"

#include "foundation/flows/run_flow.h"
#include "level/next/IMainProgressionModel.h"
#include "mainflow/forms/GenericInputField.h"
#include "persistence/device/IInternetConnectionStatus.h"
#include "ui/languages/L.h"
#include "ui/views/stack/ShowUntil.h"
#include "ui/views/widgets/GameItemRewardInstantiator.h"

// ---------------------------------------------------------------- the view
void EmailSubscriptionView::Members(MemberList& m) {
    m("dontAskAgainPivot", dontAskAgainPivot_);
    m("dontAskAgainTick", dontAskAgainTick_);
    m("spinner", spinner_);
    m("inputField", inputField_);
    m("reward", reward_, "The reward for a first subscription that the game has suggested");
}

void EmailSubscriptionView::Actions(ActionList& a) {
    a("InputTapped", [this] { inputField_->OnSelected(); });
    a("InvokeDontShowAgain", [this] { DontAskAgainClicked.Raise(); });
    a("InvokeCloseClicked", [this] { CloseClicked.Raise(); });
    a("InvokeConfirmClicked", [this] { ConfirmClicked.Raise(inputField_->Text()); });
}

void EmailSubscriptionView::ShowLoadingSpinner(bool shown) {
    isSending_ = shown;
    spinner_->SetActive(shown);
}
void EmailSubscriptionView::SetDontAskAgain(bool ticked) const {
    dontAskAgainTick_->SetActive(ticked);
}
void EmailSubscriptionView::ShowDontAskAgain(bool shown) const {
    dontAskAgainPivot_->SetActive(shown);
}
void EmailSubscriptionView::ShowReward(const GameItemsPackage& reward) const {
    reward_->InstantiateRewards(reward);
}

// ---------------------------------------------------------------- the flow
Routine EmailSubscriptionFlow::Run() {
    const EnumeratorResult<Answers> answers;
    answers.value.dontAskAgain = params_.Model.UserChosenDontAskAgain();
    const Ref<EmailSubscriptionView> view =
        CreateView<EmailSubscriptionView>("EmailSubscription/EmailSubscriptionView");
    view->ShowLoadingSpinner(false);
    view->ShowDontAskAgain(!params_.UserInvokedFlow);
    view->SetDontAskAgain(answers.value.dontAskAgain);
    if (const auto reward = params_.Model.GetNextReward(); reward && !params_.UserInvokedFlow)
        view->ShowReward(*reward);
    co_yield ShowDuring(viewStack_, view, RunUntilClosed(view, answers));
    if (answers.value.reward)
        co_yield presents_.Unpack(answers.value.reward, {L::Get("Thank you for subscribing"),
                                                         L::Get("Enjoy this reward!")});
    else if (answers.value.hasSubscribed)
        co_yield ShowPopup("EmailSubscription/ThankYouPopup");
}

Routine EmailSubscriptionFlow::RunUntilClosed(Ref<EmailSubscriptionView> view,
                                              EnumeratorResult<Answers> answers) {
    const Connection ticked = view->DontAskAgainClicked.Connect([view, answers] {
        answers.value.dontAskAgain = !answers.value.dontAskAgain;
        view->SetDontAskAgain(answers.value.dontAskAgain);
    });
    const Connection closed =
        view->CloseClicked.Connect([answers] { answers.value.isDone = true; });
    const Connection confirmed = view->ConfirmClicked.Connect(
        [answers](const std::string& text) { answers.value.address = text; });
    while (view && !answers.value.isDone)
        if (answers.value.address)
            co_yield Confirm(view, answers);
        else
            co_yield NextStep;
    params_.Model.SetUserChosenDontAskAgain(answers.value.dontAskAgain);
}

// If the address is invalid or can't be sent, it stays in its field.
Routine EmailSubscriptionFlow::Confirm(Ref<EmailSubscriptionView> view,
                                       EnumeratorResult<Answers> answers) {
    const std::string address = std::exchange(answers.value.address, {}).value();
    if (!EmailValidator::IsValid(address)) {
        co_yield ShowPopup("EmailSubscription/InvalidEmailPopup");
        answers.value.address.reset();
        co_return;
    }
    view->ShowLoadingSpinner(true);
    const EnumeratorResult<EmailSubscriptionResult> result;
    co_yield params_.Model.TrySubscribeUser(address, result);
    if (!result.value.Success) {
        if (view) view->ShowLoadingSpinner(false);
        co_yield ShowPopup("EmailSubscription/NotSentPopup");
        answers.value.address.reset();
        co_return;
    }
    answers.value.hasSubscribed = true;
    if (!params_.UserInvokedFlow && result.value.Success && result.value.Reward)
        answers.value.reward = presents_.Pay(
            {*result.value.Reward, "EmailSubscription", "newsletter"}, [] {},
            PaidPresents::Wrapping::Always);
    answers.value.isDone = true;
}

Routine EmailSubscriptionFlow::ShowPopup(const char* path) {
    const Ref<EmailPopup> popup = CreateView<EmailPopup>(path);
    return ShowUntil(viewStack_, popup, popup->Closed);
}

// ---------------------------------------------------------------- the pop-up
bool EmailSubscriptionPlacement::ShouldShowFlow() const {
    return services_.questions.IsFree() && services_.config.Get()->FeatureEnabled &&
           services_.internet.IsConnected() && services_.presents.CanPay() &&
           model_.ShouldPromptUser();
}

// Saves the level first, because players may quit instead of answering.
static Routine PromptUser(std::shared_ptr<IFlow> flow, IEmailSubscriptionModel* model,
                          int progress) {
    model->SetLastLevelPrompted(progress);
    co_yield RunFlow(std::move(flow));
}

Routine EmailSubscriptionPlacement::Run(IPlacementViewMediator&) {
    if (!ShouldShowFlow()) return {};
    services_.questions.Take();
    return PromptUser(
        std::make_shared<EmailSubscriptionFlow>(services_.viewStack, services_.presents,
                                                EmailSubscriptionFlowParams{model_}),
        &model_, services_.progression.GetProgress());
}

// ---------------------------------------------------------------- the button in the settings
void EmailSubscriptionButtonHandler::InitializeComponent(EmailSubscriptionButton& button) {
    if (config_.Get()->FeatureEnabled)
        clicked_[&button] = button.Clicked.Connect([this] { ButtonClicked(); });
    else
        button.Owner().SetActive(false);
}

void EmailSubscriptionButtonHandler::ButtonClicked() {
    if (!fiber_.IsTerminated()) return;
    fiber_.Start(RunFlow(std::make_shared<EmailSubscriptionFlow>(
        viewStack_, presents_, EmailSubscriptionFlowParams{model_, true})));
}

EmailSubscriptionSystem::EmailSubscriptionSystem(
    IUserSettings& userSettings, IPlacementRunnableRegistry& placements, IRequestFactory& requests,
    IConfigGetter<EmailSubscriptionConfig>& config, const IConstantsProvider& constants,
    const IMainProgressionModel& progression, const IEndOfStoryContentReader& endOfStory,
    const IInternetConnectionStatus& internet, IViewStack& viewStack, const PaidPresents& presents,
    QuestionTurn& questions)
    : model({userSettings, config, progression, endOfStory, requests, constants}),
      button_(config, viewStack, presents, model),
      placement_({config, internet, progression, viewStack, presents, questions}, model) {
    placements.Register(placement_);
}
