#include "diagnostics/GivenConfig.h"
#include "economy/grants/GameItemsSystem.h"
#include "economy/visuals/ShownItems.h"
#include "foundation/call_log.h"
#include "foundation/random/random.h"
#include "foundation/records/json_serializer.h"
#include "rewards/boxes/MysteryBoxRewardIcons.h"
#include "rewards/boxes/MysteryBoxes.h"
#include "rewards/boxes/TestMysteryBoxesConfigGetter.h"
#include "rewards/core/VisualRewards.h"
#include "story/customization/items/CustomizationItemCollection.h"
#include "story/customization/items/CustomizationItemsModel.h"
#include "story/rendering/textures/ITextureLoader.h"

namespace {
template <class T> T Thing(std::string id, std::vector<std::string> tags = {}) {
    T thing;
    thing.name = "the " + id;
    thing.id = std::move(id);
    thing.tags = std::move(tags);
    return thing;
}

struct Fixed final : IRandom {
    explicit Fixed(float number) : number(number) {}
    float GetNextFloat() override { return number; }
    int Range(int minValue, int) override { return minValue; }
    float RangeFloat(float minValue, float) override { return minValue; }
    const float number;
};

// Takes every item except "Moth".
struct Pocket final : IGameItemConsumer {
    Pocket(std::string domain, GameItemConsumerRegistry& consumers) : domain(std::move(domain)) {
        consumers.Register(*this);
    }
    std::string DomainId() const override { return domain; }
    std::expected<void, std::string> CanConsumeGameItem(const GameItemAmount& item) const override {
        if (item.id.item == "Moth") return std::unexpected("it bites");
        return {};
    }
    std::expected<void, std::string> TryConsumeGameItem(const GameItemAmount& item,
                                                        const std::string& origin) override {
        EXPECT_EQ(origin, "MysteryBox");
        AddToLog(Format("{0}:{1}", item.id.item, item.amount));
        return CanConsumeGameItem(item);
    }
    const std::string domain;
};

struct BoxesTest : ShownItems, ITextureDatabaseIdProvider, ICustomizationItemDefaultsProvider {
    static void AddItems(SettingsSections& sections) {
        sections.Add<CustomizationItemsPersistableState>("customizationItems", Table::Private);
    }
    BoxesTest() {
        Fabric silk = Thing<Fabric>("silk", {"Harbour"});
        silk.external = true;
        fabrics.SetItems({Thing<Fabric>("dots", {"Sewing"}), Thing<Fabric>("roses", {"Walls"}),
                          Thing<Fabric>("lace", {"Walls", "Sewing"}), silk});
        accessories.SetItems({Thing<Accessory>("hat", {"Sewing", "Harbour"}),
                              Thing<Accessory>("unpictured", {"Sewing"})});
        makeups.SetItems({Thing<Makeup>("lips")});
        hairColours.SetItems({Thing<HairColour>("plum", {"Pantry"})});
    }

    const std::vector<std::string>* TryGetTextureIds(const std::string&) const override {
        return nullptr;
    }
    bool DoesTextureIdExist(const std::string& id) const override { return id != "unpictured"; }
    int GetStartingAmount(const std::string&) override { return 0; }

    static std::string Prizes(const SharedLottery& lottery) {
        std::string prizes;
        for (const auto& [item, weight] : lottery->Entries())
            if (weight > 0) prizes += " " + item.id.item;
        return prizes;
    }
    std::string Give(const GameItemsPackage& package) {
        grants.distributor.Distribute({package, "Quay"});
        return TakeLog();
    }
    std::string Display(const std::shared_ptr<const RewardPackage>& package) {
        for (const auto& item : display.CreateVisualReward(package)->items)
            AddToLog(Format("{0}:{1}", item.itemAmount.id.item, item.itemAmount.amount));
        return TakeLog();
    }

