#include "Lotteries.h"

#include "foundation/collections/contains.h"
#include "foundation/random/lottery.h"
#include "story/rendering/textures/ITextureLoader.h"

#include <stdexcept>

std::optional<GameItemAmount> DrawFrom(const IGameItemLottery& lottery, IRandom& random) {
    constexpr float leastWeight = 0.00001f;
    SeededLottery<GameItemAmount> tickets(random);
    for (const GameItemLotteryEntry& entry : lottery.Entries())
        if (entry.weight >= leastWeight) tickets.Add(entry.weight, entry.id);
    const GameItemAmount drawn = tickets.PickRandomItem(false);
    return drawn == GameItemAmount() ? std::nullopt : std::optional(drawn);
}

// ---------------------------------------------------------------- chances of customization items
float CustomizationItemWeightCalculator::CalculateWeight(const CustomizationItem& item) const {
    return textureIds_.DoesTextureIdExist(item.id) && !Contains(item.tags, "Season") ? 1 : 0;
}

float FabricWeightCalculator::CalculateWeight(const CustomizationItem& item) const {
    const auto* const fabric = dynamic_cast<const Fabric*>(&item);
    if (!fabric) return 0;
    // GetSeen is also true for ids that the model doesn't have.
    const bool seen = itemsModel_.IdExists(item.id) && itemsModel_.GetSeen(item.id);
    return fabric->external && !seen ? 0 : baseCalculator_->CalculateWeight(item);
}

// ---------------------------------------------------------------- finding lotteries
std::vector<GameItemLotteryEntry> GameItemLotteryCollection::Entries() const {
    std::vector<GameItemLotteryEntry> all;
    for (const SharedLottery& lottery : lotteries_) {
        const auto entries = lottery->Entries();
        all.insert(all.end(), entries.begin(), entries.end());
    }
    return all;
}

static SharedLottery FindLottery(const std::vector<SharedLottery>& lotteries,
                                 const std::string& id) {
    const auto found = std::ranges::find(lotteries, id, [](const auto& one) { return one->Id(); });
    return found == lotteries.end() ? nullptr : *found;
}

void GameItemLotteryRegistry::Register(SharedLottery lottery) {
    if (TryGetLottery(lottery->Id()))
        throw std::logic_error(Format("Lottery with {0} already added", lottery->Id()));
    lotteries_.push_back(std::move(lottery));
}

SharedLottery GameItemLotteryRegistry::TryGetLottery(const std::string& id) const {
    return FindLottery(lotteries_, id);
}

SharedLottery ConfigGameItemLotteryRegistry::TryGetLottery(const std::string& id) const {
    auto found = baseRegistry_.TryGetLottery(id);
    return found ? found : FindLottery(CustomLotteries(), id);
}

std::vector<SharedLottery> ConfigGameItemLotteryRegistry::IterateAllLotteries() const {
    auto all = baseRegistry_.IterateAllLotteries();
    const auto custom = CustomLotteries();
    all.insert(all.end(), custom.begin(), custom.end());
    return all;
}

// The lotteries keep their configuration alive, because a new one may arrive while they are in use.
std::vector<SharedLottery> ConfigGameItemLotteryRegistry::CustomLotteries() const {
    const auto config = configGetter_.Get();
    std::vector<SharedLottery> lotteries;
    for (const CustomGameItemLottery& lottery : config->lotteries)
        lotteries.emplace_back(config, &lottery);
    return lotteries;
}

// ---------------------------------------------------------------- lotteries of customization items
namespace {
template <class T> struct LotteryBuilder {
    std::string name;
    ICustomizationItemDatabase<T>& database;
    SharedWeightCalculator weightCalculator;
    std::vector<std::string> nonPeopleTags = {};

    SharedLottery WithTags(std::vector<std::string> tags) const {
        return std::make_shared<CustomizationItemDatabaseLottery<T>>(database, std::move(tags),
                                                                     weightCalculator);
    }

    // In the order in which they first appear.
    std::vector<std::string> Tags() const {
        std::vector<std::string> tags;
        for (const T* const item : database.Items())
            for (const std::string& tag : item->tags)
                if (std::ranges::find(tags, tag) == tags.end()) tags.push_back(tag);
        return tags;
    }

    void Register(GameItemLotteryRegistry& registry, std::vector<SharedLottery>& forPeople) const {
        const auto add = [&](std::string id, SharedLottery lottery) {
            registry.Register(std::make_shared<GameItemLotteryCollection>(
                std::move(id), std::vector{std::move(lottery)}));
        };
        add(name, WithTags({}));
        for (const std::string& tag : Tags()) {
            add(name + "-" + tag, WithTags({tag}));
            if (std::ranges::find(nonPeopleTags, tag) == nonPeopleTags.end())
                forPeople.push_back(WithTags({tag}));
        }
    }
};
}  // namespace

GameItemLotteryRegistryFactory::GameItemLotteryRegistryFactory(
    const ITextureDatabaseIdProvider& textureIds, IFabricDatabase& fabrics,
    IAccessoryDatabase& accessories, IMakeupDatabase& makeups, IHairColourDatabase& hairColours,
    const ICustomizationItemsModel& itemsModel)
    : defaultCalculator_(std::make_shared<CustomizationItemWeightCalculator>(textureIds)),
      fabricCalculator_(std::make_shared<FabricWeightCalculator>(defaultCalculator_, itemsModel)),
      fabrics_(fabrics),
      accessories_(accessories),
      makeups_(makeups),
      hairColours_(hairColours) {}

GameItemLotteryRegistry GameItemLotteryRegistryFactory::Create() const {
    const LotteryBuilder<Fabric> fabrics{
        "Fabric", fabrics_, fabricCalculator_, {"Walls", "Floors"}};
    const LotteryBuilder<Accessory> accessories{"Accessory", accessories_, defaultCalculator_};
    const LotteryBuilder<Makeup> makeups{"Makeup", makeups_, defaultCalculator_};
    const LotteryBuilder<HairColour> hairColours{"HairColor", hairColours_, defaultCalculator_};

    GameItemLotteryRegistry registry;
    registry.Register(std::make_shared<GameItemLotteryCollection>(
        "CustomizationItem", std::vector{fabrics.WithTags({}), accessories.WithTags({}),
                                         makeups.WithTags({}), hairColours.WithTags({})}));
    std::vector<SharedLottery> forPeople;
    fabrics.Register(registry, forPeople);
    accessories.Register(registry, forPeople);
    makeups.Register(registry, forPeople);
    hairColours.Register(registry, forPeople);
    registry.Register(
        std::make_shared<GameItemLotteryCollection>("CharacterItem", std::move(forPeople)));
    return registry;
}
