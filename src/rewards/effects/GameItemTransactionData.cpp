/*
 * Divides one counted flight into several smaller ones that follow each other and together cover
 * the same range.
 */
#include "GameItemTransactionData.h"

#include <algorithm>

std::vector<std::shared_ptr<const ITransactionEffectData>> GameItemTransactionData::Split(
    int count, float totalSpawnTime) const {
    std::vector<std::shared_ptr<const ITransactionEffectData>> pieces;
    const int increase = endValue - startValue;
    // No piece may count less than 1. From 10 to 22 with 5 pieces in 0.4 seconds, they start at
    // 10, 12, 14, 16 and 18, leave 0.08 seconds apart, and the last counts 4.
    count = std::min(count, increase);
    for (int i = 0; i < count; ++i) {
        auto piece = std::make_shared<GameItemTransactionData>(*this);
        piece->delay += totalSpawnTime / float(count) * float(i);
        piece->startValue += increase / count * i;
        if (i < count - 1) piece->endValue = piece->startValue + increase / count;
        piece->sorting = count - i;
        pieces.push_back(std::move(piece));
    }
    return pieces;
}