    SettingsSections sections = [] {
        SettingsSections all;
        AddItems(all);
        return all;
    }();
    OpenedStore itemStore;
    UserSettingsManager itemDocument{0, synchronizer, {}, nullptr, sections};
    CustomizationItemsModel itemsModel{itemDocument, *this};
    FabricDatabase fabrics;
    AccessoryDatabase accessories;
    MakeupDatabase makeups;
    HairColourDatabase hairColours;
    const GameItemLotteryRegistryFactory factory{*this,   fabrics,     accessories,
                                                 makeups, hairColours, itemsModel};
    GivenConfig<MysteryBoxesConfig> config;

    GameItemsSystem grants{analytics};
    VisualRewardItemConverterRegistry converters;
    VisualRewardFactory display{grants.amounts, converters};
    const MysteryBoxServices services{grants.consumers, grants.infoProviders, converters,
                                      grants.distributor, analytics};
    const SeededRandomFactory randoms;
};
}  // namespace

TEST_F(BoxesTest, LotteriesGroupCustomizationItemsByKindAndTag) {
    const GameItemLotteryRegistry built = factory.Create();
    const auto tell = [&built] {
        std::string told;
        for (const auto& lottery : built.IterateAllLotteries())
            told += lottery->Id() + ":" + Prizes(lottery) + "\n";
        return told;
    };
    EXPECT_EQ(tell(),
              "CustomizationItem: dots roses lace hat lips plum\n"
              "Fabric: dots roses lace\nFabric-Sewing: dots lace\nFabric-Walls: roses lace\n"
              "Fabric-Harbour:\n"
              "Accessory: hat\nAccessory-Sewing: hat\nAccessory-Harbour: hat\n"
              "Makeup: lips\nHairColor: plum\nHairColor-Pantry: plum\n"
              "CharacterItem: dots lace hat hat plum\n");
    itemsModel.SetSeen("silk", false);
    EXPECT_EQ(Prizes(built.TryGetLottery("Fabric-Harbour")), "");
    itemsModel.SetSeen("silk", true);
    EXPECT_EQ(Prizes(built.TryGetLottery("Fabric-Harbour")), " silk");
    makeups.SetItems({Thing<Makeup>("eyes", {"New"})});
    EXPECT_EQ(Prizes(built.TryGetLottery("Makeup")), " eyes");
    EXPECT_FALSE(built.TryGetLottery("Makeup-New")) << "not before the next start";
}

TEST_F(BoxesTest, LotteriesDrawByWeight) {
    const struct {
        std::vector<float> weights;
        float number;
        const char* drawn;
    } cases[] = {{{2, 1}, 0, "0"},     {{2, 1}, 0.5f, "0"},     {{2, 1}, 0.7f, "1"},
                 {{0, -1, 1}, 0, "2"}, {{0.00001f}, 0.5f, "0"}, {{0.0000099f}, 0.5f, "-"},
                 {{}, 0.5f, "-"}};
    for (const auto& c : cases) {
        std::vector<GameItemLotteryEntry> entries;
        for (const float weight : c.weights)
            entries.push_back({{{"X", std::to_string(entries.size())}, 3}, weight});
        Fixed number(c.number);
        const auto drawn = DrawFrom(CustomGameItemLottery("L", entries), number);
        EXPECT_EQ(drawn ? drawn->id.item : "-", c.drawn) << c.weights.size() << " " << c.number;
    }
}

TEST_F(BoxesTest, ConfiguredLotteriesAreAddedAfterTheOthers) {
    GameItemLotteryRegistry built = factory.Create();
    EXPECT_THROW(built.Register(std::make_shared<CustomGameItemLottery>(
                     "Fabric", std::vector<GameItemLotteryEntry>())),
                 std::logic_error);
    const ConfigGameItemLotteryRegistry all(built, config);
    EXPECT_FALSE(all.TryGetLottery("Gems"));
    config->lotteries = {{"Fabric", {}}, {"Gems", {{{{"Inventory", "Coin"}, 5}, 1}}}};
    EXPECT_EQ(Prizes(all.TryGetLottery("Fabric")), " dots roses lace");
    EXPECT_EQ(Prizes(all.TryGetLottery("Gems")), " Coin");
    EXPECT_EQ(all.IterateAllLotteries().back()->Id(), "Gems");
}

