// The lotteries that boxes draw from: those of customization items, and those that the
// configuration adds.
#pragma once
#include "MysteryBoxesConfig.h"
#include "boot/configuration/IConfigGetter.h"
#include "story/customizables/accessories/Accessory.h"
#include "story/customizables/fabrics/IFabricDatabase.h"
#include "story/customizables/people/HairColour.h"
#include "story/customizables/people/Makeup.h"

struct IRandom;
struct ITextureDatabaseIdProvider;

// Returns nothing if there is nothing to win. Draws a random number even then, so that the results
// of other lotteries don't depend on it.
std::optional<GameItemAmount> DrawFrom(const IGameItemLottery& lottery, IRandom& random);

// ---------------------------------------------------------------- chances of customization items
// Items that the player already owns can be won again.
struct ICustomizationItemWeightCalculator {
    virtual ~ICustomizationItemWeightCalculator() = default;
    virtual float CalculateWeight(const CustomizationItem& item) const = 0;
};
using SharedWeightCalculator = std::shared_ptr<const ICustomizationItemWeightCalculator>;

// Gives every item with a texture the same chance, except those with the tag "Season", which can't
// be won.
class CustomizationItemWeightCalculator final : public ICustomizationItemWeightCalculator {
public:
    explicit CustomizationItemWeightCalculator(const ITextureDatabaseIdProvider& textureIds)
        : textureIds_(textureIds) {}
    float CalculateWeight(const CustomizationItem& item) const override;

private:
    const ITextureDatabaseIdProvider& textureIds_;
};

// External fabrics can only be won once the player has seen them.
class FabricWeightCalculator final : public ICustomizationItemWeightCalculator {
public:
    FabricWeightCalculator(SharedWeightCalculator baseCalculator,
                           const ICustomizationItemsModel& itemsModel)
        : baseCalculator_(std::move(baseCalculator)), itemsModel_(itemsModel) {}
    float CalculateWeight(const CustomizationItem& item) const override;

private:
    const SharedWeightCalculator baseCalculator_;
    const ICustomizationItemsModel& itemsModel_;
};

// ---------------------------------------------------------------- lotteries
// All items of one kind that have the tags. Has no id, because it is only a part of other
// lotteries.
template <class T> class CustomizationItemDatabaseLottery final : public IGameItemLottery {
public:
    CustomizationItemDatabaseLottery(ICustomizationItemDatabase<T>& database,
                                     std::vector<std::string> requiredTags,
                                     SharedWeightCalculator weightCalculator)
        : database_(database, std::move(requiredTags)),
          weightCalculator_(std::move(weightCalculator)) {}

    const std::string& Id() const override {
        static const std::string none;
        return none;
    }
    std::vector<GameItemLotteryEntry> Entries() const override {
        std::vector<GameItemLotteryEntry> entries;
        for (const T* const item : database_.Items())
            entries.push_back({{item->ID(), 1}, weightCalculator_->CalculateWeight(*item)});
        return entries;
    }

private:
    const TaggedCustomizationItemDatabase<T> database_;
    const SharedWeightCalculator weightCalculator_;
};

// Joins several lotteries. An item that is in more than one of them has several chances.
class GameItemLotteryCollection final : public IGameItemLottery {
public:
    GameItemLotteryCollection(std::string id, std::vector<SharedLottery> lotteries)
        : id_(std::move(id)), lotteries_(std::move(lotteries)) {}
    const std::string& Id() const override { return id_; }
    std::vector<GameItemLotteryEntry> Entries() const override;

private:
    const std::string id_;
    const std::vector<SharedLottery> lotteries_;
};

// ---------------------------------------------------------------- registries
class GameItemLotteryRegistry final : public IGameItemLotteryRegistry {
public:
    void Register(SharedLottery lottery) override;
    SharedLottery TryGetLottery(const std::string& id) const override;
    std::vector<SharedLottery> IterateAllLotteries() const override { return lotteries_; }

private:
    std::vector<SharedLottery> lotteries_;
};

// The lotteries of another registry, then those of the current configuration.
class ConfigGameItemLotteryRegistry final : public IGameItemLotteryRegistry {
public:
    ConfigGameItemLotteryRegistry(const IGameItemLotteryRegistry& baseRegistry,
                                  const IConfigGetter<MysteryBoxesConfig>& configGetter)
        : baseRegistry_(baseRegistry), configGetter_(configGetter) {}
    void Register(SharedLottery) override {}  // does nothing: use the other registry
    SharedLottery TryGetLottery(const std::string& id) const override;
    std::vector<SharedLottery> IterateAllLotteries() const override;

private:
    std::vector<SharedLottery> CustomLotteries() const;

    const IGameItemLotteryRegistry& baseRegistry_;
    const IConfigGetter<MysteryBoxesConfig>& configGetter_;
};

// Creates the lotteries of customization items: "Fabric", "Fabric-Sewing", …, "CharacterItem" for
// items that change how people look, and "CustomizationItem" for all of them. Tags are collected
// once, items at each draw.
class GameItemLotteryRegistryFactory {
public:
    GameItemLotteryRegistryFactory(const ITextureDatabaseIdProvider& textureIds,
                                   IFabricDatabase& fabrics, IAccessoryDatabase& accessories,
                                   IMakeupDatabase& makeups, IHairColourDatabase& hairColours,
                                   const ICustomizationItemsModel& itemsModel);
    GameItemLotteryRegistry Create() const;

private:
    const SharedWeightCalculator defaultCalculator_, fabricCalculator_;
    IFabricDatabase& fabrics_;
    IAccessoryDatabase& accessories_;
    IMakeupDatabase& makeups_;
    IHairColourDatabase& hairColours_;
};
