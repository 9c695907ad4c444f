// The lotteries that boxes draw from: one for each kind of things to wear and for each of their
// tags, and those that the configuration adds.
#pragma once
#include "MysteryBoxesConfig.h"
#include "boot/configuration/IConfigGetter.h"
#include "story/customizables/accessories/Accessory.h"
#include "story/customizables/fabrics/IFabricDatabase.h"
#include "story/customizables/people/HairColour.h"
#include "story/customizables/people/Makeup.h"

struct IRandom;
struct ITextureDatabaseIdProvider;

// None when there is nothing to win. That takes a number from the source too, so what other
// lotteries give doesn't depend on it.
std::optional<GameItemAmount> DrawFrom(const IGameItemLottery& lottery, IRandom& random);

// ---------------------------------------------------------------- chances of things to wear
// What the player owns already can be won again.
struct ICustomizationItemWeightCalculator {
    virtual ~ICustomizationItemWeightCalculator() = default;
    virtual float CalculateWeight(const CustomizationItem& item) const = 0;
};
using SharedWeightCalculator = std::shared_ptr<const ICustomizationItemWeightCalculator>;

// Whatever has a picture, except what only a season gives.
class CustomizationItemWeightCalculator final : public ICustomizationItemWeightCalculator {
public:
    explicit CustomizationItemWeightCalculator(const ITextureDatabaseIdProvider& textureIds)
        : textureIds_(textureIds) {}
    float CalculateWeight(const CustomizationItem& item) const override;

private:
    const ITextureDatabaseIdProvider& textureIds_;
};

// Some fabrics have to be seen first.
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
// All items of one kind that have the tags. Only a part of others, so it has no id.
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

// What is in several of them has several chances.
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

// ---------------------------------------------------------------- finding them
class GameItemLotteryRegistry final : public IGameItemLotteryRegistry {
public:
    void Register(SharedLottery lottery) override;
    SharedLottery TryGetLottery(const std::string& id) const override;
    std::vector<SharedLottery> IterateAllLotteries() const override { return lotteries_; }

private:
    std::vector<SharedLottery> lotteries_;
};

// Behind those of another registry the ones of the present configuration.
class ConfigGameItemLotteryRegistry final : public IGameItemLotteryRegistry {
public:
    ConfigGameItemLotteryRegistry(const IGameItemLotteryRegistry& baseRegistry,
                                  const IConfigGetter<MysteryBoxesConfig>& configGetter)
        : baseRegistry_(baseRegistry), configGetter_(configGetter) {}
    void Register(SharedLottery) override {}  // who has one adds it to the other registry
    SharedLottery TryGetLottery(const std::string& id) const override;
    std::vector<SharedLottery> IterateAllLotteries() const override;

private:
    std::vector<SharedLottery> CustomLotteries() const;

    const IGameItemLotteryRegistry& baseRegistry_;
    const IConfigGetter<MysteryBoxesConfig>& configGetter_;
};

// Makes those of things to wear: "Fabric", "Fabric-Sewing", …, "CharacterItem" for all that people
// can wear and "CustomizationItem" for everything. Tags are collected once, their items at each
// draw.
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
