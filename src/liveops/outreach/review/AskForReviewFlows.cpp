/*
 * Shows the review screens and writes the player's choices into results that the caller shares.
 * Each flow stands alone, so the caller decides their order from those results. The flows with
 * plain buttons wait for a click, while the feedback form needs the loop in WaitForText, because
 * typing can stop and go on. Only the reward flow changes what the player owns.
 */
#include "AskForReviewFlows.h"

#include "AskForReviewViews.h"
#include "engine/canvas/input_field.h"
#include "engine/input/input.h"
#include "foundation/flows/run_flow.h"
#include "mainflow/forms/GenericInputFieldsForm.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/PayReward.h"
#include "ui/views/stack/ShowUntil.h"

Routine AskForReviewFlowFactory::CreateReviewFlow(EnumeratorResult<ReviewResult> result) {
    result.value = {.RatingResult = ReviewResult::EXIT};  // if other code closes the view
    const Ref<AskForReviewView> view = CreateView<AskForReviewView>(AskForReviewView::path);
    view->Refresh(false);
    // The toggle doesn't close the view, so it writes straight into the result, and the choice
    // counts even if the player then leaves without a rating.
    const Connection toggled = view->DontShowAgainClicked.Connect([view, result]() mutable {
        result.value.DontAskAgain = !result.value.DontAskAgain;
        view->Refresh(result.value.DontAskAgain);
    });
    const ViewAnswer<ReviewResult::Rating> rating{
        {view->CloseClicked, ReviewResult::EXIT},
        {view->FiveStarsClicked, ReviewResult::FIVE_STARS},
        {view->OneToFourStarsClicked, ReviewResult::FOUR_OR_LESS}};
    co_yield ShowUntil(viewStack_, view, rating);
    // Sets this field alone, because replacing the whole value would lose DontAskAgain.
    result.value.RatingResult = rating.ValueOr(ReviewResult::EXIT);
}

Routine AskForReviewFlowFactory::CreateAskForFeedBackFlow(
    EnumeratorResult<WhenToLeaveFeedback> result) {
    const Ref<AskForReviewAskForFeedbackView> view =
        CreateView<AskForReviewAskForFeedbackView>(AskForReviewAskForFeedbackView::path);
    const ViewAnswer<WhenToLeaveFeedback> when{{view->NotNowClicked, WhenToLeaveFeedback::NOT_NOW},
                                               {view->TellUsClicked, WhenToLeaveFeedback::NOW}};
    co_yield ShowUntil(viewStack_, view, when);
    // A view that closes without a click counts as NOT_NOW.
    result.value = when.ValueOr(WhenToLeaveFeedback::NOT_NOW);
}

// A tap outside the field ends the typing. If the player taps a button, that only counts as a click
// when the finger is lifted, so this waits for that. After any other tap, the player can go on
// typing: only the close button and the back key discard the text.
static Routine WaitForText(Ref<AskForReviewFeedbackView> view,
                           EnumeratorResult<FeedbackResult> result) {
    GenericInputFieldsForm& form = view->InputFieldsForm();
    // Submitting in the field and the send button both end here. Copies of result share one value,
    // so the loop below sees the change.
    auto complete = [result](std::string text) mutable { result.value = {std::move(text), true}; };
    // hasTappedOutside starts as true only to let the loop begin.
    bool isTyping = true, hasTappedOutside = true, hasLeft = false;
    const Connection submitted = form.Submit.Connect(complete);
    const Connection sent =
        view->SendClicked.Connect([view, complete]() mutable { complete(view->Text()); });
    const Connection stopped =
        view->Field().Closed.Connect([&](TextEntry::State how, const std::string&) {
            isTyping = false;
            // Only a lost focus starts another round. Any other end of the typing leaves the loop,
            // and without a sent text IsComplete stays false.
            hasTappedOutside = how == TextEntry::State::LostFocus;
            if (how == TextEntry::State::Cancelled) view->Root().Call("Play");  // plays its sound
        });
    const Connection closed = view->CloseClicked.Connect([&hasLeft] { hasLeft = true; });
    while (view && hasTappedOutside && !hasLeft && !result.value.IsComplete) {
        // Set before Select(), so that a Closed event during that call isn't overwritten.
        isTyping = true;
        view->Select();
        while (view && isTyping && !result.value.IsComplete) co_yield NextStep;
        while (input[PointerButton::Left].held) co_yield NextStep;
        // One more step after the release gives the button's click time to arrive before the loop
        // checks hasLeft and IsComplete.
        co_yield NextStep;
    }
}

Routine AskForReviewFlowFactory::CreateFeedBackFlow(EnumeratorResult<FeedbackResult> result) {
    const Ref<AskForReviewFeedbackView> view =
        CreateView<AskForReviewFeedbackView>(AskForReviewFeedbackView::path);
    return ShowDuring(viewStack_, view, WaitForText(view, result));
}

Routine AskForReviewFlowFactory::CreateThankYouFlow() {
    const Ref<AskForReviewThankYouView> view =
        CreateView<AskForReviewThankYouView>(AskForReviewThankYouView::path);
    return ShowUntil(viewStack_, view, view->OkClicked);
}

// Grants the coins first: the store's page covers the game now, and players may close both.
Routine AskForReviewFlowFactory::CreateRewardFlow(int coins) {
    const GameItemsPackage present{.items = {{{"Inventory", "Coin"}, coins}}};
    // The function for marking is empty, so nothing here prevents a second payment: each run of
    // this flow grants the coins again.
    const PaidReward paid = PayReward(visualRewardFactory_, gameItemsDistributor_,
                                      {{present, "AskForReview", "review"}}, [] {});
    const Ref<AskForReviewRewardView> view =
        CreateView<AskForReviewRewardView>(AskForReviewRewardView::path);
    co_yield ShowUntil(viewStack_, view, view->ClaimClicked);
    co_yield RunFlow(rewardFlowFactory_.CreateAutoOpenFlow(paid));
}
