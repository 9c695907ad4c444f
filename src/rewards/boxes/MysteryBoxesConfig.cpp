#include "MysteryBoxesConfig.h"

#include <algorithm>

std::vector<std::string> MysteryBox::IterateLotteryIds() const {
    std::vector<std::string> all;
    for (const MysteryBoxLottery& lottery : lotteryIds) all.push_back(lottery.id);
    all.insert(all.end(), customLotteryIds.begin(), customLotteryIds.end());
    return all;
}

std::optional<MysteryBox> MysteryBoxesConfig::TryGetMysteryBox(const std::string& id) const {
    const auto found = std::ranges::find(mysteryBoxes, id, &MysteryBox::id);
    return found == mysteryBoxes.end() ? std::nullopt : std::optional(*found);
}
