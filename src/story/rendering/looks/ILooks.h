// Effects that only make the game more beautiful, such as swinging ropes. Each kind adds itself
// here, so that people and benchmarks can turn it on and off and see what it draws. If you add one,
// also add its name to bench/mainflow/idle.cpp, which measures the game without any.
#pragma once
#include <string>
#include <vector>

struct ILook {
    virtual ~ILook() = default;
    virtual std::string Name() const = 0;
    virtual void Switch(bool on) = 0;  // for this run, even if the machine is too slow
    virtual std::vector<std::string> Describe() const = 0;  // a line for each instance
};

struct ILooks {
    virtual ~ILooks() = default;
    virtual void Add(ILook& look) = 0;  // the look must exist until the program ends
};
