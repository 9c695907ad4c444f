// Keeps what was used lately. A round ends once enough entries have been added; heavy ones fill it
// sooner. Entries that weren't used for a whole round are dropped.
#pragma once
#include <cstddef>
#include <map>
#include <memory>
#include <utility>

template <class Key, class Value> class RecentCache {
public:
    explicit RecentCache(std::size_t weightPerRound) : limit_(weightPerRound) {}

    template <class Make>
    std::shared_ptr<const Value> Get(const Key& key, Make make, std::size_t weight = 1) {
        if (const auto known = recent_.find(key); known != recent_.end()) return known->second;
        const auto older = before_.find(key);
        auto value = older != before_.end() ? older->second : std::shared_ptr<const Value>(make());
        if (used_ >= limit_) {
            before_ = std::exchange(recent_, {});
            used_ = 0;
        }
        recent_.emplace(key, value);
        used_ += weight;
        return value;
    }

private:
    std::size_t limit_, used_ = 0;
    std::map<Key, std::shared_ptr<const Value>> recent_, before_;
};
