// The track with made-up progress, and a button for each change that it can show.
#pragma once
#include "LevelRushAssetModel.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "social/challenges/rush/LevelRushViewState.h"

struct IRewardIconFactory;

class MailRunGallery : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("place", viewParent_); }
    void Actions(ActionList& a) override;
    void Inject(LevelRushFeatureAssets& assets, IRewardIconFactory& icons);

private:
    void Advance(int stages);
    void LoseLife();
    void ReturnToStreetStart();
    void Show();
    std::vector<ViewReward> Rewards() const;
    int TierAt(int stage) const;

    Ref<Node> viewParent_;
    Ref<LevelRushProgressView> view_;
    ViewProgress progress_;
};
