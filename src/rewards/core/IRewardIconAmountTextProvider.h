// Writes amounts that aren't plain numbers: "2h" for an hour and an hour of unlimited lives.
#pragma once
#include <optional>
#include <string>

struct GameItemAmount;

struct IRewardIconAmountTextProvider {
    virtual ~IRewardIconAmountTextProvider() = default;
    virtual std::optional<std::string> TryGetAmountText(
        const GameItemAmount& gameItemAmount) const = 0;
};

// Itself one, which asks all others in the order in which they came.
struct IRewardIconAmountTextProviderRegistry : IRewardIconAmountTextProvider {
    virtual void Register(const IRewardIconAmountTextProvider& provider) = 0;
};
