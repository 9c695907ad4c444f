// Pays for what players do outside the game: a link, a survey, a letter. What earns the present is
// marked in the very frame in which it is given, so that it is paid once, whenever the game ends.
// Only then is it shown.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/fibers/routine.h"

#include <functional>
#include <memory>

struct IGameItemsDistributor;
struct ILocalDataCache;
struct IRewardFlowFactory;
struct IVisualRewardFactory;
struct VisualReward;

class PaidPresents {
public:
    enum class Wrapping : std::uint8_t { AsNeeded, Always };  // a single icon needs no parcel
    struct Words {
        std::string title, subtitle;
    };

    PaidPresents(IVisualRewardFactory& visualRewardFactory, IGameItemsDistributor& distributor,
                 IRewardFlowFactory& rewardFlowFactory, const ILocalDataCache& playersDocument)
        : visualRewardFactory_(visualRewardFactory),
          distributor_(distributor),
          rewardFlowFactory_(rewardFlowFactory),
          playersDocument_(playersDocument) {}

    // Not while another player's progress waits for the next start: it would be lost.
    bool CanPay() const;
    using Paid = std::shared_ptr<VisualReward>;  // null: there was nothing in it
    Paid Pay(const GameItemsDistributionPackage& present, const std::function<void()>& mark,
             Wrapping wrapping) const;

    Routine Unpack(Paid paid, Words words) const;  // a touch opens it, another one takes all
    Routine Show(Paid paid) const;                 // open already

private:
    IVisualRewardFactory& visualRewardFactory_;
    IGameItemsDistributor& distributor_;
    IRewardFlowFactory& rewardFlowFactory_;
    const ILocalDataCache& playersDocument_;
};
