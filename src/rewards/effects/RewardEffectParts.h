// Small components at both ends of a flight.
#pragma once
#include "IRewardEffectTransformInfo.h"
#include "IRewardTransactionTarget.h"
#include "economy/grants/GameItemId.h"
#include "engine/motion/particles.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

class InventoryWidget;

// Where an icon leaves from or lands, and how large it is there.
class RewardEffectTransformInfo : public Component, public IRewardEffectTransformInfo {
public:
    void Members(MemberList& m) override;
    Node& FocusPoint() override { return *focusPoint_; }
    Vector2 GetRectSizeToCopy() const override;

private:
    Ref<Node> scaler_, copySizeFrom_, focusPoint_;
};

// A counter swells and throws sparks.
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

// A counter of the inventory that rewards fly to. Icons land on the node on which this stands.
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
    Ref<InventoryWidget> inventoryWidget_;  // none: it takes items and shows no amount
};

// Keeps something as large as an element that changes its size: 1 where that fits the other one.
class PivotScaler : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override { OnEndOfFrame(); }  // something may leave from it at once
    void OnEndOfFrame() override;
    static float GetScale(Vector2 source, Vector2 dest);

private:
    Ref<Node> pivot_, sourceRect_, destRect_;
};
