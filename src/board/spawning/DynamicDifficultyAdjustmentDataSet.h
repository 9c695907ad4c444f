// Authored data of the difficulty adjustment, kept as JSON text.
#pragma once
#include <string>

template <class T> struct DynamicDifficultyAdjustmentDataSet {
    virtual ~DynamicDifficultyAdjustmentDataSet() = default;
    virtual std::string ConvertToJson() const = 0;
    virtual T ConvertFromJson() const = 0;

    std::string jsonString;
};
