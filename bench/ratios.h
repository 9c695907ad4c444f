// A benchmark is worth little alone: each is compared with something known, in the same run and on
// the same input. Every benchmark program defines its "ratios", which are printed at the end.
#pragma once
#include <benchmark/benchmark.h>
#include <string>
#include <vector>

struct Ratio {
    std::string what;       // "a waiting fiber's step, eight deep"
    std::string benchmark;  // its full name, with arguments: "WaitingFibers/8"
    std::string against;    // the one it is compared with
    double aim;             // at most so many times as long
};

extern const std::vector<Ratio> ratios;
