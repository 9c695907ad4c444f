#include "ShownBoard.h"
#include "board/matching/PlayMove.h"
#include "engine/input/input.h"

#include <algorithm>

namespace {
// Draws everything half a cell higher than it is in the rules.
struct Scrolled : VisualSystem, IVisualPositionOffsetSystem {
    void Initialize(GameBoard&, VisualBoard&) override {}
    Vector2 NormalPieceOffset() const override { return {0, 0.5f}; }
    Vector2 CameraLookupOffset() const override { return {0, 0.5f}; }
};

struct Moves : ShownBoard {
    Moves() {
        static const bool registered = (RegisterComponent<Scrolled>("Scrolled"), true);
        static_cast<void>(registered);
        goals = {{"n", 99}};
    }

    void Take(Coord at) {
        Pieces& pieces = Rules().Pieces();
        pieces.Remove(*pieces.GetMainPieceAt(at, CellsFilter::AllCells));
    }
};
}  // namespace

TEST_F(Moves, TapsAndSwipesToNeighboursAreMoves) {
    Show("RGBR\nGBRG\nBRGB\nRGBR\n", "Scrolled: {}");
    SetCamera();
    constexpr Coord released{-1, -1}, focusLost{-2, -2};
    const struct {
        std::vector<Coord> pointer;  // in each frame
        std::string move;
        std::vector<int> ignored;  // frames in which the board takes no input
    } cases[] = {
        {{{1, 1}, {1, 1}, {1, 1}, released}, "1 1 → 1 1", {}},
        {{{1, 1}, {2, 1}, {1, 1}, released}, "1 1 → 2 1", {}},
        {{{1, 1}, {1, 0}}, "1 1 → 1 0", {}},
        {{{1, 1}, {2, 2}, {1, 2}, released}, "", {}},
        {{{1, 1}, {3, 1}, released}, "", {}},
        {{{1, 1}, {1, 1}, focusLost}, "", {}},
        {{{1, 1}, {1, 1}, released}, "", {0}},  // began while input was ignored
        {{{1, 1}, {1, 1}, released, {1, 1}}, "", {1, 2}},
        {{{1, 1}, {1, 1}, {1, 2}}, "1 1 → 1 2", {1}},  // the button is still held
    };
    for (const auto& [pointer, expected, ignored] : cases) {
        SwapDetector detector(*shown);
        std::string found;
        for (int frame = 0; frame < int(pointer.size()); ++frame) {
            const Coord at = pointer[std::size_t(frame)];
            if (at == focusLost)
                input.LoseFocus();
            else if (at != released)
                input.MovePointer(shown->CoordToScreenPoint(at));
            if (frame == 0 || at == released) input.PressButton(PointerButton::Left, frame == 0);
            input.NextFrame();
            if (frame == 0) detector.Press();
            if (std::ranges::count(ignored, frame))
                detector.IgnoreInput();
            else if (const auto move = detector.Detect())
                found += ToText(move->from) + " → " + ToText(move->to);
        }
        EXPECT_EQ(found, expected);
        input.PressButton(PointerButton::Left, false);
        input.NextFrame();
    }
    EXPECT_EQ(Look({2, 3}).position.y, 3.5f);
}

// The board also moves by itself when the region changes.
TEST_F(Moves, SwipesIgnoreTheBoardsOwnMovement) {
    Show("RGBR\nGBRG\nBRGB\nRGBR\n", "Scrolled: {}");
    SetCamera();
    SwapDetector detector(*shown);
    const auto moveFinger = [&](Vector2 to) {
        input.MovePointer(to);
        input.NextFrame();
        return detector.Detect();
    };
    const Vector2 pressedAt = shown->CoordToScreenPoint({1, 1});
    const Vector2 oneCell = shown->CoordToScreenPoint({2, 1}) - pressedAt;
    input.MovePointer(pressedAt);
    input.PressButton(PointerButton::Left, true);
    detector.Press();
    EXPECT_FALSE(moveFinger(pressedAt));
    shown->Owner().position.x -= 2;
    EXPECT_FALSE(moveFinger(pressedAt));
    const auto move = moveFinger(pressedAt + oneCell);
    ASSERT_TRUE(move);
    EXPECT_EQ(ToText(*move), "1 1 2 1");
    input.PressButton(PointerButton::Left, false);
    input.NextFrame();
}

// Moves by the player are animated before the rules make them, recorded ones afterwards.
TEST_F(Moves, AreSeenWithoutLeaps) {
    enum class Meanwhile { Nothing, PiecesFall, BoardCloses };
    const struct {
        const char* picture;
        MoveSource by;
        float end;  // where the first piece is at the end
        int invalid;
        Meanwhile meanwhile = Meanwhile::Nothing;
    } cases[] = {{"RRGR\nYBYB\nBGBY\n", MoveSource::Player, 2, 0},
                 {"RRGR\nYBYB\nBGBY\n", MoveSource::Recording, 2, 0},
                 {"RBGR\nYBYB\nBGBY\n", MoveSource::Player, 3, 1},
                 {"RBGR\nYBYB\nBGBY\n", MoveSource::Player, 3, 1, Meanwhile::PiecesFall},
                 {"RRGR\nYBYB\nBGBY\n", MoveSource::Player, 3, 0, Meanwhile::BoardCloses}};
    constexpr double pictures = 144;
    constexpr float speed = 5;  // cells per second
    for (const auto& [picture, by, end, invalid, meanwhile] : cases) {
        Show(picture,
             "VisualSwapSettings: { swapMovement: { keys: [{ out: 5 }, "
             "{ time: 0.2, value: 1, in: 5 }] } }");
        FramePace pace(1 / pictures);
        int refused = 0;
        const Connection invalidSwap =
            Rules().Input().InvalidSwap.Connect([&](const SwapInputInfo&) { ++refused; });
        for (int frame = 0; frame < 5; ++frame) Frame(pace);
        const Ref<Node> first = Look({3, 2}), second = Look({2, 2});
        const SwapInputInfo move{{3, 2}, {2, 2}};
        if (by == MoveSource::Player)
            shown->RegisterInput(move);
        else
            PlayMove(Rules().Input(), move, by);
        float x = 3, furthest = 3;
        for (int frame = 0; frame < 72 && first; ++frame) {
            Frame(pace);
            if (!first) break;
            if (frame == 0 && meanwhile == Meanwhile::PiecesFall) Take({2, 1}), Take({3, 1});
            if (frame == 0 && meanwhile == Meanwhile::BoardCloses) Rules().Input().DisableInput();
            const float now = first->position.x;
            EXPECT_LE(std::abs(now - x), 1.1f * speed / float(pictures)) << "frame " << frame;
            if (second) EXPECT_NEAR(second->position.x, 5 - now, 1e-4f) << "frame " << frame;
            x = now;
            furthest = std::min(furthest, x);
        }
        EXPECT_NEAR(x, end, 0.05f);  // it may be cleared just before it arrives
        EXPECT_NEAR(furthest, 2, 0.05f);
        EXPECT_EQ(refused, invalid);
        if (meanwhile == Meanwhile::PiecesFall) EXPECT_EQ(first->position.y, 1);
    }
}
