#include "ShownWater.h"

#include "board/physics/PhysicsLayers.h"
#include "board/physics/WaterSimulation.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>
#include <map>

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
        next_.push_back({drop->number, isKnown ? known->place : now, drop->size, before, now, 0,
                         isKnown ? known->lift : 0, isKnown ? known->calm : 0});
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

// ---------------------------------------------------------------- level
// Discs rest in heaps, if at all. A pool is drawn stretched or pressed from its bed up.
static void Level(const std::vector<ShownDrop*>& pool, const physics::World& world) {
    constexpr float highestHill = 0.9f, fastest = 0.012f, halfDrop = 0.15f;
    constexpr std::uint16_t walls = PhysicsLayers::cells | PhysicsLayers::puzzles;
    std::map<int, std::pair<float, float>> columns;  // where their lowest and highest drops lie
    const auto columnOf = [](const ShownDrop* drop) { return int(std::floor(drop->now.x * 16)); };
    for (const ShownDrop* const drop : pool)
        for (int aside = -3; aside <= 3; ++aside) {
            const float y = drop->now.y, round = float(aside * aside) * 0.01f;
            auto& [bed, top] =
                columns.try_emplace(columnOf(drop) + aside, y + round, y - round).first->second;
            bed = std::min(bed, y + round);
            top = std::max(top, y - round);
        }
    float level = 0;
    for (const auto& [x, edges] : columns) level += edges.second / float(columns.size());
    for (ShownDrop* const drop : pool) {
        const auto [bed, top] = columns[columnOf(drop)];
        const float floor = level > top ? bed - halfDrop : bed - 0.01f, y = drop->now.y;
        float lift = (level - top) * std::max(y - floor, 0.0f) / (top - floor);
        const Vector2 end{drop->now.x, y + lift + std::copysign(halfDrop, lift)};
        const auto wall = world.Cast(drop->now, end, walls);
        if (wall && lift > 0) lift = std::max(wall->at.y - halfDrop - y, 0.0f);
        // What lies on a wall joins the water below it, which is in one pool with it.
        if (std::abs(lift) > highestHill || (wall && end.y < bed)) lift = 0;
        drop->lift += std::clamp(lift * std::min(drop->calm, 1.0f) - drop->lift, -fastest, fastest);
    }
}

void ShownWater::LevelPools(const physics::World& world) {
    constexpr float calming = 0.02f, calmest = 1.5f;  // by then it is level
    std::vector<ShownDrop*> others, pool;
    bool isLevel = true;
    for (ShownDrop& drop : drops_) {
        drop.calm = std::clamp(drop.calm + calming - Length(drop.now - drop.before), 0.0f, calmest);
        isLevel &= drop.calm == calmest;
        if (drop.calm > 0) others.push_back(&drop);
        if (drop.calm == 0) drop.lift *= 0.9f;
    }
    while (!others.empty() && !isLevel) {
        pool = {others.back()};
        others.pop_back();
        for (std::size_t i = 0; i < pool.size(); ++i) {
            const auto from = std::ranges::partition(others, [&](const ShownDrop* other) {
                return Length(other->now - pool[i]->now) > pool[i]->size * 1.25f;
            });
            pool.insert(pool.end(), from.begin(), from.end());
            others.erase(from.begin(), from.end());
        }
        Level(pool, world);
    }
}
