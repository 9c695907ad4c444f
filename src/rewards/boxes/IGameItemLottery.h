// A list of prizes with their chances, of which each draw gives one.
#pragma once
#include "economy/grants/GameItemId.h"

#include <memory>

struct GameItemLotteryEntry {
    GameItemAmount id;  // the prize
    float weight = 0;   // its chance, compared with those of the others

    void Members(MemberList& m) {
        m("gameItem", id, "Game item id, such as Inventory.BoosterBomb");
        m("weight", weight, "Weight");
    }
};

struct IGameItemLottery {
    virtual ~IGameItemLottery() = default;
    virtual const std::string& Id() const = 0;
    // Ask for each draw: items and their chances change while the game runs.
    virtual std::vector<GameItemLotteryEntry> Entries() const = 0;
};
using SharedLottery = std::shared_ptr<const IGameItemLottery>;

struct IGameItemLotteryRegistry {
    virtual ~IGameItemLotteryRegistry() = default;
    virtual void Register(SharedLottery lottery) = 0;  // two with one id are an error
    virtual SharedLottery TryGetLottery(const std::string& id) const = 0;  // or null
    virtual std::vector<SharedLottery> IterateAllLotteries() const = 0;
};
