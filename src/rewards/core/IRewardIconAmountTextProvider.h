// Formats amounts that aren't plain numbers: "2h" for 7200 seconds of unlimited lives.
#pragma once
#include <optional>
#include <string>

struct GameItemAmount;

struct IRewardIconAmountTextProvider {
    virtual ~IRewardIconAmountTextProvider() = default;
    virtual std::optional<std::string> TryGetAmountText(
        const GameItemAmount& gameItemAmount) const = 0;
};

// Is a provider itself: asks the registered ones, in the order of registration.
struct IRewardIconAmountTextProviderRegistry : IRewardIconAmountTextProvider {
    virtual void Register(const IRewardIconAmountTextProvider& provider) = 0;
};
