// Pays what the player has won. It is marked and given in one call, so that it can't be lost or
// given twice; only the flight of its icons takes time.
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
    using Paid = std::shared_ptr<VisualReward>;  // none: there was nothing to pay

    FloorIsLavaPrize(IBattleRoyaleRewards& rewards, const IBattleRoyaleProgression& progression,
                     IBattleRoyaleActivator& activator, IVisualRewardFactory& visualRewardFactory,
                     IRewardFlowFactory& rewardFlowFactory);

    bool IsOpen() const;  // won, and not paid yet
    Paid Pay() const;
    Routine PresentRewards(Paid paid) const;
    // What was paid because the run has ended before the player came for it.
    Routine PresentUnclaimed();

private:
    IBattleRoyaleRewards& rewards_;
    const IBattleRoyaleProgression& progression_;
    IVisualRewardFactory& visualRewardFactory_;
    IRewardFlowFactory& rewardFlowFactory_;
    Paid unclaimed_;
    const Connection runEnds_;
};
