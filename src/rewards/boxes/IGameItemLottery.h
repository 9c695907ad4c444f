// A list of prizes with their chances. Each draw gives one of them, unless none can be won.
#pragma once
#include "economy/grants/GameItemId.h"

#include <memory>

struct GameItemLotteryEntry {
    GameItemAmount id;  // the prize
    float weight = 0;   // its chance relative to the other entries

    void Members(MemberList& m) {
        m("gameItem", id, "Game item id, such as Inventory.BoosterBomb");
        m("weight", weight, "Weight");
    }
};

struct IGameItemLottery {
    virtual ~IGameItemLottery() = default;
    virtual const std::string& Id() const = 0;
    // Call this for each draw: items and their chances change while the game runs.
    virtual std::vector<GameItemLotteryEntry> Entries() const = 0;
};
using SharedLottery = std::shared_ptr<const IGameItemLottery>;

struct IGameItemLotteryRegistry {
    virtual ~IGameItemLotteryRegistry() = default;
    virtual void Register(SharedLottery lottery) = 0;                      // its id must be unused
    virtual SharedLottery TryGetLottery(const std::string& id) const = 0;  // or null
    virtual std::vector<SharedLottery> IterateAllLotteries() const = 0;
};
