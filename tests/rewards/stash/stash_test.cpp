// Tests what the stash shows of collections, and which items a wild card can bring.
#include "diagnostics/GivenConfig.h"
#include "engine/draw/picture.h"
#include "foundation/text/format.h"
#include "liveops/collections/ICollectableItemsGivers.h"
#include "rewards/stash/StashPresentation.h"
#include "story/customization/items/ICustomizationItemCollection.h"

#include <deque>
#include <gtest/gtest.h>

namespace {
struct Thing final : ICollectableItem, CustomizationItem {
    Thing(std::string name, bool isOwned) : owned(isOwned), key{"Hats", name} { id = name; }
    bool Collected() const override { return owned; }
    int Amount() const override { return owned; }
    const GameItemId& GetGameItemId() const override { return key; }
    const std::string& Domain() const override { return key.domain; }
    bool owned;
    const GameItemId key;
};

// "x.x." has four items, of which the player owns the first and the third.
struct Row final : ICollectableItemsCollection {
    Row(std::string name, std::string_view owned) : id(std::move(name)) {
        for (const char one : owned)
            all.push_back(&things.emplace_back(id + std::to_string(things.size() + 1), one == 'x'));
    }
    const std::string& Id() const override { return id; }
    const std::vector<const ICollectableItem*>& Items() const override { return all; }
    GameItemsPackage Rewards() const override { return {}; }
    int TotalItems() const override { return int(all.size()); }
    int UnlockLevel() const override { return 0; }
    bool IsUnlocked() const override { return true; }
    int GetAmountCollected() const override {
        return int(std::ranges::count_if(all, &ICollectableItem::Collected));
    }
    bool IsCompleted() const override { return GetAmountCollected() == TotalItems(); }
    void SetCollected() override {}
    bool IsCollected() const override { return false; }
    std::vector<const ICollectableItem*> GetUncollectedItems() const override { return {}; }
    std::string id;
    std::deque<Thing> things;
    std::vector<const ICollectableItem*> all;
};

struct Stash : testing::Test,
               ICollectableItemsModel,
               ICollectableItemsRewardGiver,
               ICustomizationItemCollection {
    void Add(const std::string& id, std::string_view owned) {
        const Row& row = rows.emplace_back(id, owned);
        StashCollectionData data{.collectionId = id, .background = &picture};
        for (const Thing& one : row.things) data.items.push_back({one.key, "hats"});
        visuals.stashCollectionData.push_back(data);
    }
    std::string Offered() const {
        std::string all;
        for (const auto& one : wildCards.GetCollections()) {
            all += one.StashCollectionData().collectionId + ":";
            for (const auto* const item : one.GetUncollectedItems())
                all += item->GetGameItemId().item.substr(1);
            all += ' ';
        }
        return all;
    }

    std::vector<std::string> GetAllIds() const override {
        std::vector<std::string> ids;
        for (const Row& one : rows) ids.push_back(one.id);
        return ids;
    }
    ICollectableItemsCollection* GetCollection(std::string_view id) const override {
        return &*std::ranges::find(rows, id, &Row::id);
    }
    int ConvertedItemPoints() const override { return 0; }
    int ConvertedItemPointsNeededForUniqueCard() const override { return 0; }
    int NewItemPoints() const override { return 0; }
    bool AnyCollectionHasRewardReady() const override { return false; }
    void Give(ICollectableItemsCollection&) override {}
    void RegisterProvider(const ICustomizationItemProvider&) override {}
    const CustomizationItem* GetItem(const GameItemId& id) const override {
        for (const Row& row : rows)
            for (const Thing& one : row.things)
                if (one.key == id && id.item != unknown) return &one;
        return nullptr;
    }
    std::vector<const CustomizationItem*> GetAllItems() const override { return {}; }
    GameItemId FindItem(const std::string&) const override { return {}; }

    mutable std::deque<Row> rows;
    std::string unknown;
    const Picture picture{};
    StashVisualsDatabase visuals;
    GivenConfig<StashConfig> config;
    CollectableItemsPresentationModel collections{*this, visuals, *this, *this};
    WildCardCollectionsPresentationModel wildCards{collections, config};
};
}  // namespace

TEST_F(Stash, OffersNearlyCompleteCollectionsFirst) {
    Add("a", "...");
    Add("b", "xx");
    Add("c", ".x");
    Add("d", ".x..x...x.");
    Add("e", ".x.");
    EXPECT_EQ(Offered(), "") << "the configuration allows none";
    EXPECT_FALSE(wildCards.AreAllCompleted());
    config->MaxCollectionsShownInWildCardView = 3;
    EXPECT_EQ(Offered(), "c:1 e:13 a:123 ");
    config->MaxCollectionsShownInWildCardView = 9;
    EXPECT_EQ(Offered(), "c:1 e:13 a:123 d:134678 ") << "at most six items";
    for (Row& row : rows)
        for (Thing& one : row.things) one.owned = true;
    EXPECT_TRUE(wildCards.AreAllCompleted());
}

TEST_F(Stash, LeavesOutCollectionsAndItemsWithoutVisuals) {
    Add("a", "...");
    Add("b", "...");
    Add("c", "...");
    visuals.stashCollectionData[0].background = nullptr;
    visuals.stashCollectionData[1].collectionId = "other";
    visuals.stashCollectionData[2].items.pop_back();
    unknown = "c1";
    const auto shown = collections.GetCollections();
    ASSERT_EQ(shown.size(), 2) << "the background is optional";
    const auto items = shown.back().GetItems();
    ASSERT_EQ(items.size(), 1);
    EXPECT_EQ(items.front().customizationItem->id, "c2");
    EXPECT_EQ(items.front().stashCollectionItemData->category, "hats");
}
