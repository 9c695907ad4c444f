// Leads places, sizes and colours from one value to another.
#pragma once
#include "TaskRunner.h"
#include "foundation/values/vector.h"

#include <functional>
#include <string>
#include <string_view>

namespace tiles {
// Whoever led it last has it: two flights never pull at one cloth.
template <class T> struct Led {
    T now{};
    int leads = 0;

    void Set(T value) {
        now = value;
        ++leads;
    }
};

// All that a level has begun goes with its tasks.
class TileMatchViewAnimationHelper {
public:
    explicit TileMatchViewAnimationHelper(TaskRunner& tasks) : tasks_(tasks) {}

    // Each takes its seconds, whoever has the value by then. An easing without a name is "OutQuad".
    template <class T>
    Task Do(Led<T>& value, T target, float seconds, std::string_view easing = {}) {
        const int lead = ++value.leads;
        return Animated(seconds, easing, [&value, from = value.now, target, lead](float t) {
            if (value.leads != lead) return;
            value.now = t == 1 ? target : LerpNoClamp(from, target, t);  // it rests exactly there
        });
    }
    // Each part of the way takes all of the seconds. The task ends after the first of them.
    Task DoPath(Led<Vector3>& place, std::vector<Vector3> path, float seconds,
                std::string_view easing = {});
    Task Animated(float seconds, std::string_view easing, std::function<void(float)> onUpdate);

private:
    Routine Follow(Led<Vector3>* place, std::vector<Vector3> path, float seconds,
                   std::string easing);
    TaskRunner& tasks_;
};
}  // namespace tiles
