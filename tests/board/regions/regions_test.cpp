/*
 * Checks boards that are divided into regions, which open one after another. The open region gives
 * way to the next when the board has settled and neither its pieces nor a registered logic hold
 * it; cells outside it are disabled and can't be hit. Two small components, registered before the
 * tests run, decide which pieces hold a region and which ones outlive it. Levels with impossible
 * regions are refused while their board is being made.
 */
#include "board/ElementTest.h"
#include "board/level/LevelRegions.h"
#include "board/power/IPowerPieceUtility.h"
#include "board/regions/IDontDestroyOnRegionChange.h"
#include "board/regions/IPieceRegionLogic.h"
#include "board/regions/LevelRegionSystem.h"
#include "foundation/records/kinds.h"

namespace {
LevelRegionSystem& RegionsOf(const Board& board) { return *board->GetSystem<LevelRegionSystem>(); }

int RegionAfterSettling(const Board& board) {
    // Once is not enough, because a new region sets pieces moving again after the board has
    // settled.
    for (int i = 0; i < 3; ++i) ExpectToSettle(board);
    return RegionsOf(board).CurrentRegionIndex();
}

// Keeps a piece on the board when its region is cleared.
struct Anchored final : PieceComponent, IDontDestroyOnRegionChange {};

struct Patient final : PieceComponent, IPieceRegionLogic {
    bool PieceIsBlockingRegionAdvance(const Piece& piece) const override {
        // Only the leftmost column holds the region, so the same kind of piece can be tested both
        // ways.
        return piece.Cell()->coord.x == 0;
    }
};

// Registered before any content is read.
const bool registered = (PieceComponentRegistry::Add<Anchored>("Anchored"),
                         PieceComponentRegistry::Add<Patient>("Patient"), true);
}  // namespace

TEST(Regions, OpenOneAfterAnother) {
    const Board board = Quiet({"G1", "..", "R1", "..", "", "1 = crate*1", "goals = crate*2",
                               "regions = 0 0 1 1, 0 2 1 3"});
    LevelRegionSystem& regions = RegionsOf(board);
    std::string told;
    const Connection completed = regions.RegionCompleted.Connect([&](const LevelRegion& region) {
        told += "done " + std::to_string(region.regionIndex) + " ";
    });
    const Connection changed = regions.ActiveRegionChanged.Connect([&](const LevelRegion& region) {
        told += "open " + std::to_string(region.regionIndex) + " ";
        // The old region must already be closed when listeners hear of the new one.
        EXPECT_TRUE(board->Cells().GetAll({0, 0})->IsDisabled());
    });
    // Nothing falls out of the closed region.
    EXPECT_EQ(Settled(board), "G1\n..\n.1\nR.\n\n1 = crate*1");
    EXPECT_EQ(RegionAfterSettling(board), 0);
    Attack(board, {1, 3});
    EXPECT_EQ(RegionAfterSettling(board), 0) << "Closed cells can't be hit";
    Attack(board, {1, 1});
    EXPECT_EQ(RegionAfterSettling(board), 1);
    EXPECT_EQ(told, "done 0 open 1 ");
    // G falls only to row 2, the bottom of its own region, because rows 0 and 1 are closed now.
    EXPECT_EQ(Settled(board), ".1\nG.\n..\nR.\n\n1 = crate*1");
    Attack(board, {1, 3});
    EXPECT_EQ(RegionAfterSettling(board), 1) << "The last region stays open";
}

TEST(Regions, LeaveOtherBoardsAlone) {
    const Board board = Quiet({"R.", ".."});
    EXPECT_EQ(RegionsOf(board).NumRegions(), 0);
    EXPECT_TRUE(RegionsOf(board).IsInActiveRegion({0, 0}));
    EXPECT_EQ(RegionsOf(board).LastRegion(), nullptr);
    EXPECT_EQ(Settled(board), "..\nR.");
}

TEST(Regions, WaitForPiecesThatAreHeld) {
    const Board board = Quiet({"R", "G", "", "goals = crate", "regions = 0 0 0 0, 0 1 0 1"});
    IPowerPieceUtility& utility = *board->GetSystem<IPowerPieceUtility>();
    // Region 0 has no crate, so only the hold keeps it open. Placing the power piece ends the
    // hold.
    utility.HoldPiece({0, 0}, Hold::Begin);
    EXPECT_TRUE(Settle(board));
    EXPECT_TRUE(Settle(board));
    EXPECT_EQ(RegionsOf(board).CurrentRegionIndex(), 0);
    utility.PlacePowerPiece("b", {0, 0});
    EXPECT_EQ(RegionAfterSettling(board), 1);
    EXPECT_EQ(PictureOf(board), "R\nb");
}

