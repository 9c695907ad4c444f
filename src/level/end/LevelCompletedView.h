// The view after the player has won a main level: shows the rewards and asks what comes next.
#pragma once
#include "LevelCompletedViewWithSequences.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/node/template_path.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/grids/LayoutGrid.h"

class LevelRewardItem;
struct ILevelRewardsModifiersAffectedItemsReminder;
struct IRewardIconFactory;
struct IUnlimitedItemsService;

class LevelCompletedView : public LevelCompletedViewWithSequences {
public:
    static constexpr auto path = "LevelCompleted/LevelCompletedView";

    struct Services {
        const IUnlimitedItemsService& unlimitedItems;
        const ILevelRewardsModifiersAffectedItemsReminder& affectedItems;
        IRewardIconFactory& rewardIcons;
    };

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnUpdate() override;
    void OnDestroyed() override { animationFiber_.Terminate(); }

    void Inject(const Services& services) { services_.emplace(services); }
    Routine FadeIn();
    // If true, the current sequence goes on without the player, and a tap only speeds it up.
    void SetContinuesAutomatically(bool goesOnByItself) {
        continuesAutomatically_ = goesOnByItself;
    }
    // If true, the large button leads to the story's tasks. This way, players who only press the
    // large button follow the story.
    void SetTasksCanBePaid(bool canBePaid);

    Node* FindAndRemoveGridElementById(std::string_view id) override;
    ILayoutGrid& GridWithCollectedPieces() override { return *secondaryRewardsGroup_; }
    Routine AnimateRewardToGrid(std::shared_ptr<const CollectEventRewardReminder> reward,
                                std::shared_ptr<ILayoutGridCellAnimation> animation) override;
    Routine AddRewardsAndCollectItemsInLayoutGrid(
        std::vector<LevelCompletedRewardData> rewardAmounts) override;
    Routine SetTapToContinueState(bool active) override;
    Routine SetTapToGoHomeState(bool active) override;
    void HandleSequenceProgress() override { animationFiber_.Terminate(); }
    bool AwaitsAnswer() const override;  // true if the view waits for a tap

    std::string SupportsAdsWidgetContext() const override { return "Aftermath"; }
    void PositionAdsWidget(IRewardedAdsWidget& widget) override;
    void UpdateVisualAdsReward(const std::string& itemType, int multiplier) override;

private:
    void SetUp(LevelRewardItem& reward, const LevelCompletedRewardData& data,
               int adsMultiplier = 0) const;
    void Choose(LevelEndAction action);

    Ref<LayoutGrid> mainRewardsGroup_, secondaryRewardsGroup_, collectionEventsRewardsGroup_;
    TemplatePath rewardElement_;
    Ref<Graphic> background_;
    float fadeInDuration_ = 0, maxBackgroundAlpha_ = 1;
    AddToLayoutGridDirection rewardGroupAddDirection_ = AddToLayoutGridDirection::End;
    Ref<Node> tapToContinue_, tapToGoHome_;
    Ref<Text> tapToContinueText_, tapToGoHomeText_;
    Ref<Image> tapToGoHomeIcon_;
    Ref<Node> taskButton_, continueNode_, continuePivot_, adsPivot_;

    std::optional<Services> services_;
    std::vector<LevelCompletedRewardData> rewardAmounts_;
    bool hasChosen_ = false, continuesAutomatically_ = false;
    bool isTouched_ = false;  // the player has tapped to continue
    Fiber animationFiber_{FiberBucket::Manual};
};
