// A figure that changes from frame to frame: its latest samples, and which of them are too high.
#pragma once
#include "foundation/values/colour.h"

#include <array>

class PerformanceCounter {
public:
    static constexpr int NUM_SAMPLES = 32;

    PerformanceCounter(double mediumThreshold, double highThreshold)
        : medThresh_(mediumThreshold), highThresh_(highThreshold) {}

    void AddSample(double sample);
    const std::array<double, NUM_SAMPLES>& Samples() const { return samples_; }  // the oldest first
    double Average() const;                                                      // of those above 0

    Colour GetColour(double value) const;
    double GetBarHeightNormalized(double value) const { return value / (1.5 * highThresh_); }

private:
    const double medThresh_, highThresh_;
    std::array<double, NUM_SAMPLES> samples_{};
};
