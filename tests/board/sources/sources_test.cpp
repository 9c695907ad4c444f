/*
 * Plays small boards, drawn as text, to check pieces that collect goals or bring in new pieces:
 * collectors, parcels, launchers and boxes that drop spools. A test builds a quiet board, hits
 * cells or raises input, lets the board settle and reads the result from a picture, the goals
 * tracker or a piece's state. Pictures list the top row first, while coordinates start at the
 * bottom left, so the last row is y = 0.
 */
#include "board/ElementTest.h"
#include "board/level/LevelRegions.h"
#include "board/model/ColorableState.h"
#include "board/sources/DropperContainer.h"
#include "board/sources/Launcher.h"
#include "board/systems/IBoardStability.h"

#include <algorithm>

static int LeftOf(const Board& board, std::size_t goal = 0) {
    return board->GetSystem<IGoalsTracker>()->CollectGoals()[goal]->GoalAmountLeft();
}

// Id and colour must both match. With the default colour a coloured piece isn't counted, so a call
// for "n" names the colour it wants.
static int CountOf(const Board& board, std::string_view id,
                   MatchColors colour = MatchColors::None) {
    int count = 0;
    for (const Piece& piece : board->Pieces().IteratePieces(CellsFilter::AllCells))
        count += piece.Definition().id == id && ColorableState::TryGetColour(&piece) == colour;
    return count;
}

// ---------------------------------------------------------------- collectors
TEST(Collectors, ShareOneCountAndDisappearTogether) {
    const Board board =
        Quiet({"1.12", "", "1 = kettle", "2 = urn"}, {.goals = {{"kettle", 3}, {"urn", 9}}});
    Attack(board, {0, 0});
    EXPECT_EQ(AfterAttack(board, {2, 0}), "1.12\n\n1 = kettle\n2 = urn");
    EXPECT_EQ(LeftOf(board), 1);
    // The first two kettle hits took the shared goal from 3 to 1, so both kettles stayed. The
    // third empties it, and both go, even the one at x = 0 that this hit doesn't touch. The urn
    // then becomes number 1, because the legend is numbered anew for each picture.
    Attack(board, {3, 0});
    EXPECT_EQ(AfterAttack(board, {2, 0}), "...1\n\n1 = urn");
    EXPECT_EQ(LeftOf(board, 1), 8) << "The other kind has a goal of its own";
}

TEST(Collectors, EndlessCollectorsStayAfterTheGoal) {
    const Board board = Quiet({"1", "", "1 = letterbox"}, {.goals = {{"letterbox", 2}}});
    for (int hit = 0; hit < 3; ++hit) EXPECT_EQ(AfterAttack(board, {0, 0}), "1\n\n1 = letterbox");
    EXPECT_EQ(LeftOf(board), 0);
}

// ---------------------------------------------------------------- parcels
TEST(Parcels, AreCollectedWhereTheyCanFallNoFurther) {
    const struct {
        std::initializer_list<std::string_view> before;
        std::string_view after;
    } cases[] = {
        {{"1", ".", ".", "", "1 = parcel"}, ".\n.\n."},
        {{"1", "R", "", "1 = parcel"}, "1\nR\n\n1 = parcel"},  // still on its way
        {{"11", "..", "", "1 = parcel"}, "..\n.."},            // two in one tick
        {{"1", "#", ".", "", "1 = parcel"}, ".\n#\n."},        // across a hole
        {{"1", "2", "", "1 = parcel", "2 = [CTPTL]"},          // never in a portal
         ".\n1\n\n1 = parcel [CTPTL{\"t\":0,\"id\":1,\"allowDiag\":false}]"},
    };
    for (const auto& [before, after] : cases) {
        const Board board = Quiet(before, {.goals = {{"parcel", 9}}});
        EXPECT_EQ(Settled(board), after);
        // Parcels that were collected and parcels still on the board must add up to those in the
        // first row, so none can vanish uncounted or count twice. For "11" that is 9 - 7 = 2
        // collected and 0 left.
        EXPECT_EQ(9 - LeftOf(board) + CountOf(board, "parcel"),
                  std::ranges::count(*before.begin(), '1'));
    }
}

