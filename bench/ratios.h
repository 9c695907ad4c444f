// A time means little on its own, so each benchmark is compared with something well known, in the
// same run and with the same input. Every benchmark program defines "ratios", which are printed at
// the end.
#pragma once
#include <benchmark/benchmark.h>
#include <string>
#include <vector>

struct Ratio {
    std::string label;      // "a waiting fiber's step, eight deep"
    std::string benchmark;  // its full name, with arguments: "WaitingFibers/8"
    std::string baseline;   // the benchmark it is compared with
    double limit;           // it may take at most this many times as long
};

extern const std::vector<Ratio> ratios;
