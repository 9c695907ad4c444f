// Decides what boxes contain, and lists what they could contain.
#pragma once
#include "IGameItemLottery.h"

struct IMysteryBoxResolver {
    virtual ~IMysteryBoxResolver() = default;
    // The seed of the next box that is given. The same seed gives the same items, unless the box's
    // lotteries have changed.
    virtual int Seed() const = 0;
    virtual void SetSeed(int seed) = 0;
    // Returns the contents of the box. Boxes inside it are also opened, but each kind of box only
    // once. Doesn't change the seed.
    virtual std::vector<GameItemAmount> Resolve(const std::string& mysteryBoxId) const = 0;
    // For looking ahead: the copy has a seed of its own.
    virtual std::unique_ptr<IMysteryBoxResolver> Clone() const = 0;
};

struct IMysteryBoxEntriesGetter {
    virtual ~IMysteryBoxEntriesGetter() = default;
    // All prizes of all the box's lotteries, even those that can't be won at the moment. Boxes
    // among them stay closed.
    virtual std::vector<GameItemLotteryEntry> GetEntries(const std::string& mysteryBoxId) const = 0;
};
