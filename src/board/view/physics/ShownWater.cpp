#include "ShownWater.h"

#include "board/physics/WaterSimulation.h"
#include "foundation/values/curve.h"

void ShownWater::Tick(const WaterSimulation& simulation) {
    constexpr float leap = 0.8f;  // through a portal
    next_.clear();
    auto known = drops_.begin();
    for (const auto& drop : simulation.Drops()) {
        while (known != drops_.end() && known->number < drop->number) ++known;
        const Vector2 now = drop->Place();
        const bool isKnown = known != drops_.end() && known->number == drop->number;
        const Vector2 before = isKnown && Length(known->now - now) < leap ? known->now : now;
        next_.push_back({drop->number, isKnown ? known->place : now, drop->size, before, now});
    }
    drops_.swap(next_);
}

void ShownWater::Frame(float betweenTicks) {
    constexpr float tremor = 0.012f;
    for (ShownDrop& drop : drops_) {
        const Vector2 place = drop.before + (drop.now - drop.before) * betweenTicks;
        if (Length(place - drop.place) > tremor) drop.place = place;
    }
}
