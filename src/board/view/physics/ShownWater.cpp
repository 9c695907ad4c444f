#include "ShownWater.h"

#include "board/physics/WaterSimulation.h"
#include "foundation/time/clock.h"

#include <algorithm>

void ShownWater::Tick(const WaterSimulation& simulation) {
    constexpr float leap = 0.8f;  // through a portal
    next_.clear();
    auto known = drops_.begin();
    const auto keepDryingUp = [&] {
        if (known->shrinking > 0) next_.push_back(*known);
        ++known;
    };
    for (const auto& drop : simulation.Drops()) {
        while (known != drops_.end() && known->number < drop->number) keepDryingUp();
        const Vector2 now = drop->Place();
        const bool isKnown = known != drops_.end() && known->number == drop->number;
        const Vector2 before = isKnown && Length(known->now - now) < leap ? known->now : now;
        next_.push_back({drop->number, isKnown ? known->place : now, drop->size, before, now});
    }
    while (known != drops_.end()) keepDryingUp();
    drops_.swap(next_);
}

void ShownWater::Frame(float betweenTicks) {
    constexpr float tremor = 0.012f;
    for (ShownDrop& drop : drops_) {
        const Vector2 place = drop.before + (drop.now - drop.before) * betweenTicks;
        if (Length(place - drop.place) > tremor) drop.place = place;
        drop.size -= drop.shrinking * frameClock.step;
    }
    std::erase_if(drops_, [](const ShownDrop& drop) { return drop.size <= 0; });
}

void ShownWater::LetDryUp(int number) {
    constexpr float seconds = 0.2f;
    const auto found = std::ranges::lower_bound(drops_, number, {}, &ShownDrop::number);
    if (found != drops_.end() && found->number == number) found->shrinking = found->size / seconds;
}
