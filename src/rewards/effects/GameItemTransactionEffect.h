// How a granted item flies to the target that counts it, and which template it does it with.
#pragma once
#include "GameItemTransactionData.h"
#include "engine/motion/animation_logic.h"

class GameItemWidget;

class GameItemTransactionEffect : public TransactionEffect<GameItemTransactionData> {
public:
    void Members(MemberList& m) override;

    Ref<GameItemWidget> widget;
    Curve movementCurve;  // the part of the way over time; past 1 it flies too far
    Curve offsetCurve;    // how far beside the straight way, over that part
    Curve valueCurve;     // of the number, which starts shortly before the icon lands
};

struct GameItemTransactionEffectLogic : SceneObjectAnimationLogicBase<GameItemTransactionEffect> {
    Routine AnimateLogic(AnimationContext context, Ref<GameItemTransactionEffect> effect) override;
};

// Makes the logic known.
struct GameItemTransactionEffects {
    explicit GameItemTransactionEffects(ISceneObjectAnimationLogicRegistry& logics) {
        logics.RegisterLogic(std::make_unique<GameItemTransactionEffectLogic>());
    }
};

// ---------------------------------------------------------------- templates
struct RewardTransactionEffectInfo {
    GameItemId gameItemId;
    TemplatePath effect;  // with a GameItemTransactionEffect on its top node

    void Members(MemberList& m);
};

struct IRewardTransactionEffectDatabase {
    virtual ~IRewardTransactionEffectDatabase() = default;
    // For GameItemTransactionData::effect. Null: this item doesn't fly.
    virtual const TemplatePath* TryGetEffect(const GameItemId& gameItemId) const = 0;
};

struct RewardTransactionEffectDatabase : IRewardTransactionEffectDatabase {
    static constexpr auto path = "Rewards/RewardTransactionEffectDatabase";
    std::vector<RewardTransactionEffectInfo> effects;  // the first of an item counts
    TemplatePath defaultEffect;                        // of all others; may be empty

    void Members(MemberList& m);
    const TemplatePath* TryGetEffect(const GameItemId& gameItemId) const override;
};
