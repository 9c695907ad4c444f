// Shows one reward within another view: call Initialize, then open the reward and let it fly.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct GameItemId;
struct IRewardTransactionTarget;
struct VisualReward;

enum class RewardState { WaitForInput, Open, Claim };
// Set by the caller, read by the controller.
using RewardStateWriter = EnumeratorResult<RewardState>;

struct IRewardWidgetController {
    virtual ~IRewardWidgetController() = default;
    Event<const GameItemId&> RewardIconEffectEnded;

    // Sets the targets to the amounts from before the grant. Only the first call has an effect.
    virtual void Initialize(Node& anchor,
                            std::vector<Ref<IRewardTransactionTarget>> transactionTargets) = 0;
    virtual void HidePackage() = 0;
    virtual void ShowItems() = 0;
    virtual Routine RunOpenFlow(RewardStateWriter state) = 0;  // waits until state is Open
    virtual Routine RunOpen() = 0;
    // Adds another reward that flies with this one. Until then its icons are on the anchor.
    virtual void AddReward(std::shared_ptr<VisualReward> more, Node& anchor) = 0;
    virtual Routine RunClaimFlow() = 0;  // the items fly; then the targets show what the player has
    // Makes the targets show what the player has. Call this if you stop before RunClaimFlow has
    // ended.
    virtual void ShowCurrentAmounts() = 0;
};

struct IRewardWidgetControllerFactory {
    virtual ~IRewardWidgetControllerFactory() = default;
    virtual std::unique_ptr<IRewardWidgetController> CreateRewardWidgetController(
        std::shared_ptr<VisualReward> reward) = 0;
};
