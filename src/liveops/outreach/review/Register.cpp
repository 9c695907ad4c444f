#include "AskForReviewViews.h"
#include "ReviewRunner.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "liveops/outreach/IStoreLauncher.h"
#include "liveops/placements/QuestionTurn.h"
#include "support/talk/User.h"

void RegisterReview(Container& c) {
    AddSection<ReviewConfig>(c, "ReviewConfig");
    c.AddClass<PersistentDataHandler>("ReviewMemory").As<IPersistentDataHandler>();
    c.AddClass<AskForReviewFlowFactory, IViewStack, IGameItemsDistributor, IVisualRewardFactory,
               IRewardFlowFactory>("AskForReviewFlowFactory")
        .As<IAskForReviewFlowFactory>();
    c.AddClass<FeedBackRunner, IAskForReviewFlowFactory, IPersistentDataHandler, support::IUser,
               support::ITextSubmitter, ISynchronizationEvents>("FeedBackRunner")
        .As<IFeedBackRunner>();
    c.AddClass<ReviewRunner, IPersistentDataHandler, IConfigGetter<ReviewConfig>, IMainLevels,
               IAskForReviewFlowFactory, IStoreLauncher, IFeedBackRunner, QuestionTurn,
               IPlacementRunnableRegistry>("AskForReviewSystemBuilder");
}

void RegisterReviewClasses() {
    RegisterComponent<AskForReviewView>("AskForReviewView");
    RegisterComponent<AskForReviewAskForFeedbackView>("AskForReviewAskForFeedbackView");
    RegisterComponent<AskForReviewFeedbackView>("AskForReviewFeedbackView");
    RegisterComponent<AskForReviewThankYouView>("AskForReviewThankYouView");
    RegisterComponent<AskForReviewRewardView>("AskForReviewRewardView");
}
