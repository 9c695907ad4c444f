// Grants presents for what players do outside the game: following a link, taking a survey,
// subscribing to the newsletter. A present is marked as paid and granted in the same frame, and
// only then shown. So it's paid exactly once, even if the game is killed.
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
    // AsNeeded doesn't wrap a single item that has an icon of its own.
    enum class Wrapping : std::uint8_t { AsNeeded, Always };
    struct Texts {
        std::string title, subtitle;
    };

    PaidPresents(IVisualRewardFactory& visualRewardFactory, IGameItemsDistributor& distributor,
                 IRewardFlowFactory& rewardFlowFactory, const ILocalDataCache& playersDocument)
        : visualRewardFactory_(visualRewardFactory),
          distributor_(distributor),
          rewardFlowFactory_(rewardFlowFactory),
          playersDocument_(playersDocument) {}

    // False while another player's save is waiting for the next start. It will replace the current
    // one, so the present would be lost.
    bool CanPay() const;
    using Paid = std::shared_ptr<VisualReward>;  // null if the present is empty
    Paid Pay(const GameItemsDistributionPackage& present, const std::function<void()>& mark,
             Wrapping wrapping) const;

    Routine Unpack(Paid paid, Texts words) const;  // one tap opens it, another takes everything
    Routine Show(Paid paid) const;                 // already opened

private:
    IVisualRewardFactory& visualRewardFactory_;
    IGameItemsDistributor& distributor_;
    IRewardFlowFactory& rewardFlowFactory_;
    const ILocalDataCache& playersDocument_;
};
