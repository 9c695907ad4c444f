// Named stretches of a run. One that never ends is forgotten.
#pragma once
#include <cstdint>
#include <deque>
#include <optional>
#include <string>
#include <string_view>

struct Moment {
    std::string name;
    std::int64_t milliseconds = 0;
};

class Moments {
public:
    void Start(std::string_view name);
    // Of two with this name that are open the later one ends. None if there isn't any.
    std::optional<Moment> End(std::string_view name);

    const std::deque<Moment>& Latest() const { return ended_; }  // the last one at the end

private:
    struct Open {
        std::string name;
        double start;  // in real time
    };
    std::deque<Open> open_;
    std::deque<Moment> ended_;
};
