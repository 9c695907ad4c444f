#include "RewardCanvasTest.h"
#include "rewards/core/RewardIcon.h"

namespace {
using enum RewardIconContext;

struct RewardIconsTest : RewardCanvasTest {
    RewardIconsTest() {
        files["Rewards/RewardIconDatabase"] = R"({ icons: [
            { context: "Default", iconTemplate: "Icon" }, { context: "Tooltip", iconTemplate: "Small" },
            { context: "Default", iconTemplate: "Small" }] })";
        files["Icon"] =
            R"({ place: {}, RewardIcon: { item: "Item", amount: "Amount", unlimited: "Badge" },
            children: { Item: { GameItemWidget: {} }, Amount: { Text: {} }, Badge: {} } })";
        files["Small"] = R"({ like: "Icon" })";
    }

    std::string Seen(RewardIconContext context, const char* id, int amount) {
        GameItemAmount item{{}, amount};
        FromText(id, item.id);
        const auto icon = icons.iconFactory.TryCreateIcon(context, item);
        if (!icon) return "none";
        const RewardIcon* const parts = icon->Find<RewardIcon>();
        if (!parts) return icon->name;
        EXPECT_EQ(parts->itemWidget->Item(), item.id);
        return icon->name + " " + parts->amountLabel->Get() +
               (parts->unlimitedBadge->ActiveSelf() ? " badge" : "");
    }
};
}  // namespace

TEST_F(RewardIconsTest, ShowAmountsTimesAndABadgeForUnlimitedBoosters) {
    const struct {
        RewardIconContext context;
        const char* id;
        int amount;
        const char* seen;
    } cases[] = {{Default, "Inventory.Coin", 1250, "Icon 1250"},
                 {Tooltip, "Inventory.Coin", 1, "Small 1"},
                 {Collect, "Inventory.Coin", 1, "none"},
                 {Default, "Inventory.BoosterBomb_Unlimited", 3600, "Icon 1h badge"},
                 {Default, "LivesManager.UnlimitedLives", 5400, "Icon 1h 30m"},
                 {Default, "LivesManager.ExtraLives", 1, "Icon 1"},
                 {Default, "MysteryBox.UnlimitedLives", 60, "Icon 60"}};
    for (const auto& c : cases) EXPECT_EQ(Seen(c.context, c.id, c.amount), c.seen) << c.id;
}

TEST_F(RewardIconsTest, RegisteredProvidersOverrideTheDefaultIcons) {
    struct Boxes : IRewardIconFactory {
        std::unique_ptr<Node> TryCreateIcon(RewardIconContext context,
                                            const GameItemAmount& item) override {
            if (context != Default || item.id.domain != "MysteryBox") return nullptr;
            return std::make_unique<Node>("Box");
        }
        std::optional<std::string> TryGetItemName(const GameItemAmount& item) const override {
            return item.id.domain == "MysteryBox" ? std::optional<std::string>("Box")
                                                  : std::nullopt;
        }
    } boxes;
    EXPECT_EQ(icons.iconFactory.TryGetItemName({{"MysteryBox", "Small"}, 1}), std::nullopt);
    icons.iconFactory.Register(boxes);
    EXPECT_EQ(Seen(Default, "MysteryBox.Small", 1), "Box");
    EXPECT_EQ(Seen(Tooltip, "MysteryBox.Small", 1), "Small 1");
    EXPECT_EQ(Seen(Default, "Inventory.Coin", 1), "Icon 1");
    EXPECT_EQ(icons.iconFactory.TryGetItemName({{"MysteryBox", "Small"}, 1}), "Box");

    struct Doubled : IRewardIconAmountTextProvider {
        std::optional<std::string> TryGetAmountText(const GameItemAmount& item) const override {
            return item.amount == 2 ? std::optional<std::string>("×2") : std::nullopt;
        }
    } doubled;
    icons.amountTexts.Register(doubled);
    EXPECT_EQ(Seen(Default, "Inventory.star", 2), "Icon ×2");
    EXPECT_EQ(Seen(Default, "LivesManager.UnlimitedLives", 2), "Icon 2s");
}
