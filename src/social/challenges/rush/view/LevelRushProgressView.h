// The track of the mail run: stage after stage along the quay, with a letter box at the end of each
// street.
#pragma once
#include "LevelRushTrack.h"
#include "engine/node/named_call.h"
#include "ui/views/stack/GenericView.h"

class Figure;
class LevelRushQuay;
struct IRewardIconFactory;
struct ISimpleTooltipWidget;

// A letter box. It can be opened once its street is done, even if the rider hasn't arrived yet.
// While it's locked, a tap shows its contents.
class LevelRushRewardButton : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Initialize(IRewardIconFactory& icons, const ViewReward& reward);
    void SetState(ViewReward::ClaimState state);  // animated if the state has changed
    Node& RewardIconsAnchor() const { return *rewardIconsAnchor_; }

    Event<int> ClaimPressed;  // with the tier

private:
    using State = ViewReward::ClaimState;
    void OnPressed();
    void ShowItems(IRewardIconFactory& icons, const GameItemsPackage& package, Node& content) const;

    Ref<Figure> box_;
    Ref<Text> stageMarker_;
    Ref<Node> rewardIconsAnchor_;
    Ref<ISimpleTooltipWidget> tooltip_;
    float iconSize_ = 100;
    NamedCall openSound_;
    State shownState_ = State::Locked;
    int tier_ = 0;
};

class LevelRushProgressView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    bool AwaitsAnswer() const override {
        return !isBusy && !(animation_ && animation_->IsRunning());
    }

    // Shows the previous progress. UpdateProgress animates the track from there.
    void Initialize(IRewardIconFactory& icons, const ViewProgress& progress,
                    const std::vector<ViewReward>& rewards);
    void RefreshRewards(const std::vector<ViewReward>& rewards, bool showClaimAll);
    void UpdateProgress(const ViewProgress& progress, std::vector<ViewReward> rewards);
    void ShowNextReward(const std::vector<ViewReward>& rewards);
    Node& RewardIconsAnchor(int tier) const;

    Event<> Dismiss, ClaimOutstandingRewards;
    Event<int> ClaimReward;
    bool isBusy = false;  // presents are still flying

private:
    StagePositions CalculateStagePositions(const std::vector<ViewReward>& rewards) const;
    void AddTier(IRewardIconFactory& icons, const ViewReward& reward, float x);

    Ref<Node> claimAllPivot_, track_, tierTemplate_, landmark_;
    Ref<LevelRushQuay> quay_;
    float startPosition_ = 300, stageWidth_ = 260, minStreetLength_ = 600, lengthAfterEnd_ = 500;
    std::vector<Ref<Node>> tiers_;
    std::vector<Connection> connections_;
    std::unique_ptr<LevelRushAnimationController> animation_;
};