TEST_F(BoxesTest, EachLotteryOfABoxGivesOneItem) {
    const GameItemLotteryRegistry built = factory.Create();
    const TestMysteryBoxesConfigGetter samples;
    const ConfigGameItemLotteryRegistry lotteries(built, samples);
    MysteryBoxResolver resolver(randoms, lotteries, samples, 0);
    std::set<std::string> first;
    for (int seed = 0; seed < 50; ++seed) {
        resolver.SetSeed(seed);
        const auto items = resolver.Resolve("BoostersAndGems");
        ASSERT_EQ(items.size(), 3u) << "the last one is a box with one item";
        EXPECT_EQ(items, resolver.Clone()->Resolve("BoostersAndGems"));
        EXPECT_EQ(items[1].id.item, "Coin");
        first.insert(items[0].id.item);
        EXPECT_EQ(resolver.Resolve("Character").size(), 4u);
    }
    EXPECT_EQ(first, (std::set<std::string>{"BoosterBomb", "BoosterRocket"}));
    const MysteryBoxEntriesGetter entries(samples, lotteries);
    EXPECT_EQ(entries.GetEntries("BoostersAndGems").size(), 6u);
    EXPECT_TRUE(entries.GetEntries("Unheard").empty());
}

// Each box uses the seed after the previous one's.
TEST_F(BoxesTest, ConsecutiveBoxesFollowTheWeights) {
    config->lotteries = {{"L", {{{{"X", "rare"}, 1}, 1}, {{{"X", "usual"}, 1}, 3}}}};
    config->mysteryBoxes = {{"Box", {}, {"L", "L"}}};
    const GameItemLotteryRegistry built;
    const ConfigGameItemLotteryRegistry lotteries(built, config);
    MysteryBoxResolver resolver(randoms, lotteries, config, 500'000);
    constexpr int count = 8000;
    std::vector<bool> drawn;  // whether the rare item was drawn: two draws from each box
    for (int i = 0; i < count; ++i, resolver.SetSeed(resolver.Seed() + 1))
        for (const GameItemAmount& item : resolver.Resolve("Box"))
            drawn.push_back(item.id.item == "rare");
    EXPECT_NEAR(double(std::ranges::count(drawn, true)) / (2 * count), 0.25, 0.02);
    for (const std::size_t later : {1, 2, 4, 6, 8}) {
        int both = 0;
        for (std::size_t i = 0; i + later < drawn.size(); i += 2)
            both += drawn[i] && drawn[i + later];
        EXPECT_NEAR(double(both) / count, 0.25 * 0.25, 0.015) << later;
    }
}

// Gives a hundred packages, each with two kinds of boxes. Boxes may contain moths, which no
// consumer accepts, and one kind may contain itself, which must not repeat for ever.
TEST_F(BoxesTest, DisplayedRewardsMatchTheGrantedOnes) {
    const auto written = JsonSerializer::Decode<MysteryBoxesConfig>(R"({
        "Lotteries": [
            {"Id": "Loot", "items": [
                {"gameItem": {"id": "Inventory.Coin", "amount": 5}, "weight": 1},
                {"gameItem": {"id": "Inventory.Moth", "amount": 1}, "weight": 1},
                {"gameItem": {"id": "Nobody.Knows", "amount": 1}, "weight": 1},
                {"gameItem": {"id": "MysteryBox.Self", "amount": 1}, "weight": 1}]},
            {"Id": "Bare"}],
        "MysteryBoxes": [
            {"id": "Self", "lotteryIds": [{"id": "Fabric"}, {"id": "Unheard"}], "customLotteryIds": ["Loot", "Bare", "Loot"]},
            {"id": "Plain", "customLotteryIds": ["Loot"]},
            {"id": "Empty", "customLotteryIds": ["Bare", "Unheard"]}, {"id": "Listless"}]})");
    ASSERT_TRUE(written);
    *config.section = *written;
    const GameItemLotteryRegistry built = factory.Create();
    const ConfigGameItemLotteryRegistry lotteries(built, config);
    MysteryBoxResolver resolver(randoms, lotteries, config, 0);
    MysteryBoxGameItemConsumer consumer(services, resolver, config);
    MysteryBoxVisualRewardConverter converter(services, resolver);
    const Pocket inventory("Inventory", grants.consumers), cloth("Fabrics", grants.consumers);
    std::set<std::string> refused;
    const Connection refusing = grants.distributor.ItemNotConsumed.Connect(
        [&](const GameItemAmount& item, const std::string& reason) {
            refused.insert(ToText(item.id) + ": " + reason);
        });

    const auto package = std::make_shared<PresentsRewardPackage>();
    package->gameItemsPackage.items = {{{"MysteryBox", "Self"}, 3}, {{"MysteryBox", "Plain"}, 1}};
    std::set<std::string> different;
    for (int i = 0; i < 100; ++i) {
        const std::string shown = Display(package);
        EXPECT_EQ(Give(package->gameItemsPackage), shown);
        EXPECT_EQ(resolver.Seed(), 2 * i + 2);
        different.insert(shown);
    }
    EXPECT_GT(different.size(), 5u);
    EXPECT_EQ(refused, (std::set<std::string>{
                           "Inventory.Moth: it bites",
                           "MysteryBox.Plain: it was empty, or nothing in it could be granted",
                           "Nobody.Knows: there is no domain \"Nobody\""}));

    refused.clear();
    for (const char* const box : {"Empty", "Listless", "Unheard"}) {
        package->gameItemsPackage.items = {{{"MysteryBox", box}, 1}};
        EXPECT_EQ(Display(package) + Give(package->gameItemsPackage), "");
    }
    EXPECT_EQ(resolver.Seed(), 203) << "empty boxes also use up a seed";
    EXPECT_EQ(refused, (std::set<std::string>{
                           "MysteryBox.Empty: it was empty, or nothing in it could be granted",
                           "MysteryBox.Listless: it was empty, or nothing in it could be granted",
                           "MysteryBox.Unheard: there is no box \"Unheard\""}));
}

