// Components of one kind, by the ids of the people they belong to.
#pragma once
#include "engine/node/component.h"

#include <map>

template <class T> class ComponentRegistry {
public:
    void Register(const std::string& id, T& item) { items_[id] = item; }  // replaces an earlier one
    void Remove(std::string_view id) {
        if (const auto found = items_.find(id); found != items_.end()) items_.erase(found);
    }
    T* TryGetFromId(std::string_view id) const {
        const auto found = items_.find(id);
        return found != items_.end() ? found->second.Get() : nullptr;
    }
    std::vector<T*> IterateAll() const {
        std::vector<T*> all;
        for (const auto& [id, item] : items_)
            if (item) all.push_back(item.Get());
        return all;
    }

private:
    std::map<std::string, Ref<T>, std::less<>> items_;
};
