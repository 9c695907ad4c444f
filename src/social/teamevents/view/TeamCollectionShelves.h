// The shelves that the team fills, one after another. Everything that is new since the player's
// last visit flies in.
#pragma once
#include "engine/motion/clip_player.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/routine.h"
#include "social/teamevents/TeamCollectionMilestones.h"

class FloatAwayText;
class GameItemRewardInstantiator;
class RewardPackageWidget;
class Text;
struct ISimpleTooltipWidget;

// The chest at the end of a shelf. Once the shelf is full, everybody who has brought points can
// open it.
class TeamCollectionMilestoneChest : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Show(const TeamCollectionMilestoneData& data);
    void UnlockReward();  // call this once the player has seen the shelf become full
    void ShowClaimed();   // shows the chest being opened
    Node& RewardPivot() const { return *pivot_; }

    Event<int> ClaimMilestone;  // with the milestone's id

private:
    void InvokeClaim();

    Ref<RewardPackageWidget> package_;
    Ref<GameItemRewardInstantiator> rewards_;
    Ref<ISimpleTooltipWidget> tooltip_;
    Ref<Node> canClaimPivot_, hasClaimedPivot_, lock_, pivot_;
    Ref<ClipPlayer> clips_;
    Ref<FloatAwayText> message_;
    std::string noContributionText_;
    std::optional<TeamCollectionMilestoneData> data_;
};

class TeamCollectionShelf : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("RemoveCover", [this] { emptyCover_->Owner().SetActive(false); });
    }
    void ShowLastSeen(const TeamCollectionMilestoneData& data) const;
    Routine Animate(TeamCollectionMilestoneData data) const;
    TeamCollectionMilestoneChest& Chest() const { return *chest_; }

private:
    using Self = Ref<const TeamCollectionShelf>;
    static Routine Fill(Self self, TeamCollectionMilestoneData data);
    static Routine Count(Self self, TeamCollectionMilestoneData data);
    void ShowBooks(int count) const;
    void ShowCount(int progress, const TeamCollectionMilestoneData& data) const;
    void ShowWhetherFull(bool isFull) const;

    Ref<TeamCollectionMilestoneChest> chest_;
    Ref<Node> books_;  // its children play "FlyInto"
    Ref<Text> counter_;
    Ref<Node> completed_;         // null in older content
    Ref<ClipPlayer> emptyCover_;  // covers the shelf while it's empty
    float startDelay_ = 0.4f, deltaDelay_ = 0.05f, endDelay_ = 0.1f, delayAfterUnlocking_ = 1;
    int steps_ = 10;
    float stepTime_ = 0.06f;
};

class TeamCollectionShelves : public Component {
public:
    void Members(MemberList& m) override;
    void OnDestroyed() override;

    void Show(TeamCollectionMilestoneComponentData data);
    bool IsIdle() const { return animation_.IsTerminated(); }
    TeamCollectionShelf* FindShelf(int milestoneId) const;  // null if there is none

    Event<int> ClaimMilestone;
    // Raised when the player has seen the progress, even if they close the view early.
    Event<const TeamCollectionMilestoneComponentData&> Seen;

private:
    Routine Animate();
    void RaiseShelvesSeen();

    std::vector<Ref<TeamCollectionShelf>> shelves_;
    TeamCollectionMilestoneComponentData data_;
    bool wasSeenRaised_ = true;
    std::vector<Connection> connections_;
    Fiber animation_;
};