TEST_F(BoxesTest, BoxesWithCustomizationItemsHaveTheirOwnIcon) {
    files["CustomizationItems/MoreCustomizationVariationButton"] = "{ place: {} }";
    CustomizationItemCollection collection;
    const DatabaseCustomizationItemProvider<Accessory> provider(accessories, "Accessories");
    collection.RegisterProvider(provider);
    const struct {
        const char* item;
        float weight;
        bool hasIcon;
        const char* name;
    } cases[] = {{"Accessories.hat", 1, true, "the hat"},
                 {"Accessories.hat", 0.00001f, false, "the hat"},
                 {"Accessories.hat", 0, false, "the hat"},
                 {"Inventory.Coin", 1, false, "-"},
                 {"MysteryBox.Box", 1, false, "-"}};
    const GameItemLotteryRegistry built;
    const ConfigGameItemLotteryRegistry lotteries(built, config);
    const MysteryBoxEntriesGetter entries(config, lotteries);
    CustomizationMysteryBoxItemRewardIconFactory things(collection);
    MysteryBoxRewardIconFactory icons(entries);
    icons.Register(things);
    config->mysteryBoxes = {{"Box", {}, {"L"}}};
    for (const auto& c : cases) {
        GameItemAmount prize{{}, 1};
        FromText(c.item, prize.id);
        config->lotteries = {{"L", {{{{"Inventory", "star"}, 1}, 1}, {prize, c.weight}}}};
        const GameItemAmount box{{"MysteryBox", "Box"}, 1}, other{{"Boxes", "Box"}, 1};
        EXPECT_EQ(icons.TryCreateIcon(RewardIconContext::Default, box) != nullptr, c.hasIcon)
            << c.item << c.weight;
        EXPECT_EQ(icons.TryGetItemName(box).value_or("-"), c.name);
        EXPECT_FALSE(icons.TryCreateIcon(RewardIconContext::Default, other));
        EXPECT_FALSE(icons.TryGetItemName(other));
    }
}
