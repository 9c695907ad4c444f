// A value that changes from frame to frame. Keeps the latest samples, and colours those that are
// too high.
#pragma once
#include "foundation/values/colour.h"

#include <array>
#include <string>

class PerformanceCounter {
public:
    static constexpr int NUM_SAMPLES = 32;

    // Without thresholds, no sample is too high.
    PerformanceCounter(std::string name, double mediumThreshold, double highThreshold, int decimals)
        : name_(std::move(name)),
          medThresh_(mediumThreshold),
          highThresh_(highThreshold),
          maxValue_(highThreshold),
          decimals_(decimals) {}

    void AddSample(double sample);
    const std::array<double, NUM_SAMPLES>& Samples() const { return samples_; }  // the oldest first
    double Average() const { return average_; }                                  // of those above 0
    std::string Title() const;

    Colour GetColour(double value) const;
    // 1 for a value of 1.5 times the high threshold. Without thresholds, 1 for the highest sample
    // so far.
    double GetBarHeightNormalized(double value) const;

    std::string InfoText;  // shown before the name

private:
    const std::string name_;
    const double medThresh_, highThresh_;
    double maxValue_;
    const int decimals_;
    std::array<double, NUM_SAMPLES> samples_{};
    double average_ = 0;
};
