// Draws an item at random, by weight.
#pragma once
#include "random.h"

#include <functional>
#include <utility>
#include <vector>

template <class T> class Lottery {
public:
    Lottery() = default;
    explicit Lottery(const std::vector<T>& items) {  // all of weight 1
        for (const T& item : items) Add(1, item);
    }
    Lottery(const Lottery& source) : tickets_(source.tickets_) {}
    Lottery& operator=(const Lottery&) = delete;
    virtual ~Lottery() = default;

    // Changes an item's weight. Each draw calls it up to twice per item. Copies of a lottery start
    // without it.
    std::function<float(const T& item, float weight)> ChanceModifier;

    void Add(float weightedChance, T item) {
        tickets_.push_back({std::move(item), weightedChance});
    }

    void Remove(const T& item) {  // only the first match
        if (const auto found = Find(item); found != tickets_.end()) tickets_.erase(found);
    }

    bool Contains(const T& item) const { return Find(item) != tickets_.end(); }
    void Clear() { tickets_.clear(); }
    int Count() const { return int(tickets_.size()); }
    void CopyFromOther(const Lottery& other) { tickets_ = other.tickets_; }

    float GetFullWeight() const {
        float sum = 0;
        for (const Ticket& ticket : tickets_) sum += Weight(ticket);
        return sum;
    }

    // An empty lottery returns T's default value, but still draws a number.
    T PickRandomItem(bool remove) {
        const float target = GetNextRandomFloat() * GetFullWeight();
        float sum = 0;
        for (auto ticket = tickets_.begin(); ticket != tickets_.end(); ++ticket) {
            sum += Weight(*ticket);
            if (!(target <= sum)) continue;
            T item = ticket->item;
            if (remove) tickets_.erase(ticket);
            return item;
        }
        return {};
    }

private:
    struct Ticket {
        T item;
        float weight;
    };

    virtual float GetNextRandomFloat() { return VellumRandom().GetNextFloat(); }

    float Weight(const Ticket& ticket) const {
        return ChanceModifier ? ChanceModifier(ticket.item, ticket.weight) : ticket.weight;
    }

    auto Find(const T& item) const {
        auto ticket = tickets_.begin();
        while (ticket != tickets_.end() && !(ticket->item == item)) ++ticket;
        return ticket;
    }

    std::vector<Ticket> tickets_;
};

// Takes its numbers from the caller's source, which must outlive it.
template <class T> class SeededLottery final : public Lottery<T> {
public:
    explicit SeededLottery(IRandom& random) : random_(random) {}
    SeededLottery(IRandom& random, const Lottery<T>& source)
        : Lottery<T>(source), random_(random) {}
    SeededLottery(IRandom& random, const std::vector<T>& items)
        : Lottery<T>(items), random_(random) {}

private:
    float GetNextRandomFloat() override { return random_.GetNextFloat(); }

    IRandom& random_;
};
