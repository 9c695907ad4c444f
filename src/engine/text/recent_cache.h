// Keeps what was asked for lately: what two rounds of new entries haven't touched is let go.
#pragma once
#include <cstddef>
#include <map>
#include <memory>
#include <utility>

template <class Key, class Value> class RecentCache {
public:
    explicit RecentCache(std::size_t entriesPerRound) : limit_(entriesPerRound) {}

    template <class Make> std::shared_ptr<const Value> Get(const Key& key, Make make) {
        if (const auto known = recent_.find(key); known != recent_.end()) return known->second;
        const auto older = before_.find(key);
        auto value = older != before_.end() ? older->second : std::shared_ptr<const Value>(make());
        if (recent_.size() >= limit_) before_ = std::exchange(recent_, {});
        recent_.emplace(key, value);
        return value;
    }

private:
    std::size_t limit_;
    std::map<Key, std::shared_ptr<const Value>> recent_, before_;
};
