// Adds up amounts of items, in the order in which the items were first added. Keeps mystery boxes
// apart, because a grant opens one box for each entry, whatever its amount.
#pragma once
#include "economy/grants/GameItemId.h"

#include <algorithm>
#include <stdexcept>

struct IGameItemAmountBag {
    virtual ~IGameItemAmountBag() = default;
    virtual const std::vector<GameItemAmount>& Items() const = 0;
    // Throws if the item isn't in the bag.
    virtual const GameItemAmount& Find(const GameItemId& id) const = 0;
    virtual int FindAmountOf(const GameItemId& id) const = 0;  // 0 if there is none
};

class GameItemAmountBag : public IGameItemAmountBag {
public:
    void Add(const GameItemAmount& amount) {
        const auto held = std::ranges::find(bag_, amount.id, &GameItemAmount::id);
        if (held == bag_.end() || amount.id.domain == "MysteryBox")
            bag_.push_back(amount);
        else
            held->amount += amount.amount;
    }
    void AddRange(const std::vector<GameItemAmount>& amounts) {
        for (const GameItemAmount& amount : amounts) Add(amount);
    }

    const std::vector<GameItemAmount>& Items() const override { return bag_; }
    const GameItemAmount& Find(const GameItemId& id) const override {
        const auto held = std::ranges::find(bag_, id, &GameItemAmount::id);
        if (held == bag_.end())
            throw std::out_of_range("GameItemId not found in bag: " + id.ToString());
        return *held;
    }
    int FindAmountOf(const GameItemId& id) const override {
        const auto held = std::ranges::find(bag_, id, &GameItemAmount::id);
        return held == bag_.end() ? 0 : held->amount;
    }

private:
    std::vector<GameItemAmount> bag_;
};
