#include "CellTraits.h"

#include <algorithm>

void CellTraitsCollection::Add(const CellTrait& trait) {
    Remove(typeid(trait));
    traits_.push_back(&trait);
}

void CellTraitsCollection::Remove(const std::type_info& type) {
    std::erase_if(traits_, [&](const CellTrait* trait) { return typeid(*trait) == type; });
}

const CellTrait* CellTraitsCollection::Get(const std::type_info& type) const {
    for (const CellTrait* const trait : traits_)
        if (typeid(*trait) == type) return trait;
    return nullptr;
}
