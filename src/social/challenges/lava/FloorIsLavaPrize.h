// Pays the player's prize. It's marked as paid and given in the same call, so it can't be lost or
// given twice. Only the flight of the icons takes time.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <memory>

struct IBattleRoyaleActivator;
struct IBattleRoyaleProgression;
struct IBattleRoyaleRewards;
struct IRewardFlowFactory;
struct IVisualRewardFactory;
struct VisualReward;

class FloorIsLavaPrize {
public:
    using Paid = std::shared_ptr<VisualReward>;  // null if there was nothing to pay

    FloorIsLavaPrize(IBattleRoyaleRewards& rewards, const IBattleRoyaleProgression& progression,
                     IBattleRoyaleActivator& activator, IVisualRewardFactory& visualRewardFactory,
                     IRewardFlowFactory& rewardFlowFactory);

    bool IsUnpaid() const;  // won, and not paid yet
    Paid Pay() const;
    Routine PresentRewards(Paid paid) const;
    // Shows a prize that was paid because the run ended before the player collected it.
    Routine PresentUnclaimed();

private:
    IBattleRoyaleRewards& rewards_;
    const IBattleRoyaleProgression& progression_;
    IVisualRewardFactory& visualRewardFactory_;
    IRewardFlowFactory& rewardFlowFactory_;
    Paid unclaimed_;
    const Connection runEnded_;
};
