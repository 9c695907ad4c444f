/*
 * Checks what a LevelRewardItem shows before, during and after its multiplier animation. The
 * fixture is a screen written as text that also serves as the service for unlimited items. All
 * cases use the same node one after another, so Setup has to undo the amount, badge and colour
 * that the previous case left. The test steps the frames itself and reads the result back through
 * Seen.
 */
#include "economy/times/IUnlimitedItemsService.h"
#include "engine/canvas/image.h"
#include "engine/motion/register.h"
#include "level/end/LevelRewardItem.h"
#include "ui/views/WrittenScreen.h"

void RegisterItemVisualsClasses();
void RegisterLevelEndClasses();
void RegisterRewardIconClasses();

namespace {
struct LevelRewards : WrittenScreen, IUnlimitedItemsService {
    static void SetUpTestSuite() {
        RegisterOnce({RegisterMotion, RegisterItemVisualsClasses, RegisterRewardIconClasses,
                      RegisterLevelEndClasses});
    }

    void Add(const std::string&, TimeSpan, AnalyticsTag, std::string_view,
             std::string_view) override {}
    // The prefix alone decides whether an amount is shown as a time with the "Free" mark or as a
    // plain number.
    bool Exists(const std::string& item) const override { return item.starts_with("Unlimited"); }
    void Remove(const std::string&) override {}
    TimeSpan GetTimeLeft(const std::string&) const override { return {}; }

    // Gives the label followed by the names of the active marks, always in the order Badge, Free.
    std::string Seen() {
        std::string seen = node.FindNode("Amount")->Find<Text>()->Get();
        for (const char* name : {"Badge", "Free"})
            if (node.FindNode(name)->Active()) seen += std::string(" ") + name;
        return seen;
    }

    Node& node = Show(R"({ place: {}, children: {
        Icon: { GameItemWidget: {} }, Amount: { Text: {} }, Free: {}, Effect: { Particles: {} },
        From: { place: { x: 100, width: 9, height: 9 } }, To: { place: { width: 9, height: 9 } },
        Badge: { place: { width: 9, height: 9 }, Image: {}, Text: {} } },
        RewardIcon: { item: "Icon", amount: "Amount", unlimited: "Free" },
        LevelRewardItem: { icon: ".", pivotForEffects: "Icon",
            particles: "Effect", multiplierPivot: "Badge",
            multiplierLabel: "Badge", animateMultiplierFrom: "From", animateMultiplierTo: "To",
            multiplierAnimationDuration: 0.5, multiplierEffect: "Effect", scaleImpactPivot: "Amount",
            baseColorSet: { gradientTopColor: "#FF0000" },
            multiplierColorSet: { gradientTopColor: "#00FF00" },
            specialMultiplierColorSet: { gradientTopColor: "#0000FF" } } })");
    // Must stay below node, because members are initialized in the order of declaration and this
    // one is looked up in the finished screen.
    LevelRewardItem& item = *node.Find<LevelRewardItem>();
};
}  // namespace

// The amounts are the total, the base and the multiplier, then whether the multiplier is special.
// {150, 50, 3} starts as "50" with a badge and ends as "150" without it. Unlimited items show the
// total from the start: 7200 seconds read "2h" even while the badge is up. The colour ends as the
// base, multiplier or special set.
TEST_F(LevelRewards, MultiplierBadgeCountsUpToTheTotal) {
    const struct {
        const char* id;
        LevelRewardItem::Amounts amounts;
        const char *before, *after;
        Colour colour;
    } cases[] = {
        {"Coin", {50, 50, 1, false}, "50", "50", {1, 0, 0, 1}},
        {"Coin", {150, 50, 3, false}, "50 Badge", "150", {0, 1, 0, 1}},
        {"star", {2, 1, 2, true}, "1 Badge", "2", {0, 0, 1, 1}},
        {"UnlimitedBomb", {7200, 3600, 2, false}, "2h Badge Free", "2h Free", {0, 1, 0, 1}},
        {"UnlimitedLives", {3600, 3600, 1, false}, "1h", "1h", {1, 0, 0, 1}},
    };
    for (const auto& [id, amounts, before, after, colour] : cases) {
        item.Setup(*this, id, amounts);
        EXPECT_EQ(item.ItemId(), id);
        EXPECT_EQ(Seen(), before) << id;
        Fiber fiber(item.AnimateMultiplier());
        // Without a real multiplier there is no badge, and the item already shows its final state.
        if (amounts.multiplier > 1) {
            EXPECT_EQ(node.FindNode("Badge")->Find<Image>()->colour.b, 1);
            // A few frames into the animation the old amount must still stand.
            Frames(3);
            EXPECT_EQ(Seen(), before) << id;
        }
        fiber.Terminate();  // the animation goes on by itself
        Frames(12);
        EXPECT_EQ(Seen(), after) << id;
        EXPECT_EQ(node.FindNode("Amount")->Find<Text>()->colour, colour) << id;
    }
}
