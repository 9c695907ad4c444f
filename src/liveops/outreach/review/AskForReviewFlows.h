// Shows the screens that ask for a review, and returns the player's answers.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"

#include <string>

struct IGameItemsDistributor;
struct IRewardFlowFactory;
struct IViewStack;
struct IVisualRewardFactory;

struct ReviewResult {
    enum Rating : char { FIVE_STARS, FOUR_OR_LESS, EXIT };
    // The default is a real rating, so CreateReviewFlow sets EXIT before it shows the view.
    Rating RatingResult = FIVE_STARS;
    // Independent of the rating: it can be true together with EXIT.
    bool DontAskAgain = false;
};

// CreateAskForFeedBackFlow answers only with NOW or NOT_NOW.
enum class WhenToLeaveFeedback : char { NOW, NOT_NOW, NEVER };

struct FeedbackResult {
    std::string Message;
    bool IsComplete = false;  // false if the player has left the form
};

// The answers come back through the result parameters, which are final only when the routine has
// ended.
struct IAskForReviewFlowFactory {
    virtual ~IAskForReviewFlowFactory() = default;
    virtual Routine CreateReviewFlow(EnumeratorResult<ReviewResult> result) = 0;
    virtual Routine CreateAskForFeedBackFlow(EnumeratorResult<WhenToLeaveFeedback> result) = 0;
    // Needs a fresh result: it isn't reset here, and if IsComplete is already true, the form
    // doesn't wait for any text. If the player leaves, the result is unchanged.
    virtual Routine CreateFeedBackFlow(EnumeratorResult<FeedbackResult> result) = 0;
    virtual Routine CreateThankYouFlow() = 0;
    virtual Routine CreateRewardFlow(int coins) = 0;
};

// Keeps references only. The four services must outlive the factory, and the factory must outlive
// its running routines, which use these members after they resume.
class AskForReviewFlowFactory final : public IAskForReviewFlowFactory {
public:
    AskForReviewFlowFactory(IViewStack& viewStack, IGameItemsDistributor& gameItemsDistributor,
                            IVisualRewardFactory& visualRewardFactory,
                            IRewardFlowFactory& rewardFlowFactory)
        : viewStack_(viewStack),
          gameItemsDistributor_(gameItemsDistributor),
          visualRewardFactory_(visualRewardFactory),
          rewardFlowFactory_(rewardFlowFactory) {}

    Routine CreateReviewFlow(EnumeratorResult<ReviewResult> result) override;
    Routine CreateAskForFeedBackFlow(EnumeratorResult<WhenToLeaveFeedback> result) override;
    Routine CreateFeedBackFlow(EnumeratorResult<FeedbackResult> result) override;
    Routine CreateThankYouFlow() override;
    Routine CreateRewardFlow(int coins) override;

private:
    IViewStack& viewStack_;
    IGameItemsDistributor& gameItemsDistributor_;
    IVisualRewardFactory& visualRewardFactory_;
    IRewardFlowFactory& rewardFlowFactory_;
};
