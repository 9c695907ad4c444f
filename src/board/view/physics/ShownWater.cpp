#include "ShownWater.h"

#include "board/physics/PhysicsLayers.h"
#include "board/physics/WaterSimulation.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <ranges>

// Relies on the order of the simulation's drops, which is that of their numbers.
void ShownWater::Tick(const WaterSimulation& simulation) {
    constexpr float leap = 0.8f;  // only a portal moves a drop further than this in one tick
    nextDrops_.clear();
    auto known = drops_.begin();
    const auto keepDryingUp = [&] {
        if (known->shrinkSpeed > 0) nextDrops_.push_back(*known);
        ++known;
    };
    for (const auto& drop : simulation.Drops()) {
        while (known != drops_.end() && known->number < drop->number) keepDryingUp();
        const Vector2 now = drop->Position();
        const bool isKnown = known != drops_.end() && known->number == drop->number;
        const Vector2 before = isKnown && Length(known->now - now) < leap ? known->now : now;
        nextDrops_.push_back({drop->number, isKnown ? known->position : now, drop->size, before,
                              now, 0, isKnown ? known->lift : 0, isKnown ? known->stillness : 0});
    }
    while (known != drops_.end()) keepDryingUp();
    drops_.swap(nextDrops_);
}

void ShownWater::Frame(float betweenTicks) {
    constexpr float tremor = 0.012f;
    for (ShownDrop& drop : drops_) {
        const Vector2 place = drop.before + (drop.now - drop.before) * betweenTicks;
        if (Length(place - drop.position) > tremor) drop.position = place;
        drop.size -= drop.shrinkSpeed * frameClock.step;
    }
    std::erase_if(drops_, [](const ShownDrop& drop) { return drop.size <= 0; });
}

void ShownWater::StartShrinking(int number) {
    constexpr float seconds = 0.2f;
    const auto found = std::ranges::lower_bound(drops_, number, {}, &ShownDrop::number);
    if (found != drops_.end() && found->number == number)
        found->shrinkSpeed = found->size / seconds;
}

// ---------------------------------------------------------------- level
// The simulated discs settle in heaps, without a flat surface. So the drops at the top of a pool
// are drawn higher or lower, all at the level that keeps the pool's volume the same. No drop is
// moved far, or above a ceiling.
static void Level(const std::vector<ShownDrop*>& pool, const physics::World& world) {
    // halfDrop is the usual radius of a drop, by the sizes in waterSetup in EngineSettings.json.
    constexpr float perCell = 12, halfDrop = 0.15f, farthest = 0.6f, fastest = 0.02f;
    constexpr std::uint16_t walls = PhysicsLayers::cells | PhysicsLayers::puzzles;
    struct Column {
        float bed, top;  // the heights of its lowest and highest drops
        float ceiling = 0;
        float At(float level) const {
            return std::clamp(level, std::max(bed - halfDrop, top - farthest), ceiling);
        }
    };
    std::map<int, Column> columns;
    const auto columnOf = [](const ShownDrop* drop) {
        return int(std::floor(drop->now.x * perCell));
    };
    for (const ShownDrop* const drop : pool)
        for (int aside = -1; aside <= 1; ++aside) {
            const float y = drop->now.y;
            Column& column = columns.try_emplace(columnOf(drop) + aside, y, y).first->second;
            column.bed = std::min(column.bed, y);
            column.top = std::max(column.top, y);
        }
    for (auto& [x, column] : columns) {
        const Vector2 from{(float(x) + 0.5f) / perCell, column.top};
        const auto wall = world.Cast(from, from + Vector2{0, farthest + halfDrop}, walls);
        column.ceiling = wall ? std::max(wall->at.y - halfDrop, from.y) : from.y + farthest;
    }
    const auto [lowest, highest] =
        std::ranges::minmax(columns | std::views::values, {}, &Column::top);
    float level = lowest.top;
    for (float step = highest.top - level; step > 0.005f; step /= 2) {
        float room = 0;
        for (const auto& [x, column] : columns) room += column.At(level + step) - column.top;
        if (room < 0) level += step;
    }
    for (ShownDrop* const drop : pool) {
        const Column& column = columns.at(columnOf(drop));
        float way = column.At(level) - drop->now.y;
        if (drop->now.y < column.top - 2 * halfDrop) way = std::min(way, 0.0f);  // drops cover it
        drop->lift +=
            std::clamp(way * std::min(drop->stillness, 1.0f) - drop->lift, -fastest, fastest);
    }
}

void ShownWater::LevelPools(const physics::World& world) {
    constexpr float calming = 0.02f, calmest = 1.5f;  // levelling stops once all drops are calmest
    std::vector<ShownDrop*> others, pool;
    bool isLevel = true;
    for (ShownDrop& drop : drops_) {
        drop.stillness =
            std::clamp(drop.stillness + calming - Length(drop.now - drop.before), 0.0f, calmest);
        // Even calm drops still move if they are in a drum that turns slowly.
        isLevel &= drop.stillness == calmest && drop.now == drop.before;
        if (drop.stillness > 0) others.push_back(&drop);
        if (drop.stillness == 0) drop.lift *= 0.9f;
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
