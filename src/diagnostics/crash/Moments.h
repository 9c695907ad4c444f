// Named periods of a run, with their duration. Only keeps the latest 100.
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
    // Ends the latest open moment with this name. nullopt if there is none.
    std::optional<Moment> End(std::string_view name);

    const std::deque<Moment>& Latest() const { return ended_; }  // the latest one comes last

private:
    struct Open {
        std::string name;
        double start;  // in real time
    };
    std::deque<Open> open_;
    std::deque<Moment> ended_;
};
