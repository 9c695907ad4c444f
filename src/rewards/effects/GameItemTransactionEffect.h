// Lets granted items fly to the target that counts them, and finds the templates for that.
#pragma once
#include "GameItemTransactionData.h"
#include "engine/motion/animation_logic.h"

class GameItemWidget;

class GameItemTransactionEffect : public TransactionEffect<GameItemTransactionData> {
public:
    void Members(MemberList& m) override;

    Ref<GameItemWidget> widget;
    Curve movementCurve;  // part of the way over time; above 1 the icon overshoots
    Curve offsetCurve;    // distance from the straight line at each part of the way
    Curve valueCurve;     // how far the number has counted; starts just before the icon lands
};

struct GameItemTransactionEffectLogic : SceneObjectAnimationLogicBase<GameItemTransactionEffect> {
    Routine AnimateLogic(AnimationContext context, Ref<GameItemTransactionEffect> effect) override;
};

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
    // The template for GameItemTransactionData::effect, or null if the item doesn't fly.
    virtual const TemplatePath* TryGetEffect(const GameItemId& gameItemId) const = 0;
};

struct RewardTransactionEffectDatabase : IRewardTransactionEffectDatabase {
    static constexpr auto path = "Rewards/RewardTransactionEffectDatabase";
    std::vector<RewardTransactionEffectInfo> effects;  // the first entry of an item wins
    TemplatePath defaultEffect;                        // for all others; may be empty

    void Members(MemberList& m);
    const TemplatePath* TryGetEffect(const GameItemId& gameItemId) const override;
};
