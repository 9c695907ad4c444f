// How much the machine can do.
#pragma once
#include <string_view>

enum class TierType { None, Low, Normal, High };
constexpr std::string_view NamesOf(TierType) { return "None, Low, Normal, High"; }  // in documents

struct IDeviceTier {
    virtual ~IDeviceTier() = default;
    virtual TierType CurrentTier() const = 0;
};
