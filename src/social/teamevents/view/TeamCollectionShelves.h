// The shelves that the team fills, one after the other. What has come since the player looked last
// flies in before their eyes.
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

// At the end of a shelf. It opens for all who have helped.
class TeamCollectionMilestoneChest : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Show(const TeamCollectionMilestoneData& data);
    void UnlockReward();  // the player has just seen the shelf become full
    void ShowClaimed();   // its things are on their way to the player
    Node& RewardPivot() const { return *pivot_; }

    Event<int> ClaimMilestone;  // its id

private:
    void InvokeClaim();

    Ref<RewardPackageWidget> package_;
    Ref<GameItemRewardInstantiator> rewards_;
    Ref<ISimpleTooltipWidget> tooltip_;
    Ref<Node> canClaim_, hasClaimed_, lock_, pivot_;
    Ref<ClipPlayer> clips_;
    Ref<FloatAwayText> message_;
    std::string noContribution_;
    std::optional<TeamCollectionMilestoneData> data_;
};

class TeamCollectionShelf : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("RemoveCover", [this] { locked_->Owner().SetActive(false); });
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

    Ref<TeamCollectionMilestoneChest> chest_;
    Ref<Node> books_;  // each plays "FlyInto"
    Ref<Text> counter_;
    Ref<ClipPlayer> locked_;  // nothing is there yet
    float startDelay_ = 0.4f, deltaDelay_ = 0.05f, endDelay_ = 0.1f, afterUnlocking_ = 1;
    int steps_ = 10;
    float stepTime_ = 0.06f;
};

class TeamCollectionShelves : public Component {
public:
    void Members(MemberList& m) override;
    void OnDestroyed() override;

    void Show(TeamCollectionMilestoneComponentData data);
    bool IsAtRest() const { return animation_.IsTerminated(); }
    TeamCollectionShelf* ShelfOf(int milestoneId) const;  // or null

    Event<int> ClaimMilestone;
    // The player has seen it, also who closes the view early.
    Event<const TeamCollectionMilestoneComponentData&> Seen;

private:
    Routine Animate();
    void TellSeen();

    std::vector<Ref<TeamCollectionShelf>> shelves_;
    TeamCollectionMilestoneComponentData data_;
    bool wasTold_ = true;
    std::vector<Connection> claims_;
    Fiber animation_;
};
