#include "board/level/LevelDocuments.h"
#include "board/level/LevelProxy.h"
#include "level/next/MovesAdjustment.h"

#include <gtest/gtest.h>

namespace {
struct Adjuster final : IMovesAdjuster {
    Adjuster(std::string id, int moves, bool valid = true)
        : id(std::move(id)), moves(moves), valid(valid) {}
    const std::string& Id() const override { return id; }
    bool HasValidAdjustment(const ILevelProxy&) const override { return valid; }
    MovesAdjustedById GetAdjustment(const ILevelProxy&) const override { return {id, moves}; }

    std::string id;
    int moves;
    bool valid;
};
}  // namespace

TEST(MovesAdjustment, AddsUpApplicableAdjustmentsInOrder) {
    RegisterLevelDocuments();
    const LevelProxy level(std::make_shared<LevelAsset>("any"), 0, 1);
    MovesAdjustment adjustment;
    EXPECT_EQ(adjustment.CalculateAdjustment(level).totalMovesAdjustment, 0);

    for (const Adjuster& one : {Adjuster("a", 2), Adjuster("b", -1), Adjuster("not now", 9, false),
                                Adjuster("c", 3), Adjuster("a", 50)})
        adjustment.Register(std::make_shared<Adjuster>(one));
    const MovesAdjustmentResult result = adjustment.CalculateAdjustment(level);
    EXPECT_EQ(result.totalMovesAdjustment, 4);
    std::string ids;
    for (const MovesAdjustedById& one : result.movesByIds) ids += one.id;
    EXPECT_EQ(ids, "abc");
}
