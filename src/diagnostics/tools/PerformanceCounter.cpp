#include "PerformanceCounter.h"

#include "foundation/text/format.h"

#include <algorithm>

void PerformanceCounter::AddSample(double sample) {
    maxValue_ = std::max(sample, maxValue_);
    std::ranges::rotate(samples_, samples_.begin() + 1);
    samples_.back() = sample;

    double sum = 0;
    int count = 0;
    for (const double one : samples_)
        if (one > 0) {
            sum += one;
            ++count;
        }
    average_ = count ? sum / count : 0;
}

std::string PerformanceCounter::Title() const {
    return Format("{0}{1} ", InfoText, name_) + Format(Format("{{0:F{0}}}", decimals_), average_);
}

Colour PerformanceCounter::GetColour(double value) const {
    if (medThresh_ <= 0 && highThresh_ <= 0) return {1, 1, 1};
    if (value >= highThresh_) return {1, 0, 0};
    return value >= medThresh_ ? Colour{1, 0.92156863f, 0.015686275f} : Colour{0, 1, 0};
}

double PerformanceCounter::GetBarHeightNormalized(double value) const {
    const double full = 1.5 * highThresh_ > 0 ? 1.5 * highThresh_ : maxValue_;
    return full > 0 ? value / full : 0;
}