TEST(Parcels, ThatRestAtTheBottomWaitForASwap) {
    // This parcel starts on the bottom row and has no fall behind it. Settling leaves it there;
    // raising OnSwap, without moving a piece, is enough to get it collected.
    const Board board = Quiet({"1RG", "", "1 = parcel"}, {.goals = {{"parcel", 1}}});
    EXPECT_EQ(Settled(board), "1RG\n\n1 = parcel");
    board->Input().OnSwap.Raise();
    EXPECT_EQ(Settled(board), ".RG");
}

// Once the region is complete, its parcels fall on into the next one.
TEST(Parcels, KeepTheirRegionOpenUntilTheyLieAtItsEnd) {
    // The first region covers y = 1 and 2, the second y = 0. The red piece holds the parcel at y =
    // 2, one cell above the end of its region, and the empty cell below stays empty until that
    // piece is removed.
    const Board board =
        Quiet({"1", "R", ".", "", "1 = parcel", "goals = parcel", "regions = 0 1 0 2, 0 0 0 0"},
              {.edit = [](LevelData& level) {
                  level.Edit<LevelRegions>().regions[0].allowGravityWhenInactive = true;
              }});
    EXPECT_EQ(Settled(board), "1\nR\n.\n\n1 = parcel");
    board->Pieces().Remove(board.At(0, 1));
    for (int i = 0; i < 4; ++i) ExpectToSettle(board);
    EXPECT_EQ(PictureOf(board), ".\n.\n.");
}

// ---------------------------------------------------------------- launchers
TEST(Launchers, PaintSomePiecesAfterSomeHits) {
    const Board board = Quiet({"1R2G2B", "", "1 = launcher", "2 = stone"},
                              {.goals = {{"n", 9, false, false, MatchColors::Pink},
                                         {"n", 9, false, false, MatchColors::Red}}});
    const auto& state = *board.At(0, 0).GetState<LauncherState>();
    AfterAttack(board, {0, 0});
    AfterAttack(board, {0, 0});
    EXPECT_EQ(state.HitsLeftToSpawn(), 1);
    EXPECT_EQ(CountOf(board, "n", MatchColors::Pink), 0);
    // This third hit isn't followed by settling, so the flight of the paint can be observed. The
    // counter is already back at 3 then: it starts over at the launch, not when the paint lands.
    Attack(board, {0, 0});
    for (int tick = 0; tick < 60; ++tick) TickOnce(board);
    EXPECT_FALSE(board->Stability()->IsBoardStable()) << "the paint is still in the air";
    EXPECT_EQ(state.HitsLeftToSpawn(), 3);
    ExpectToSettle(board);
    EXPECT_EQ(CountOf(board, "n", MatchColors::Pink), 3);
    EXPECT_EQ(LeftOf(board, 1), 8) << "the old pieces counted in their old colour";
}

TEST(Launchers, HitsDuringALaunchTriggerTheNextOne) {
    const BoardAssets assets = AssetsWith(
        "pot: { hits: \"Power\", Launcher: { pieceToReplace: \"n\", spawnAmount: 1 }, "
        "Health: { hitPoints: 90, allowNonDeadlyDamageWhileBusy: true } }");
    const Board board =
        Quiet({"1RGB", "", "1 = pot"},
              {.goals = {{"n", 9, false, false, MatchColors::Pink}}, .assets = &assets});
    for (const int painted : {1, 2}) {
        for (int hit = 0; hit < 7; ++hit) Attack(board, {0, 0});
        ExpectToSettle(board);
        EXPECT_EQ(CountOf(board, "n", MatchColors::Pink), painted);
    }
}

TEST(Launchers, SkipTargetsThatWereRemoved) {
    const Board board =
        Quiet({"1R", "", "1 = launcher"}, {.goals = {{"n", 9, false, false, MatchColors::Pink}}});
    // Three hits set off the launch and one tick lets it begin. The red piece is removed after
    // that, so the paint arrives at an empty cell and must not create a piece there.
    for (int hit = 0; hit < 3; ++hit) Attack(board, {0, 0});
    TickOnce(board);
    board->Pieces().Remove(board.At(1, 0));
    EXPECT_EQ(Settled(board), "1.\n\n1 = launcher");
}

