/*
 * Checks that the first use of an item brings a gift once the player accepts the choice. The
 * fixture itself stands in for the random source, the distributor and the reward displays, and
 * records what they are asked to do in the call log. A test applies an item through applied and
 * then calls Accept, which raises the event, runs the flow that follows and returns the log as
 * text. The value of picked decides which configured package is drawn.
 */
#include "diagnostics/GivenConfig.h"
#include "economy/items/OwnedItems.h"
#include "foundation/call_log.h"
#include "foundation/fibers/fiber.h"
#include "rewards/core/LoggingRewards.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/customization/gifts/FirstUseGifts.h"
#include "story/customization/items/AppliedItemsModel.h"

#include <gtest/gtest.h>

namespace {
struct FirstUseGifts : testing::Test,
                       OwnedItems,
                       IRandom,
                       IGameItemsDistributor,
                       LoggingRewardDisplays {
    FirstUseGifts()
        : OwnedItems([](SettingsSections& sections) {
              sections.Add<AppliedVariationsPersistableState>("appliedVariations", Table::Private);
          }) {
        // Index 0 gives 10 coins, index 1 has no items and index 2 gives 20 coins.
        config->rewards = {{{.items = {{{"Inventory", "Coin"}, 10}}}},
                           {},
                           {{.items = {{{"Inventory", "Coin"}, 20}}}}};
    }

    float GetNextFloat() override { return 0; }
    float RangeFloat(float, float) override { return 0; }
    // The upper bound must equal the number of configured packages, here 3. A draw from an emptied
    // configuration would fail this check.
    int Range(int from, int to) override {
        EXPECT_EQ(from, 0);
        EXPECT_EQ(to, 3);
        return picked;
    }
    // Reads the first item of the package, so a package without items must not get this far.
    void Distribute(const GameItemsDistributionPackage& given) override {
        AddToLog(Format("{0}:{1}", given.descriptionOfOrigin, given.package.items.front().amount));
        commonName = given.commonName;
    }
    Flow CreateAutoOpenFlow(Reward) override { return std::make_shared<LoggingFlow>("shown"); }

    // Returns what happens at once, and then what happens when the view has closed.
    std::string Accept(const char* thing) {
        const SharedCustomizable accepted = TestCustomizable::Make(thing, {});
        events.SelectionAccepted.Raise(accepted);
        const std::string atOnce = TakeLog();
        // The fiber is in the manual bucket, so it is stepped here. Ten steps are the limit, and
        // the check after them catches a flow that never ends.
        Fiber fiber(events.CustomizableSelectedFlow.InvokeAll(accepted), FiberBucket::Manual);
        for (int i = 0; i < 10; ++i) fiber.Step();
        EXPECT_TRUE(fiber.IsTerminated());
        const std::string later = TakeLog();
        // When nothing was logged in either part the result is "", which is how the tests
        // recognise that there was no gift.
        return later.empty() ? atOnce : atOnce + ", " + later;
    }

    int picked = 0;
    std::string commonName;
    GivenConfig<CustomizationItemRewardsConfig> config;
    IChooseCustomizationFlowEvents events;
    AppliedItemsModel applied{document};
    const CustomizationItemRewardServices services{*this, *this, *this};
    const CustomizationItemRewardGetter getter{config, *this};
    // Declared last because it is built from the services, getter, events and model above it.
    const CustomizationItemRewardsController controller{services, getter, events, applied};
};
}  // namespace

TEST_F(FirstUseGifts, AreGivenForTheFirstUseOfAnItem) {
    const std::string ten = "display CustomizationItemReward:10, shown";
    EXPECT_EQ(Accept("scarf"), "") << "nothing was put on";
    applied.ApplyItem("scarf", "harbour-scarf");
    EXPECT_EQ(Accept("hat"), "") << "this choice is for something else";
    EXPECT_EQ(Accept("scarf"), ten) << "a choice for something else must not lose the gift";
    EXPECT_EQ(Accept("scarf"), "");
    applied.ApplyItem("scarf", "harbour-scarf");
    EXPECT_EQ(Accept("scarf"), "") << "it isn't the first time";
    applied.ApplyItem("scarf", "silk-scarf");
    applied.ApplyItem("hat", "top-hat");
    // Applying the hat replaced the scarf's waiting gift, so accepting the scarf brings nothing,
    // although silk-scarf had never been used before.
    EXPECT_EQ(Accept("scarf"), "") << "only the latest item brings a gift";
    EXPECT_EQ(Accept("hat"), ten);
    EXPECT_EQ(commonName, "top-hat on hat") << "a merge counts it once";
}

TEST_F(FirstUseGifts, AreDrawnFromTheConfiguration) {
    const auto accept = [this](int index) {
        picked = index;
        // The index doubles as the item's id, so each call applies an item that hasn't been used
        // yet and is entitled to a gift.
        applied.ApplyItem("hat", std::to_string(index));
        return Accept("hat");
    };
    EXPECT_EQ(accept(2), "display CustomizationItemReward:20, shown");
    EXPECT_EQ(accept(1), "") << "a package without items";
    config->rewards.clear();
    // With no packages left there must be no draw at all, since Range expects an upper bound of 3.
    EXPECT_EQ(accept(0), "");
}
