#include "PerformanceCounter.h"

#include <algorithm>
#include <numeric>

void PerformanceCounter::AddSample(double sample) {
    std::ranges::rotate(samples_, samples_.begin() + 1);
    samples_.back() = sample;
}

double PerformanceCounter::Average() const {
    const auto isAbove = [](double sample) { return sample > 0; };
    const auto count = std::ranges::count_if(samples_, isAbove);
    const double sum = std::accumulate(
        samples_.begin(), samples_.end(), 0.0,
        [&](double all, double sample) { return isAbove(sample) ? all + sample : all; });
    return count ? sum / double(count) : 0;
}

Colour PerformanceCounter::GetColour(double value) const {
    if (value >= highThresh_) return {1, 0, 0};
    return value >= medThresh_ ? Colour{1, 0.92f, 0.016f} : Colour{0, 1, 0};
}
