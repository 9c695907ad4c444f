// New items fill collections. Duplicates become points, and points become cards.
#include "diagnostics/GivenConfig.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/items/OwnedItems.h"
#include "foundation/call_log.h"
#include "level/next/IMainProgressionModel.h"
#include "liveops/collections/CollectableItemsSystem.h"
#include "liveops/collections/LumoraCollectableItems.h"
#include "story/customization/items/IAppliedItemsModel.h"
#include "story/customization/items/ICustomizationItemCollection.h"
#include "story/customization/items/ICustomizationItemsModel.h"

#include <gtest/gtest.h>

namespace {
using State = CollectableItemsPersistableState;

struct Drawer final : ICollectableItemsInventoryProvider {
    bool HasUnlockedItem(const GameItemId& id) const override { return Count(id) > 0; }
    int AvailableItems(const GameItemId& id) const override { return Count(id); }
    int GetItemPointWorth(const GameItemId&) const override { return worth; }
    void Add(const GameItemId& id, int amount) {
        const int before = std::exchange(owned[id.item], owned[id.item] + amount);
        EarnedGameItem.Raise({{id, amount}, before > 0});
    }
    int Count(const GameItemId& id) const {
        const auto found = owned.find(id.item);
        return found == owned.end() ? 0 : found->second;
    }
    std::map<std::string, int> owned;
    int worth = 4;
};

struct Collections : testing::Test, IGameItemsDistributor, IMainProgressionModel {
    void Distribute(const GameItemsDistributionPackage& given) override {
        for (const GameItemAmount& one : given.package.items) {
            AddToLog(Format("{0}:{1}", one.id.item, one.amount));
            if (one.id.domain == "Fabrics") drawer.Add(one.id, one.amount);
        }
    }
    int GetProgress() const override { return 7; }

    std::string Points() const {
        return Format("{0} {1}", model.ConvertedItemPoints(), model.NewItemPoints());
    }
    void Begin(int points, int cards) {
        state.Get()->ConvertedItemPoints = points;
        state.Get()->NewItemPoints = cards;
    }

    OwnedItems player{[](SettingsSections& s) { s.Add<State>("gac", Table::Private); }};
    UserSettingsGetter<State> state{player.document};
    GivenConfig<CollectableItemsConfig> config;
    Drawer drawer;
    CollectableItemsSystem system{player.document, state, config, drawer, *this, *this};
    CollectableItemsModel& model = system.collectableItemsModel;
    ICollectableItemsCollection& sewing = *model.GetCollection("Sewing");
    const GameItemId dots{"Fabrics", "fabric-dots"}, unknown{"Fabrics", "fabric-unknown"};
};
}  // namespace