TEST(Launchers, StopWhenTheBoardHasEnoughForTheGoal) {
    const Board board = Quiet({"1PRP.", "", "1 = launcher"},
                              {.goals = {{"n", 3, false, false, MatchColors::Pink}}});
    const auto& state = *board.At(0, 0).GetState<LauncherState>();
    Settled(board);
    EXPECT_FALSE(state.IsDisabled());
    // The board had 2 of the 3 pink pieces the goal needs, so the launcher was on. This one makes
    // 3, which turns it off after settling, and the hit below no longer lowers its counter.
    board->Pieces().CreatePieceAt("n", {4, 0}, [](Piece& piece) {
        piece.GetState<ColorableState>()->SetColors(MatchColors::Pink);
    });
    Settled(board);
    EXPECT_TRUE(state.IsDisabled());
    AfterAttack(board, {0, 0});
    EXPECT_EQ(state.HitsLeftToSpawn(), 3);
}

// ---------------------------------------------------------------- ribbon boxes
// Remembers where spools have appeared, because they may be collected at once.
struct SpoolsSeen {
    // The handler keeps the address of this object, so it must stay where it was built. Pieces
    // added before that aren't recorded.
    explicit SpoolsSeen(const Board& board)
        : added(board->Pieces().PieceAdded.Connect([this](const Piece& piece) {
              if (piece.Definition().id == "spool") places.push_back(piece.Cell()->coord);
          })) {}
    std::vector<Coord> places;
    // Declared after places, so that the list exists for as long as the connection that writes to
    // it.
    const Connection added;
};

TEST(RibbonBoxes, DropTheirSpoolsFromTheTopRowDown) {
    // The cell at x = 2 in the top row lets no pieces in. That leaves two cells at y = 2 for the
    // first two spools, and the third has to go to y = 1.
    const Board board = Quiet({"RG2", "GRB", "RB1", "", "1 = dc*1", "2 = n:B [CTBS]"},
                              {.spawners = {{"n"}}, .goals = {{"stone", 1}}});
    const SpoolsSeen spools(board);
    AfterAttack(board, {2, 0});
    ASSERT_EQ(spools.places.size(), 3u);
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(spools.places[std::size_t(i)].y, i < 2 ? 2 : 1);
        EXPECT_LT(spools.places[std::size_t(i)].x, 2) << "no pieces come in there";
    }
}

TEST(RibbonBoxes, DropWhatFitsWhenTheBoardIsQuiet) {
    const Board board =
        Quiet({"1R", "", "1 = dc*1"}, {.spawners = {{"n"}}, .goals = {{"stone", 1}}});
    const SpoolsSeen spools(board);
    AfterAttack(board, {0, 0});
    EXPECT_EQ(spools.places.size(), 1u);
}

TEST(RibbonBoxes, BoardsWorkWithoutTheirDefinition) {
    BoardAssets assets = AssetsWith("");
    auto text =
        FileSystem::ReadAllText(SOURCE_FOLDER "/content/GameBoard/PieceDefinitions.json").value();
    // Renames dc by replacing the five characters up to its colon, so these definitions have no
    // piece of that name. The box added below must then disappear when hit without dropping
    // anything.
    text.replace(text.find("  dc: {"), 5, "  tin:");
    text.insert(text.rfind('}'),
                "box: { hits: \"Power\", Health: {}, DropperContainer: { pieceToSpawn: \"n\", "
                "spawnAmount: 2 } }");
    assets.definitions = PieceDefinitions::Read(text).value();
    const Board board = Quiet({"1R", "", "1 = box"}, {.assets = &assets});
    EXPECT_EQ(AfterAttack(board, {0, 0}), ".R");
}

// ---------------------------------------------------------------- all at once
TEST(Sources, FinishBeforeTheLevelEnds) {
    const Board board = Quiet({"RGBGR", "1G1B1", "GRBRG", "2BRG2", "", "1 = launcher", "2 = dc*1"},
                              {.spawners = {{"n"}}, .goals = {{"stone", 1}}});
    const SpoolsSeen spools(board);
    // Three hits for each launcher and one for each box are dealt before the board settles, so
    // five sources are at work together. Two boxes with three spools each make the 6 expected
    // below.
    for (int hit = 0; hit < 3; ++hit)
        for (const int x : {0, 2, 4}) Attack(board, {x, 2});
    for (const int x : {0, 4}) Attack(board, {x, 0});
    ExpectToSettle(board);
    EXPECT_EQ(CountOf(board, "dc"), 0) << PictureOf(board);
    EXPECT_EQ(spools.places.size(), 6u);
}
