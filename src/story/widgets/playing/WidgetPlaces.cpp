#include "WidgetPlaces.h"

#include <algorithm>

Vector3 CharacterWidgetOriginCalculater::RegisterAndGetOrigin(const CharacterWidget& widget) {
    int& slot = slots_[&widget];
    const auto isTaken = [this](int wanted) {
        return std::ranges::any_of(slots_, [&](const auto& one) { return one.second == wanted; });
    };
    for (int free = 1; slot == 0; ++free)
        if (!isTaken(free)) slot = free;
    return {0, -100.0f * float(slot), 0};
}

int LayerIndexProvider::GetNextLayerIndex() {
    auto free = std::ranges::find(users_, 0);
    if (free == users_.end()) --free;
    ++*free;
    return firstLayer_ + int(free - users_.begin());
}
