// Boosters and moves that are added to a board when an attempt starts. They're in the attempt's
// PreAttemptData. Boosters can also come with moves that the player buys.
#pragma once
#include <string>
#include <vector>

struct AddBoostersData {
    std::vector<std::string> preGameBoosters, adBoosters;  // item keys, in the order of placing

    void AddPregameBoosters(const std::string& item, int amount) {
        if (amount > 0) preGameBoosters.insert(preGameBoosters.end(), std::size_t(amount), item);
    }
    void AddAdBoosters(const std::string& item, int amount) {
        if (amount > 0) adBoosters.insert(adBoosters.end(), std::size_t(amount), item);
    }
};

struct AddMovesData {
    int movesToAdd = 0;
};