TEST(Regions, WaitForOtherLogics) {
    // The system asks this very object again after isDone has changed, so it is declared before
    // the board and outlives it.
    struct : IRegionProgressionLogic {
        bool CanAdvanceRegion(const LevelRegion& region) const override {
            return region.regionIndex > 0 || isDone;
        }
        bool isDone = false;
    } logic;
    const Board board = Quiet({"R", "G", "", "goals = crate", "regions = 0 0 0 0, 0 1 0 1"});
    RegionsOf(board).RegisterProgressionLogic(logic);
    EXPECT_EQ(RegionAfterSettling(board), 0);
    logic.isDone = true;
    EXPECT_EQ(RegionAfterSettling(board), 1);
}

// Pieces in later regions can't be reached yet, so they don't hold the current one open, even if
// they're large blockers.
TEST(Regions, AreHeldOpenByWhatLiesInThem) {
    const BoardAssets assets = AssetsWith(
        "rock: { hits: \"Power\", Health: {}, PieceSpecificGoalLogic: { goalLogicType: "
        "\"MegaBlocker\" } }, nut: { Patient: {} }");
    // The regions are columns 0 to 1 and 2 to 3. A nut in column 1 lets its region go although
    // it's a goal piece, because its component has the say; in column 0, the same nut holds it.
    const struct {
        std::string_view row, goal;
        int region;
    } cases[] = {
        {"R.R1", "1 = rock", 1},
        {"R1R1", "1 = rock", 0},
        {"R1R1", "1 = nut", 1},  // its component doesn't hold the region open
        {"1RR1", "1 = nut", 0},
    };
    for (const auto& [row, goal, region] : cases) {
        const Board board = Quiet({row, "", goal, "regions = 0 0 1 0, 2 0 3 0"},
                                  {.goals = {{std::string(goal.substr(4)), 2}}, .assets = &assets});
        EXPECT_EQ(RegionAfterSettling(board), region) << row << " " << goal;
    }
}

TEST(Regions, CanLetPiecesFallThroughThem) {
    const BoardAssets assets = AssetsWith("post: { Anchored: {} }");
    const auto play = [&](bool letsFall) {
        const Board board = Quiet(
            {"RG", "12", "..", "", "1 = crate", "2 = post", "goals = honey",
             "regions = 0 0 1 1, 0 2 1 2"},
            {.edit =
                 [=](LevelData& level) {
                     level.Edit<LevelRegions>().regions[0].allowGravityWhenInactive = letsFall;
                 },
             .assets = &assets});
        EXPECT_EQ(RegionAfterSettling(board), 1);
        return PictureOf(board);
    };
    // With falling allowed, the crate is cleared away when region 0 closes, and R drops to row 0.
    // The post stays and carries G. Without it, even the crate is left where it was.
    EXPECT_EQ(play(true), ".G\n.1\nR.\n\n1 = post");
    EXPECT_EQ(play(false), "RG\n12\n..\n\n1 = crate\n2 = post");
}

TEST(Regions, ReportTheLargestRegionsSize) {
    const auto largest = [](std::string_view regions) {
        const Board board =
            Quiet({".........", ".........", ".........", ".........", ".........", ".........",
                   ".........", ".........", ".........", "", regions});
        return RegionsOf(board).GetLargestRegionBounds();
    };
    EXPECT_EQ(largest("regions = 0 0 8 4, 0 0 8 8"), Vector2(8, 8));
    // Both regions measure 32, as 8 * 4 and as 4 * 8, and the first one wins the tie.
    EXPECT_EQ(largest("regions = 0 0 8 4, 0 0 4 8"), Vector2(8, 4));
    // A single row has no height when measured between cell centres. The answer is then one by
    // one, not 8 by 0.
    EXPECT_EQ(largest("regions = 0 0 8 0"), Vector2(1, 1));
}

TEST(Regions, AreRefusedWhereTheBoardHasNoCells) {
    const struct {
        // These messages count regions from 1, while regionIndex starts at 0. "#" is a place
        // without a cell, so "1 0 1 0" covers nothing; in "1 0 0 0", the left side lies beyond the
        // right one.
        std::string_view regions, fault;
    } cases[] = {
        {"regions = 0 0 1 0, 0 0 2 0", "Level \"\": region 2 reaches beyond the board"},
        {"regions = 1 0 1 0", "Level \"\": region 1 has no cells"},
        {"regions = 1 0 0 0", "Level \"\": region 1 has no cells"},
        {"regions = 1 0",
         "This picture can't be read: a region needs four numbers: left, bottom, "
         "right, top"},
    };
    for (const auto& [regions, fault] : cases) try {
            Quiet({"R#", "", regions});
            ADD_FAILURE() << regions;
        } catch (const std::exception& error) {
            EXPECT_EQ(error.what(), fault);
        }
}
