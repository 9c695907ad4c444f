// Shows one reward within somebody else's view: initialize it, open it, let it fly.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct GameItemId;
struct IRewardTransactionTarget;
struct VisualReward;

enum class RewardState { WaitForInput, Open, Claim };
// The caller sets it, the controller watches it.
using RewardStateWriter = EnumeratorResult<RewardState>;

struct IRewardWidgetController {
    virtual ~IRewardWidgetController() = default;
    Event<const GameItemId&> RewardIconEffectEnded;

    // The targets now show what was held before. Only the first call counts.
    virtual void Initialize(Node& anchor,
                            std::vector<Ref<IRewardTransactionTarget>> transactionTargets) = 0;
    virtual void HidePackage() = 0;
    virtual void ShowItems() = 0;
    virtual Routine RunOpenFlow(RewardStateWriter state) = 0;  // waits for Open
    virtual Routine RunOpen() = 0;
    // Something more flies along. Its icons stand on a node of their own until then.
    virtual void TakeAlong(std::shared_ptr<VisualReward> more, Node& anchor) = 0;
    virtual Routine RunClaimFlow() = 0;  // the items fly; the targets show what is held
    // The same for those who end before the claim does.
    virtual void ShowHeldAmounts() = 0;
};

struct IRewardWidgetControllerFactory {
    virtual ~IRewardWidgetControllerFactory() = default;
    virtual std::unique_ptr<IRewardWidgetController> CreateRewardWidgetController(
        std::shared_ptr<VisualReward> reward) = 0;
};
