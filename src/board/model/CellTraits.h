// A property that a level gives to single cells, such as "nothing falls out of it".
#pragma once
#include "foundation/records/members.h"

#include <typeinfo>
#include <vector>

struct CellTrait {
    virtual ~CellTrait() = default;
    virtual void Members(MemberList&) {}
    virtual void OnMembersRead() {}
};

// The traits of one cell, at most one of each class. They belong to the level's data.
class CellTraitsCollection {
public:
    void Add(const CellTrait& trait);
    void Remove(const std::type_info& type);
    template <class T> void Remove() { Remove(typeid(T)); }
    void RemoveAll() { traits_.clear(); }

    const CellTrait* Get(const std::type_info& type) const;

    template <class T> const T* Get() const {
        return traits_.empty() ? nullptr : static_cast<const T*>(Get(typeid(T)));
    }

    template <class T> bool Has() const { return Get<T>() != nullptr; }

    // Finds a trait by its class, or by an interface that it implements.
    template <class T> const T* GetImplementation() const {
        for (const CellTrait* trait : traits_)
            if (auto* found = dynamic_cast<const T*>(trait)) return found;
        return nullptr;
    }

    template <class T> bool HasImplementation() const { return GetImplementation<T>() != nullptr; }

    const std::vector<const CellTrait*>& Iterate() const { return traits_; }

private:
    std::vector<const CellTrait*> traits_;
};
