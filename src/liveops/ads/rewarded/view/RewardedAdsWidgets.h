// The components of the buttons for videos.
#pragma once
#include "IRewardedAdsView.h"
#include "economy/grants/GameItemId.h"
#include "engine/canvas/button.h"
#include "engine/canvas/graphic.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"

struct IRewardedAdsSequence;
struct IRewardIconFactory;

class BaseRewardedAdsWidget : public Component, public IRewardedAdsWidget {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    Node& Widget() override { return Owner(); }
    bool SupportsContext(std::string_view context) const override;

private:
    std::vector<std::string> supportedAdContext_;
};

// The button for a single video. It fades in and out.
class RewardedAdsWidget : public BaseRewardedAdsWidget {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;
    void OnUpdate() override;
    void OnDestroyed() override { animationFiber_.Terminate(); }

    void AnimateFadeIn() override;
    void AnimateFadeOut() override;
    void AnimateRewardsReceived(const GameItemsPackage&) override {}
    Routine WaitForAnimationToFinish() override;

private:
    void SetUp();

    std::vector<Ref<Graphic>> elementsToFade_;
    std::vector<float> elementsToFadeInitialAlpha_;
    Ref<Button> button_;
    bool visible_ = false;
    Fiber animationFiber_{FiberBucket::Manual};
};

struct IInjectRewardIcons {
    virtual ~IInjectRewardIcons() = default;
    virtual void Inject(IRewardIconFactory& icons) = 0;
};

// Adds an icon for the first reward that has one, with "+3" below it if the reward is three moves.
// Returns null if no reward has an icon.
Node* AddAdRewardIcon(IRewardIconFactory& icons, const std::vector<GameItemAmount>& rewards,
                      Node& place);

// The button for several videos in a row. It shows what the first one pays. At the end, it can show
// the earned rewards instead.
class SequenceRewardedAdsWidget : public BaseRewardedAdsWidget, public IInjectRewardIcons {
public:
    void Members(MemberList& m) override;
    void Inject(IRewardIconFactory& icons) override { icons_ = &icons; }

    void AnimateFadeIn() override {}
    void AnimateFadeOut() override {}
    void AnimateRewardsReceived(const GameItemsPackage&) override {}
    Routine WaitForAnimationToFinish() override { co_return; }

    void VisualizeInitialRewards(const std::vector<GameItemAmount>& initialRewards);
    void VisualizeFinalSequenceRewards(const std::string& context,
                                       const IRewardedAdsSequence& sequence);

private:
    std::vector<std::string> skipFinalRewardsVisualizationForContext_;
    Ref<Node> playVideoButton_, firstReward_, earned_, earnedRewards_;
    IRewardIconFactory* icons_ = nullptr;
};
