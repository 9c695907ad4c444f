#include "board/BoardFrom.h"

#include <gtest/gtest.h>

TEST(PowerPieceDefinitions, ErrorsNameMissingParts) {
    GameAssets();
    const struct {
        std::string_view definitions, fault;
    } cases[] = {
        {"{ ball: { Bomb: {} } }", "piece \"ball\" lacks a SquareAttackFormation for its Bomb"},
        {"{ box: { PowerPieceContainer: { spawnablePieces: [\"box\", \"q\"] } } }",
         "piece \"box\" lacks the piece \"q\" for its PowerPieceContainer"},
        {"{ star: { Colorable: {}, Magic: {} } }",
         "piece \"star\" lacks the idToTarget of its Magic"},
        {"{ star: { Colorable: {}, Magic: { idToTarget: \"q\" } } }",
         "piece \"star\" lacks the piece \"q\" for its Magic"},
    };
    for (const auto& [definitions, fault] : cases) {
        const auto read = PieceDefinitions::Read(definitions);
        ASSERT_FALSE(read);
        EXPECT_EQ(read.error(), fault);
    }
}
