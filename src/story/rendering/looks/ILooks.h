// What only makes the game more beautiful, such as ropes that swing. Each kind adds itself, so that
// people and benchmarks can switch it and see what it does.
#pragma once
#include <string>
#include <vector>

struct ILook {
    virtual ~ILook() = default;
    virtual std::string Name() const = 0;
    virtual void Switch(bool on) = 0;  // for this run, also where the machine would leave it out
    virtual std::vector<std::string> Describe() const = 0;  // a line for each one there is
};

struct ILooks {
    virtual ~ILooks() = default;
    virtual void Add(ILook& look) = 0;  // it stays as long as the program's modules
};
