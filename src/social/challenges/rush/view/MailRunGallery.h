// The track with made-up progress, and a button for each change that it can show.
#pragma once
#include "LevelRushAssetModel.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "social/challenges/rush/LevelRushViewState.h"

struct IRewardIconFactory;

class MailRunGallery : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("place", place_); }
    void Actions(ActionList& a) override;
    void Inject(LevelRushFeatureAssets& assets, IRewardIconFactory& icons);

private:
    void Ride(int stages);
    void LoseLife();
    void FallBack();
    void Show();
    std::vector<ViewReward> Rewards() const;
    int TierAt(int stage) const;

    Ref<Node> place_;
    Ref<LevelRushProgressView> view_;
    ViewProgress at_;
};
