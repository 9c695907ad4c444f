// The gift next to a reward. After the video it bursts open, and its contents fly off with the
// other rewards.
#pragma once
#include "foundation/events/event.h"
#include "liveops/ads/rewarded/view/RewardedAdsWidgets.h"

struct IRewardedAdsEvents;
struct IVisualRewardFactory;

// Kept apart from the widget, so that the code that injects only needs these two interfaces, both
// of them just declared above.
struct IInjectRewardFlowAds {
    virtual ~IInjectRewardFlowAds() = default;
    virtual void Inject(IVisualRewardFactory& visualRewards, IRewardedAdsEvents& adsEvents) = 0;
};

class RewardFlowAdsWidget : public RewardedAdsWidget, public IInjectRewardFlowAds {
public:
    void Members(MemberList& m) override;
    void Inject(IVisualRewardFactory& visualRewards, IRewardedAdsEvents& adsEvents) override;
    void OnUpdate() override;
    void OnDestroyed() override;
    void AnimateRewardsReceived(const GameItemsPackage& package) override;
    Routine WaitForAnimationToFinish() override;

private:
    // Static, with the widget passed as a Ref, so the coroutine holds its own reference and
    // doesn't rely on a this pointer.
    static Routine Open(Ref<RewardFlowAdsWidget> widget);

    std::vector<Ref<Graphic>> elementsToFadeWhenRewardsAnimated_;
    Ref<Node> buttonPivot_, giftReward_, actualRewardPivot_;
    // Not owned. A pointer, because the widget is built before Inject can supply it.
    IVisualRewardFactory* visualRewards_ = nullptr;
    // There is none for AdCompleted.
    Connection adPresented_, adFailed_;
    Fiber fiber_{FiberBucket::Manual};
};
