// The other screens of the jam challenge: the invitation, the lobby, the prize, and how the
// challenge works.
#pragma once
#include "FloorIsLavaAvatarContainer.h"
#include "FloorIsLavaCounter.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "ui/views/stack/GenericView.h"

class InfoViewShowAnimation;

// ---------------------------------------------------------------- the invitation
struct FloorIsLavaIntroViewData {
    bool HasCooldown = false, IsOver = false;
};

class FloorIsLavaIntroView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void UpdateVisuals(const FloorIsLavaIntroViewData& data) const;
    Event<> Continue, Dismiss;

private:
    std::vector<Ref<Node>> hasCooldownPivots_, canActivatePivots_, isOverPivots_;
};

// ---------------------------------------------------------------- the lobby
struct FloorIsLavaLobbyData {
    int RewardAmount = 0;
    std::vector<FloorIsLavaAvatar> Participants;
};

class FloorIsLavaLobbyView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnUpdate() override { animationFiber_.Step(); }
    void OnDestroyed() override { animationFiber_.Terminate(); }
    bool AwaitsAnswer() const override { return hasStarted_ && animationFiber_.IsTerminated(); }

    void InitializeView(const FloorIsLavaLobbyData& data);
    void AnimateView();
    Event<> Continue;  // only raised once all players have arrived

private:
    Routine StartViewAnimation() const;
    Routine SpawnAvatars() const;
    Routine GetScaleAvatarAnimation(Ref<Node> face, int currentIndex) const;
    Routine IncreaseCounter() const;

    Ref<Text> rewardText_;
    Ref<FloorIsLavaCounter> playerCounter_;
    Ref<FloorIsLavaAvatarContainer> avatarContainer_;
    float animationDelay_ = 0, avatarSpawnDuration_ = 0.3f, counterAnimationDuration_ = 1;
    Curve avatarSpawnAnimationCurve_, counterAnimationCurve_;
    int participants_ = 0;
    bool hasStarted_ = false;
    Fiber animationFiber_{FiberBucket::Manual};
};

// ---------------------------------------------------------------- the prize
struct FloorIsLavaRewardViewData {
    int MaxRewards = 0, Share = 0;  // for all winners together, and for each of them
    std::vector<FloorIsLavaAvatar> Winners;
};

class FloorIsLavaRewardView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("InvokeContinue", [this] { Continue.Raise(); });
    }

    void UpdateVisuals(const FloorIsLavaRewardViewData& data) const;
    Event<> Continue;

private:
    Ref<Text> maxReward_, rewardShare_, sharedRewardDescription_;
    Ref<FloorIsLavaAvatarContainer> avatarContainer_;
    std::vector<Ref<Node>> singleWinnerPivots_, multipleWinnersPivots_;
};

// ---------------------------------------------------------------- how it works
class FloorIsLavaInfoView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("InvokeDismiss", [this] { OnDismiss.Raise(); });
    }

    void UpdateVisuals(int startingPlayers, int prize, int sprintCount) const;
    Event<> OnDismiss;

private:
    Ref<InfoViewShowAnimation> infoViewShowAnimation_;
    Ref<Text> startText_, endText_, bottomText_, prizeGemsText_;
};
