// What comes out of boxes, and what could.
#pragma once
#include "IGameItemLottery.h"

struct IMysteryBoxResolver {
    virtual ~IMysteryBoxResolver() = default;
    // Of the next box that is given. The same seed always gives the same items.
    virtual int Seed() const = 0;
    virtual void SetSeed(int seed) = 0;
    // Boxes that come out are opened too, each of them once. Changes nothing.
    virtual std::vector<GameItemAmount> Resolve(const std::string& mysteryBoxId) const = 0;
    // For looking ahead: has a seed of its own from now on.
    virtual std::unique_ptr<IMysteryBoxResolver> Clone() const = 0;
};

struct IMysteryBoxEntriesGetter {
    virtual ~IMysteryBoxEntriesGetter() = default;
    // All prizes of all its lotteries, also those that can't be won at the moment. Boxes among them
    // stay closed.
    virtual std::vector<GameItemLotteryEntry> GetEntries(const std::string& mysteryBoxId) const = 0;
};
