#include "ShownBoard.h"
#include "board/matching/PlayMove.h"
#include "board/view/power/VisualRocket.h"

// Effects that stay tell where they were spawned.
struct ShownPowerPieces : ShownBoard {
    ShownPowerPieces() {
        goals = {{"n", 100}};
        const std::string blast = "{ world: true, BoardEffect: { duration: 1000 } }";
        looks["Impact"] = looks["Blast"] = blast;
        looks["Head"] = "{ world: true, FlyingRocketHeadEffect: {} }";
        looks["GameBoard/Pieces/h"] =
            "{ world: true, VisualPiece: {}, VisualRocket: { head: \"Head\" } }";
        looks["GameBoard/Pieces/b"] =
            "{ world: true, VisualPiece: {}, VisualBomb: { endEffect: \"Blast\" } }";
        looks["GameBoard/Pieces/s"] =
            "{ world: true, VisualPiece: {}, VisualPropellerMovement: {}, "
            "VisualSeeker: { impactEffect: \"Impact\" } }";
    }

    void Play(Coord from, Coord to) { PlayMove(Rules().Input(), {from, to}, MoveBy::Player); }

    template <class T> std::vector<T*> Effects() { return shown->Owner().FindAllBelow<T>(); }
};

TEST_F(ShownPowerPieces, EachRocketHeadIsSeenOnceWhereItHits) {
    const struct {
        const char* picture;
        Coord from, to;
        std::size_t heads;
    } cases[] = {{"RGBhYPG\n", {3, 0}, {3, 0}, 2}, {"RGBhhPG\n", {3, 0}, {4, 0}, 4}};
    for (const auto& [picture, from, to, heads] : cases) {
        Show(picture, "VisualRocketToRocket: { head: \"Head\" }");
        Frames(5);
        Play(from, to);
        Frames(8);
        ASSERT_EQ(Effects<FlyingRocketHeadEffect>().size(), heads) << picture;
        float furthest = 0;
        for (const auto* const head : Effects<FlyingRocketHeadEffect>())
            furthest = std::max(furthest, std::abs(head->Owner().position.x - float(to.x)));
        const auto isHit = [&](int x) {
            return !Rules().Pieces().GetMainPieceAt({x, 0}, CellsFilter::AllCells);
        };
        for (int x = to.x + 1; x < 7; ++x)
            EXPECT_EQ(isHit(x), float(x - to.x) < furthest + 0.5f) << picture << x;
        Frames(150);
        EXPECT_TRUE(Effects<FlyingRocketHeadEffect>().empty()) << picture;
    }
}

TEST_F(ShownPowerPieces, ACarriedBombIsSeenGoingOffWhereTheSeekerLands) {
    Show("RGBYPGR\nGBYPRBG\nBYsbGYB\nYPRGBPY\nPRGBYRP\n", "VisualSeekerToAny: {}");
    Frames(5);
    Play({2, 2}, {3, 2});
    Frames(300);
    const auto effects = Effects<BoardEffect>();
    ASSERT_EQ(effects.size(), 2u) << "One impact and one blast";
    const Vector3 first = effects[0]->Owner().position, second = effects[1]->Owner().position;
    EXPECT_NEAR(first.x, second.x, 0.01f);
    EXPECT_NEAR(first.y, second.y, 0.01f);
}
