// Animates positions, sizes and colours.
#pragma once
#include "TaskRunner.h"
#include "foundation/values/vector.h"

#include <functional>
#include <string>
#include <string_view>

namespace tiles {
// A value that can be animated. The last animation wins, so two never fight over a cloth.
template <class T> struct AnimatedValue {
    T now{};
    int latestAnimation = 0;

    void Set(T value) {
        now = value;
        ++latestAnimation;
    }
};

// All animations end with the level's tasks.
class TileMatchViewAnimationHelper {
public:
    explicit TileMatchViewAnimationHelper(TaskRunner& tasks) : tasks_(tasks) {}

    // Takes this many seconds, even if another animation takes over the value. The default easing
    // is "OutQuad".
    template <class T> Task StartAnimation(AnimatedValue<T>& value, T target, float seconds,
                                           std::string_view easing = {}) {
        const int lead = ++value.latestAnimation;
        return Animated(seconds, easing, [&value, from = value.now, target, lead](float t) {
            if (value.latestAnimation != lead) return;
            value.now = t == 1 ? target : LerpNoClamp(from, target, t);  // ends exactly there
        });
    }
    // Each part of the path takes this many seconds, but the task ends after the first part.
    Task DoPath(AnimatedValue<Vector3>& place, std::vector<Vector3> path, float seconds,
                std::string_view easing = {});
    Task Animated(float seconds, std::string_view easing, std::function<void(float)> onUpdate);

private:
    Routine AnimateAlongPath(AnimatedValue<Vector3>* place, std::vector<Vector3> path,
                             float seconds, std::string easing);
    TaskRunner& tasks_;
};
}  // namespace tiles