TEST_F(Collections, UnlockNewThingsAndTurnAllOthersIntoPoints) {
    const Connection unlocked =
        model.ItemUnlocked.Connect([this](const auto& in, const auto& item) {
            AddToLog(Format("{0}/{1}@{2}", in.Id(), item.GetGameItemId().item,
                            model.ConvertedItemPoints()));
        });
    config->ConvertedItemPointsNeededForNewCardPoint = 10;
    Begin(7, 0);
    drawer.Add(dots, 3);
    EXPECT_EQ(TakeLog(), "Sewing/fabric-dots@7")
        << "the item is unlocked before duplicates are counted";
    EXPECT_EQ(Points(), "5 1") << "7 and two copies of 4";
    drawer.Add(dots, 1);
    EXPECT_EQ(Points(), "9 1");
    drawer.Add(unknown, 1);
    EXPECT_EQ(Points(), "3 2") << "outside collections, the first copy counts as well";
    EXPECT_EQ(TakeLog(), "");

    drawer.worth = 2'000'000'000;
    drawer.Add(dots, 2'000'000'000);
    EXPECT_EQ(model.NewItemPoints(), std::numeric_limits<int>::max());

    config->ConvertedItemPointsNeededForNewCardPoint = 0;
    drawer.worth = 50;
    Begin(0, 0);
    drawer.Add(dots, 1);
    EXPECT_EQ(Points(), "50 0") << "cards are off";
}

TEST_F(Collections, GiveTheirRewardWhenAllIsThere) {
    config->CollectionConfig = {{"Sewing", {.items = {{{"Inventory", "Coin"}, 300}}}, 8},
                                {"Sewing", {}, 0}};
    EXPECT_FALSE(sewing.IsUnlocked());
    EXPECT_TRUE(model.GetCollection("Pantry")->IsUnlocked())
        << "the configuration has no entry for it";
    EXPECT_EQ(model.GetCollection("sewing"), nullptr);
    EXPECT_FALSE(model.AnyCollectionHasRewardReady());
    for (const auto* const item : sewing.GetUncollectedItems())
        drawer.Add(item->GetGameItemId(), 1);
    EXPECT_TRUE(sewing.IsCompleted());
    EXPECT_TRUE(model.AnyCollectionHasRewardReady());

    const Connection given = system.collectableItemsRewardGiver.CollectionGivenReward.Connect(
        [this] { AddToLog(sewing.IsCollected() ? "collected" : "open"); });
    system.collectableItemsRewardGiver.Give(sewing);
    EXPECT_EQ(TakeLog(), "Coin:300 collected");
    EXPECT_FALSE(model.AnyCollectionHasRewardReady());
}

TEST_F(Collections, TradeACardForAMissingItem) {
    const auto& item = *sewing.Items().front();
    ICollectableItemsNewItemGiver& giver = system.collectableItemsNewItemGiver;
    giver.GiveNewItem(item);
    EXPECT_EQ(TakeLog(), "") << "there was no card";
    Begin(0, 1);
    giver.GiveNewItem(*model.GetCollection("Sewing")->GetUncollectedItems().at(1));
    EXPECT_EQ(TakeLog(), "fabric-dots:1");
    EXPECT_EQ(Points(), "0 0");
    EXPECT_FALSE(giver.CanAffordNewItem());
}

TEST_F(Collections, ChoosingTheSameItemOnTwoDevicesCostsOneCard) {
    const auto missing = sewing.GetUncollectedItems();
    const auto choose = [&](int first, int second) {
        *state.Get() = {0, 4, {}};
        for (const int item : {first, second})
            system.collectableItemsNewItemGiver.GiveNewItem(*missing.at(std::size_t(item)));
        return *state.Get();
    };
    const State last{0, 4, {}}, one = choose(0, 1), two = choose(1, 2);
    EXPECT_EQ(TakeLog(), "round-glasses:1 fabric-dots:1 fabric-dots:1 fabric-checks:1");
    State merged = one;
    merged.MergeFromOther(two, &last);
    EXPECT_EQ(merged.NewItemPoints, 1) << "three cards for three items";
    State there = two;
    there.MergeFromOther(merged, &two);
    EXPECT_EQ(there.NewItemPoints, 1) << "the card is only given back once";
}

TEST(CollectionsState, LosesNothingInAMerge) {
    const struct {
        int own, newest, last, merged;  // last -1: never synchronised
    } cases[] = {{1, 4, -1, 4}, {4, 1, -1, 4}, {3, 9, 5, 7}, {3, 1, 5, 0}, {3, 5, 5, 3}};
    for (const auto& one : cases) {
        State own{one.own, one.own, {}}, last{one.last, one.last, {}};
        own.MergeFromOther({one.newest, one.newest, {}}, one.last < 0 ? nullptr : &last);
        EXPECT_EQ(own.ConvertedItemPoints, one.merged) << one.own << one.newest;
        EXPECT_EQ(own.NewItemPoints, one.merged) << one.own << one.newest;
    }
    State own{0, 0, {{"a", false}, {"b", true}}};
    own.MergeFromOther({0, 0, {{"a", true}, {"b", false}, {"c", true}}}, nullptr);
    for (const char* const id : {"a", "b", "c"}) EXPECT_TRUE(own.GetCollection(id).Collected) << id;
    EXPECT_EQ(own.Collections.size(), 3);
}

// ---------------------------------------------------------------- what is collected in this game
namespace {
struct Cloth final : CustomizationItem {
    Cloth() {
        id = "gulls";
        rarity = Rarity::Deluxe;
    }
    const std::string& Domain() const override { return domain; }
    const std::string domain = "Fabrics";
};

struct Wardrobe final : ICustomizationItemsModel,
                        IAvailableCustomizationItemModel,
                        ICustomizationItemCollection {
    void SetVisible(const std::string&, bool) override {}
    bool GetVisible(const std::string&) const override { return false; }
    void SetAmount(const std::string& id, int amount) override {
        AmountChanged.Raise(id, std::exchange(owned, amount), amount);
    }
    int GetAmount(const std::string&) const override { return owned; }
    void SetSeen(const OptionalId&, bool) override {}
    bool GetSeen(const OptionalId&) const override { return true; }
    bool IdExists(const OptionalId&) const override { return true; }
    void Clear() override {}
    int GetNumAvailable(const std::string&) const override { return owned - 1; }
    void RegisterProvider(const ICustomizationItemProvider&) override {}
    const CustomizationItem* GetItem(const GameItemId& id) const override {
        return id == gulls.ID() ? &gulls : nullptr;
    }
    std::vector<const CustomizationItem*> GetAllItems() const override { return {&gulls}; }
    GameItemId FindItem(const std::string& id) const override {
        return id == gulls.id ? gulls.ID() : GameItemId();
    }
    const Cloth gulls;
    int owned = 0;
};
}  // namespace

TEST(CollectedThings, AreWhatPeopleWear) {
    Wardrobe wardrobe;
    GivenConfig<LumoraCollectableItemsConfig> config;
    LumoraCollectableItemsSystem system{wardrobe, wardrobe, wardrobe, config};
    const auto& things = system.collectableItemsInventoryProvider;
    const Connection earned = system.collectableItemsInventoryProvider.EarnedGameItem.Connect(
        [](const CollectableItemsEarnedGameItemData& one) {
            AddToLog(Format("{0}:{1}{2}", ToText(one.Amount.id), one.Amount.amount,
                            one.WasAlreadyUnlocked ? "" : "!"));
        });
    for (const int amount : {0, 2, 2, 3, 1, -1, 1})
        system.collectableItemsInventoryCommandHandler.SetAmount({{"", "gulls"}, amount});
    EXPECT_EQ(TakeLog(), "Fabrics.gulls:2! Fabrics.gulls:1 Fabrics.gulls:1!");
    EXPECT_TRUE(things.HasUnlockedItem({"", "gulls"}));
    EXPECT_EQ(things.AvailableItems({"", "gulls"}), 0);

    EXPECT_EQ(things.GetItemPointWorth(wardrobe.gulls.ID()), 0)
        << "the configuration has no value for it";
    config->ItemPointValues = {{Rarity::Superb, 5}, {Rarity::Deluxe, 10}, {Rarity::Deluxe, 20}};
    EXPECT_EQ(things.GetItemPointWorth(wardrobe.gulls.ID()), 10);
    EXPECT_EQ(things.GetItemPointWorth({"Fabrics", "unknown"}), 0);
}
