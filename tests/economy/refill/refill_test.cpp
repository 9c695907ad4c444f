/*
 * Runs quick refills against a fixture that is shop, reward factory and flow factory in one. The
 * calls that matter append their words to the shared string told, so one comparison checks both
 * what was called and in which order. The display is prepared before the shop is asked, the flow
 * runs after a paid purchase, and the event comes last.
 */
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/refill/QuickRefill.h"
#include "economy/refill/QuickRefillWidget.h"
#include "economy/shop/IShop.h"
#include "economy/shop/Purchase.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/format.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"

#include <gtest/gtest.h>

namespace {
// Records everything that happens, in order.
struct RefillTest : testing::Test, IShop, IVisualRewardFactory, IRewardFlowFactory {
    struct Flow : IFlow {
        explicit Flow(std::string& told) : told(told) {}
        Routine Run() override {
            told += "shown ";
            co_return;
        }
        std::string& told;
    };

    Routine Purchase(const ::Purchase& purchase, std::string analyticsTag,
                     EnumeratorResult<CompletedPurchaseResult> result) override {
        told += Format("{0} for {1} ", purchase.Rewards.items.size(), analyticsTag);
        result.value.Success = isPaid;
        // The answer is already set, but the routine stays alive for three more steps, which
        // leaves the purchase pending when Buy is called again.
        for (int i = 0; i < 3; ++i) co_yield NextStep;
    }
    Routine Purchase(const ::Purchase&, std::string, EnumeratorResult<PurchaseResult>) override {
        return {};
    }
    std::shared_ptr<VisualReward> CreateVisualReward(
        std::shared_ptr<const RewardPackage> package) override {
        told += Format("display of {0} ", package->gameItemsPackage.items.size());
        return std::make_shared<VisualReward>();
    }
    std::shared_ptr<IFlow> CreateFlow(std::shared_ptr<VisualReward>) override { return {}; }
    // Of the four flow makers this one alone returns a flow, so "shown" also tells which kind was
    // asked for.
    std::shared_ptr<IFlow> CreateAutoOpenFlow(std::shared_ptr<VisualReward>) override {
        return std::make_shared<Flow>(told);
    }
    std::shared_ptr<IFlow> CreateAutoOpenClaimFlow(std::shared_ptr<VisualReward>) override {
        return {};
    }
    std::shared_ptr<IFlow> CreateFloatAwayFlow(std::shared_ptr<VisualReward>, Ref<Node>) override {
        return {};
    }

    std::string told;
    bool isPaid = true;
};
}  // namespace

TEST_F(RefillTest, OnlyAddedMovesAreReportedInTheEvent) {
    QuickRefill refill(*this, *this, *this);
    const Connection heard = refill.events.OnRefill.Connect([this](const QuickRefillEventData& e) {
        told += Format("{0} moves, {1}", e.NumberOfMovesAdded,
                       e.Result == RefillResult::Succeeded ? "ok" : "failed");
    });
    const GameItemAmount three{{"Inventory", "Moves"}, 3}, five{{"Inventory", "Moves"}, 5},
        bomb{{"Inventory", "BoosterBomb"}, 1};
    // The display counts the entries that aren't moves, the shop the whole list: three, bomb and
    // five give 1 and 3. The event then reports 5 moves, not the sum 8. With moves alone no
    // display is made, and a failed payment shows nothing.
    const struct {
        std::vector<GameItemAmount> rewards;
        bool isPaid;
        const char* told;
    } cases[] = {
        {{three, bomb, five}, true, "display of 1 3 for QuickRefill shown 5 moves, ok"},
        {{bomb}, true, "display of 1 1 for QuickRefill shown 0 moves, ok"},
        {{five}, true, "1 for QuickRefill 5 moves, ok"},
        {{five, bomb}, false, "display of 1 2 for QuickRefill 0 moves, failed"},
    };
    for (const auto& c : cases) {
        const auto offer = std::make_shared<QuickRefillConfig>();
        offer->Rewards.items = c.rewards;
        isPaid = c.isPaid;
        refill.Buy(offer);
        // The first purchase is still running, so this call must add nothing to the text.
        refill.Buy(offer);  // pressed once more
        for (int i = 0; i < 10; ++i) FiberCtrl::Step();
        EXPECT_EQ(std::exchange(told, ""), c.told);
    }
}
