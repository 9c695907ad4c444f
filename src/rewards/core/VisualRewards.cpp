/*
 * Turns a reward package into the list of items to show, and runs the animations of its display.
 * CreateVisualReward sends each item through the converter registry, which passes it to the
 * converter for its domain. Each resulting item gets the amounts between which its counter will
 * run. RunRewardsFromTransform is separate from this: it starts the same step on all IVisualReward
 * components below a node.
 */
#include "VisualRewards.h"

#include "IVisualReward.h"
#include "RewardPackage.h"
#include "economy/grants/IGameItemAmountGetter.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"

#include <stdexcept>

// ---------------------------------------------------------------- converters
void VisualRewardItemConverterRegistry::Register(IVisualRewardItemConverter& converter) {
    // A second converter for a domain is refused, and the first one stays registered.
    if (!converters_.emplace(converter.DomainId(), &converter).second)
        throw std::logic_error(
            Format("There is already a converter for \"{0}\"", converter.DomainId()));
}

void VisualRewardItemConverterRegistry::ConversionWillStart(const GameItemAmount& item) {
    if (const auto found = converters_.find(item.id.domain); found != converters_.end())
        found->second->ConversionWillStart(item);
}

std::optional<std::vector<GameItemAmount>> VisualRewardItemConverterRegistry::TryConvert(
    const GameItemAmount& item) {
    const auto found = converters_.find(item.id.domain);
    // No value means that the item is shown as it is. An empty list from a converter means
    // something else: nothing is shown for the item.
    return found == converters_.end() ? std::nullopt : found->second->TryConvert(item);
}

// ---------------------------------------------------------------- displays
std::shared_ptr<VisualReward> VisualRewardFactory::CreateVisualReward(
    std::shared_ptr<const RewardPackage> rewardPackage) {
    // Copied, because rewardPackage is moved into the result before the items are converted.
    const std::vector<GameItemAmount> items = rewardPackage->gameItemsPackage.items;
    // All converters hear about their items before the first conversion starts.
    for (const GameItemAmount& item : items) converter_.ConversionWillStart(item);

    const auto reward = std::make_shared<VisualReward>();
    reward->rewardPackage = std::move(rewardPackage);
    for (const GameItemAmount& item : items)
        for (const GameItemAmount& shown :
             converter_.TryConvert(item).value_or(std::vector{item})) {
            // The amount owned now is the start of the count, so this has to run before the grant
            // is added. With 10 owned, a grant of 5 counts from 10 to 15. Repeated items all start
            // at 10 here; the controller adds them up later.
            const int held = ownedAmounts_.TryGetAmount(shown.id).value_or(0);
            reward->items.push_back({shown, held, held + shown.amount});
        }
    return reward;
}

// ---------------------------------------------------------------- openings
static Routine RunAll(std::vector<Routine> routines) {
    // With no routines this ends at once.
    if (!routines.empty()) co_yield FiberHelper::RunParallel(std::move(routines));
}

Routine VisualRewardRunner::RunRewardsFromTransform(Node& root,
                                                    Routine (IVisualReward::*functionGetter)()) {
    std::vector<Routine> routines;
    // Collects the components at the time of the call, so those added later don't take part. The
    // list is moved into RunAll, whose coroutine then owns the routines while they run.
    for (IVisualReward* const reward : root.FindAllBelow<IVisualReward>())
        routines.push_back((reward->*functionGetter)());
    return RunAll(std::move(routines));
}
