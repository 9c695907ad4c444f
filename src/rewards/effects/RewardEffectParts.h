// Small components at both ends of a flight.
#pragma once
#include "IRewardEffectTransformInfo.h"
#include "IRewardTransactionTarget.h"
#include "economy/grants/GameItemId.h"
#include "engine/motion/particles.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

class InventoryWidget;

// The place where an icon starts or lands, and its size there.
class RewardEffectTransformInfo : public Component, public IRewardEffectTransformInfo {
public:
    void Members(MemberList& m) override;
    Node& FocusPoint() override { return *focusPoint_; }
    Vector2 GetRectSizeToCopy() const override;

private:
    Ref<Node> scaler_, copySizeFrom_, focusPoint_;
};

// Lets a counter swell and throw sparks. Isn't restarted while it's still playing.
class ScaleAndParticlesImpactEffect : public Component, public IImpactEffect {
public:
    void Members(MemberList& m) override;
    void TriggerImpactEffect() override;
    void OnUpdate() override { fiber_.Step(); }
    void OnDestroyed() override { fiber_.Terminate(); }

private:
    Ref<Node> scalePivot_;
    float duration_ = 0;
    Curve curve_;
    Ref<Particles> particles_;
    Fiber fiber_{FiberBucket::Manual};
};

// Lets rewards fly to a counter of the inventory. Icons land on this component's node.
class RewardTransactionTarget : public Component,
                                public IRewardTransactionTarget,
                                public IRewardTransactionTargetLifetime {
public:
    void Members(MemberList& m) override;
    GameItemId GetGameItemId() const override { return gameItemId_; }
    Node& RectTransform() override { return Owner(); }
    void SetAmount(int amount) override;
    void Started(int startAmount, int endAmount) override;
    void Ended() override;

private:
    GameItemId gameItemId_;
    Ref<InventoryWidget> inventoryWidget_;  // null: takes items but shows no amount
};

// Scales pivot by the factor with which destRect fits into sourceRect.
class PivotScaler : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override { OnEndOfFrame(); }  // an icon may leave from here in this frame
    void OnEndOfFrame() override;
    static float GetScale(Vector2 source, Vector2 dest);

private:
    Ref<Node> pivot_, sourceRect_, destRect_;
};
