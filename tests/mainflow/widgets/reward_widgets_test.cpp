#include "engine/motion/register.h"
#include "mainflow/widgets/CollectableItemCard.h"
#include "mainflow/widgets/RewardWidgets.h"
#include "mainflow/widgets/TabRegion.h"
#include "story/customization/RarityIcon.h"
#include "story/rendering/textures/TextureWidget.h"
#include "ui/views/WrittenScreen.h"

#include <cmath>

void RegisterRarityClasses();
void RegisterRewardWidgetClasses();
void RegisterTextureClasses();

namespace {
struct RewardWidgets : WrittenScreen {
    static void SetUpTestSuite() {
        RegisterOnce({RegisterMotion, RegisterRarityClasses, RegisterRewardWidgetClasses,
                      RegisterTextureClasses});
    }
};

struct Bag : RewardWidgets {
    int Place() const { return int(std::lround(pivot.position.x)); }

    Node& node = Show(R"({ place: {}, AllRewardsWidgetWithNoAmount: {
        collectPosition: "Bag", ignoreInventoryIds: ["Coin"], visualCollectPivot: "Bag",
        visualCollectPivotIn: "In", animateVisualCollectPivotDuration: 0.25,
        delayBeforeAnimatingOut: 0.25, impactScaleDuration: 0.25,
        impactScaleCurve: { keys: [{ value: 2 }, { time: 1, value: 3 }] } },
        children: { Bag: { place: { width: 9, height: 9 } }, In: { place: { x: -80, width: 9, height: 9 } } } })");
    AllRewardsWidgetWithNoAmount& widget = *node.Find<AllRewardsWidgetWithNoAmount>();
    Node& pivot = *node.FindNode("Bag");
    Node &first = screen.AddChild("First"), &second = screen.AddChild("Second");
};
}  // namespace

TEST_F(Bag, IsOnTheScreenWhileSomethingFliesToIt) {
    EXPECT_TRUE(widget.SupportsId("Other.Coin"));
    EXPECT_FALSE(widget.SupportsId("Coin"));

    widget.VisualItemHasMovedToPosition(first);  // was never announced
    for (Node* const item : {&first, &first, &second})
        widget.VisualItemWillMoveToCollectPosition(*item);
    Frames(2);
    EXPECT_EQ(Place(), -40);
    Frames(3);
    EXPECT_EQ(Place(), -80);
    widget.VisualItemHasMovedToPosition(first);
    Frames(9);
    EXPECT_EQ(Place(), -80);
    second.Destroy();  // it will never arrive
    Frames(3);
    EXPECT_EQ(Place(), -80);
    Frames(4);
    EXPECT_EQ(Place(), 0);

    // If an item lands while the bag is still moving in, the bag stays until the next item has
    // landed.
    widget.VisualItemWillMoveToCollectPosition(first);
    widget.VisualItemHasMovedToPosition(first);
    Frames(12);
    EXPECT_EQ(Place(), -80);
    widget.VisualItemWillMoveToCollectPosition(first);
    widget.VisualItemHasMovedToPosition(first);
    Frames(12);
    EXPECT_EQ(Place(), 0);
}

TEST_F(Bag, PulsesOnceAtATime) {
    for (int i = 0; i < 2; ++i) {
        widget.TriggerImpactEffect();
        Frames(1);
        EXPECT_GE(pivot.scale.x, 2);
    }
    Frames(3);
    EXPECT_EQ(pivot.scale.x, 1);
}

TEST_F(RewardWidgets, ACardShowsWhatItIsGiven) {
    struct Hat : ICollectableItem {
        const GameItemId& GetGameItemId() const override { return id; }
        bool Collected() const override { return false; }
        int Amount() const override { return 0; }
        GameItemId id{"Accessories", "straw-hat"};
    } hat;
    const StashCollectionItemData data{hat.id, "hats"};
    struct HatItem final : CustomizationItem {
        const std::string& Domain() const override { return domain; }
        const std::string domain = "Accessories";
    } item;
    item.rarity = Rarity::Superb;

    files["Figures/card"] =
        R"({ parts: [], animations: { Turn: { length: 2 }, Unselected_selected: { length: 1 } } })";
    Node& node = Show(R"({ place: {}, Figure: { figure: "card" }, children: {
        Rarity: { Image: {} }, Category: { Image: {} }, Texture: { TextureWidget: {} } },
        RarityIcon: { image: "Rarity", sprites: [{ rarity: "superb" }] },
        CollectableItemCard: { skeletonAnimation: ".", rarityIcon: ".", textureWidget: "Texture",
            categoryImage: "Category",
            categorySprites: [{ categories: ["shoes"] }, { categories: ["gloves", "hats"] }] } })");
    auto& card = *node.Find<CollectableItemCard>();
    Figure& figure = *node.Find<Figure>();
    card.Initialize({&hat, &data, &item});
    EXPECT_EQ(node.FindNode("Texture")->Find<TextureWidget>()->TextureId(), "straw-hat");
    EXPECT_TRUE(node.FindNode("Rarity")->Active());
    const auto seen = [&] {
        Frames(2);
        return figure.Current(0)->Time();
    };
    EXPECT_EQ(seen(), 2);
    card.ShowBack();
    EXPECT_EQ(seen(), 0);
    card.AnimateTurn();
    EXPECT_EQ(seen(), 0.25f);
    card.AnimateUnselected();
    EXPECT_EQ(seen(), 0.75f);

    card.Initialize({&hat, nullptr, nullptr});
    EXPECT_FALSE(node.FindNode("Rarity")->Active());
}

TEST_F(RewardWidgets, ARegionHasOneSelectedTab) {
    const auto tab = [](const std::string& id) {
        return id + ": { place: { width: 9, height: 9 }, SelectableTab: { identifier: \"" + id +
               "\", selected: \"" + id + "/On\", deselected: \"" + id +
               "/Off\" }, children: { On: {}, Off: {} } },";
    };
    Node& node = Show("{ place: {}, TabRegion: {}, children: {" + tab("A") + tab("B") + "} }");
    auto& region = *node.Find<TabRegion>();
    std::string heard;
    const Connection selected =
        region.TabSelected.Connect([&] { heard += region.SelectedTabIdentifier(); });
    Frames(1);
    node.FindNode("B")->Call("Select");
    node.FindNode("B")->Call("Select");
    EXPECT_EQ(heard, "AB") << "each change is reported once";
    EXPECT_TRUE(node.FindNode("B/On")->ActiveSelf() && !node.FindNode("A/On")->ActiveSelf());
    node.FindNode("B")->Destroy();
    Frames(3);
    EXPECT_EQ(region.SelectedTabIdentifier(), "A");
}
