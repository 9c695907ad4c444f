#include "FeedBackRunner.h"

#include "cloud/sync/ICloudSynchronizer.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/strings.h"
#include "support/talk/IConversationRequests.h"
#include "support/talk/User.h"

FeedBackRunner::FeedBackRunner(IAskForReviewFlowFactory& flowFactory,
                               IPersistentDataHandler& persistentData, const support::IUser& user,
                               support::ITextSubmitter& texts,
                               ISynchronizationEvents& synchronization)
    : flowFactory_(flowFactory),
      persistentData_(persistentData),
      user_(user),
      submitter_(texts),
      synchronized_(
          synchronization.SynchronizationCompleted.Connect([this] { SubmitFeedbackMessage(); })),
      playerDeleted_(KorvanePlayerPrefs::PlayerDeleted.Connect(
          [this](const DeletedPlayer&) { storage_.Delete(); })) {}

Routine FeedBackRunner::Run(ReviewResult reviewResult) {
    const EnumeratorResult<WhenToLeaveFeedback> when;
    co_yield flowFactory_.CreateAskForFeedBackFlow(when);
    if (when.value == WhenToLeaveFeedback::NOW) co_yield AskForFeedback(reviewResult.DontAskAgain);
    if (when.value == WhenToLeaveFeedback::NEVER) persistentData_.SetShouldAskAgain(false);
}

Routine FeedBackRunner::AskForFeedback(bool dontAskAgain) {
    persistentData_.SetShouldAskAgain(false);
    const EnumeratorResult<FeedbackResult> feedback;
    co_yield flowFactory_.CreateFeedBackFlow(feedback);
    if (!feedback.value.IsComplete || Trim(feedback.value.Message).empty()) {
        persistentData_.SetShouldAskAgain(!dontAskAgain);
        co_return;
    }
    storage_.Save({.Text = feedback.value.Message, .Name = user_.GetName()});
    SubmitFeedbackMessage();
    co_yield flowFactory_.CreateThankYouFlow();
}

void FeedBackRunner::SubmitFeedbackMessage() {
    if (Opinion opinion = storage_.Load(); !opinion.Text.empty() && !isSubmitting_)
        FiberCtrl::Pool().Run(Submit(std::move(opinion)));
}

Routine FeedBackRunner::Submit(Opinion opinion) {
    isSubmitting_ = true;
    co_yield OnExit([this] { isSubmitting_ = false; });
    const EnumeratorResult<bool> hasArrived;
    co_yield submitter_.SubmitOnce(
        {.Name = opinion.Name,
         .Message = opinion.Text,
         .Context = std::string(support::MessageContext::REVIEW)},
        {}, opinion.Sent,
        [this, opinion](support::SentText sent) mutable {
            opinion.Sent = std::move(sent);
            if (storage_.Exists()) storage_.Save(opinion);  // the account may be deleted by now
        },
        hasArrived);
    if (hasArrived) storage_.Delete();
}
