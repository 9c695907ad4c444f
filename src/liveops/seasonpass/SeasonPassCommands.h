// Commands that print a season, claim its rewards, buy a pass, and play a whole season in a second.
#pragma once
#include "economy/visuals/GameItemAmountBag.h"
#include "foundation/fibers/routine.h"

#include <optional>

class Commands;
class SeasonPassRules;
class SeasonPassSystemComposer;

class SeasonPassCommands {
public:
    SeasonPassCommands(Commands& commands, SeasonPassSystemComposer& season,
                       SeasonPassRules& rules);

private:
    void Print() const;
    void Claim(std::optional<int> stage, std::optional<int> tier);
    void ClaimAll();
    void Buy(const std::string& product);
    Routine Play(bool isBought);
    void BuyForFree();
    void WinUntilLastStage();

    Commands& commands_;
    SeasonPassSystemComposer& services_;
    SeasonPassRules& rules_;
};
