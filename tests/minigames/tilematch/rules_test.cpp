#include "minigames/tilematch/TileMatchAnimationCurve.h"
#include "tile_game.h"

using namespace tiles;

namespace {
// Cloths in one layer, side by side: "dots dots fish".
std::string Row(const std::string& patterns, const std::string& more = "") {
    std::string text = "{ layers: [[";
    int x = 0;
    for (std::size_t start = 0; start < patterns.size(); start = patterns.find(' ', start) + 1) {
        const auto end = std::min(patterns.find(' ', start), patterns.size());
        text += "[" + std::to_string(x % 7) + ", " + std::to_string(x / 7) + ", \"" +
                patterns.substr(start, end - start) + "\"], ";
        ++x;
        if (end == patterns.size()) break;
    }
    return text + "]]" + more + " }";
}
}  // namespace

TEST(TileRules, EqualClothsLieSideBySideAndThreeAreSewnTogether) {
    const TileGame game(
        Row("dots dots fish fish stars dots fish"
            " dots dots dots fish fish fish stars stars"));
    const struct {
        Vector2 tapped;
        const char* tray;
    } taps[] = {{{0, 0}, "dots "},
                {{2, 0}, "dots fish "},
                {{1, 0}, "dots dots fish "},
                {{3, 0}, "dots dots fish fish "},
                {{4, 0}, "dots dots fish fish stars "},
                {{5, 0}, "fish fish stars "},
                {{5, 0}, "fish fish stars "},
                {{6, 0}, "stars "}};
    for (const auto& [tapped, tray] : taps) {
        game.Take(tapped);
        EXPECT_EQ(game.Tray(), tray);
    }
    EXPECT_EQ(game->gameManager.CurrentState, State::Running);
}

TEST(TileRules, TheSeventhClothLosesUnlessItCompletesAThree) {
    const std::string others =
        " dots fish stars gulls waves checks"
        " dots fish stars gulls waves checks moon moon";
    for (const bool isWon : {false, true}) {
        const TileGame game(Row("dots fish stars gulls waves checks moon" + others));
        for (int x = 0; x < 5; ++x) game.Take({float(x), 0});
        if (isWon) game.Take({0, 1});
        if (!isWon) game.Take({5, 0});
        game.Take(isWon ? Vector2{6, 1} : Vector2{6, 0});
        EXPECT_EQ(game->gameManager.CurrentState, isWon ? State::Running : State::Lose);
    }
}

// A basted pair takes half a second to come apart, and quick players go on in the meantime.
TEST(TileRules, TouchesBeforeTheTrayIsFullStillCount) {
    const std::string row =
        R"([0, 0, "dots"], [1, 0, "dots"], [2, 0, "stars"], [3, 0, "gulls"], [4, 0, "waves"],
        [5, 0, "checks"], [6, 0, "moon"], [1, 2, "lemons", { glued: [-1, 0] }],
        [3, 5, "drawer", { drawer: ["stars", "stars", "gulls", "gulls", "waves", "waves"] }],
        [5, 5, "drawer", { drawer: ["checks", "checks", "moon", "moon", "lemons", "lemons")";
    const struct {
        const char *more, *partner;
        State state;
    } cases[] = {{"] }], ", "dots", State::Running},
                 {", \"dots\", \"fish\", \"fish\"] }], ", "fish", State::Lose}};
    for (const auto& [more, partner, state] : cases) {
        const TileGame game("{ layers: [[" + row + more + "[0, 2, \"" + partner +
                            "\", { glued: [1, 0] }]]] }");
        for (int x = 0; x < 5; ++x) game.Take({float(x), 0});
        for (const Vector2 quick : {Vector2{0, 2}, {5, 0}, {6, 0}}) game.Touch(quick);
        EXPECT_EQ(game->gameManager.CurrentState, State::Running);
        EXPECT_TRUE(game->tileCollector.IsFull());
        game.Touch({3, 4});  // the cloth below the drawer, but the touch comes too late
        EXPECT_EQ(game->tileCollector.TileOrder.size(), 7u);
        game->Settle();
        EXPECT_EQ(game->gameManager.CurrentState, state);
    }
}

TEST(TileRules, TrayDropsATripleBeforeItDisappears) {
    const TileGame game(Row("dots dots dots fish fish fish"));
    for (int x = 0; x < 4; ++x) game.Touch({float(x), 0});
    EXPECT_EQ(game.Tray(), "fish ");
    EXPECT_EQ(game->tileCollector.TileOnDisplayList.size(), 4u);
    game.Pass(0.55f);
    EXPECT_EQ(game->tileCollector.TileOnDisplayList.size(), 4u);
    game.Pass(0.2f);
    EXPECT_EQ(game->tileCollector.TileOnDisplayList.size(), 1u);
    game.Take({4, 0});
    game.Take({5, 0});
    EXPECT_EQ(game->gameManager.CurrentState, State::Win);
}

TEST(TileRules, AClothIsFreeWhenNothingLiesUponIt) {
    const TileGame game(
        "{ layers: [[[0, 0, \"dots\"], [1, 0, \"dots\"]], [],"
        " [[0.5, 0, \"dots\"]], [[0, 0.5, \"fish\"], [1, 0.5, \"fish\"],"
        " [0.5, -0.5, \"fish\"]]] }");
    EXPECT_EQ(game->gameManager.RevealTileLayers.size(), 3u) << "empty layers don't count";
    game.Take({0, 0});
    EXPECT_TRUE(game.At({0.5f, 0}).Data.IsCovered);
    EXPECT_TRUE(game.At({0, 0.5f}).Data.IsCovered) << "another cloth is in between";
    game.Take({1, 0});
    EXPECT_FALSE(game.At({0.5f, 0}).Data.IsCovered);
    game.Take({0.5f, 0});
    for (const Vector2 place : {Vector2{0, 0.5f}, Vector2{1, 0.5f}, Vector2{0.5f, -0.5f}})
        game.Take(place);
    EXPECT_EQ(game->gameManager.CurrentState, State::Win);
}

TEST(TileRules, APressThatIsOverCoveredOrTooLongTakesNothing) {
    const TileGame game(Row("dots dots dots fish fish fish"));
    const SignalContainer& signals = game->signalContainer;
    signals.TouchReleaseSignal.Raise({0, game.On({0, 0})});
    signals.TouchScreenSignal.Raise({0, game.On({0.5f, 0.5f})});
    EXPECT_EQ(game->gameManager.TileToTouchedData.size(), 1u) << "its edge counts";
    signals.TouchReleaseSignal.Raise({1, game.On({0, 0})});
    EXPECT_EQ(game.Tray(), "") << "another finger";
    game->tileHelper.RemoveTileOutOfTopLayer(game.At({0, 0}));
    signals.TouchReleaseSignal.Raise({0, game.On({0, 0})});
    game->Settle();
    EXPECT_EQ(game.Tray(), "") << "it is no longer free";
    frameClock.time += 1001;
    signals.TouchScreenSignal.Raise({0, game.On({3, 0})});
    frameClock.time += 1001;
    signals.TouchReleaseSignal.Raise({0, game.On({3, 0})});
    EXPECT_EQ(game.Tray(), "") << "held for too long";
    signals.TouchScreenSignal.Raise({0, game.On({4, 0})});
    signals.TouchReleaseSignal.Raise({0, game.On({4, 0}), true});
    EXPECT_EQ(game.Tray(), "") << "the player didn't let go";
}

TEST(TileRules, StarchSoftensWithEachTakenCloth) {
    const TileGame game(
        "{ layers: [[[0, 0, \"dots\", { frozen: 3 }], [1, 0, \"dots\"], [2, 0, \"dots\"],"
        " [3, 0, \"fish\"], [4, 0, \"fish\"], [5, 0, \"fish\"]]] }");
    const TileController& stiff = game.At({0, 0});
    game.Take({1, 0});
    EXPECT_TRUE(game->gameController.IsBlocked(stiff));
    game.Take({0, 0});
    EXPECT_EQ(game.Tray(), "dots ");
    game.Take({3, 0});
    EXPECT_FALSE(game->gameController.IsBlocked(stiff));
    EXPECT_FALSE(stiff.Data.HasCompleted(TileAbility::FrozenAbility));
    game.Take({4, 0});
    EXPECT_TRUE(stiff.Data.HasCompleted(TileAbility::FrozenAbility));
}

TEST(TileRules, ABastedPairGoesTogether) {
    const TileGame game(
        "{ layers: [[[0.5, 1, \"fish\"], [3, 0, \"fish\"], [4, 0, \"fish\"], [5, 0, \"dots\"],"
        " [3, 2, \"dots\"], [4, 2, \"stars\"], [5, 2, \"stars\"]],"
        " [[0, 0.5, \"dots\", { glued: [1, 0] }], [1, 0.5, \"stars\", { glued: [-1, 0] }]]] }");
    game.Take({0.5f, 1});
    EXPECT_FALSE(game->gameController.IsBlocked(game.At({0, 0.5f})));
    game.Touch({0, 0.5f});
    EXPECT_EQ(game.Tray(), "fish ") << "the thread has to snap first";
    game->Settle();
    EXPECT_EQ(game.Tray(), "fish dots stars ");
    game->gameController.Undo();
    game->Settle();
    EXPECT_EQ(game.Tray(), "fish ");
    game.Take({1, 0.5f});
    EXPECT_EQ(game.Tray(), "fish stars ") << "it is an ordinary one now";
}

TEST(TileRules, ALockOpensByItsNeighboursOrItsScissors) {
    const std::string text =
        "{ layers: [[[0, 0, \"dots\"], [1, 0, \"dots\", { lock: [2, [3, 0]] }], [2, 0, \"dots\"],"
        " [4, 0, \"fish\", { key: [[-3, 0]] }], [5, 0, \"fish\"], [6, 0, \"fish\"]]] }";
    for (const bool byScissors : {false, true}) {
        const TileGame game(text);
        game.Take({1, 0});
        EXPECT_EQ(game.Tray(), "");
        game.Take(byScissors ? Vector2{4, 0} : Vector2{0, 0});
        EXPECT_EQ(game->gameController.IsBlocked(game.At({1, 0})), !byScissors);
        game.Take({2, 0});
        EXPECT_FALSE(game->gameController.IsBlocked(game.At({1, 0})));
    }
    const TileGame quick(text);
    quick.Touch({0, 0});
    quick.Pass(0.1f);
    quick.Take({2, 0});
    const TileController& lock = quick.At({1, 0});
    EXPECT_EQ(lock.Pose.position.now, lock.Data.MapPos) << "it hopped twice";
}

TEST(TileRules, ScissorsBesideALockThatIsCoveredMayLose) {
    const TileGame game(
        "{ layers: [[[0.5, 0.5, \"dots\"], [2.5, 0.5, \"dots\"], [5, 0, \"dots\"],"
        " [5, 2, \"fish\"]], [[1, 0, \"fish\", { lock: [2, [1, 0]] }],"
        " [2, 0, \"fish\", { key: [[-1, 0]] }]]] }");
    game.Take({2.5f, 0.5f});
    game.Take({2, 0});
    EXPECT_EQ(game->gameManager.CurrentState, State::Lose);
    EXPECT_EQ(game->levelResult.GameEndData->PlayOnType, PlayOnType::Undo);
}

TEST(TileRules, DrawersReleaseOneClothAtATime) {
    const TileGame game(
        "{ layers: [[[0, 1, \"drawer\", { drawer: [\"dots\", \"fish\"] }], [2, 0, \"dots\"],"
        " [3, 0, \"dots\"], [4, 0, \"fish\"], [5, 0, \"fish\"]]] }");
    game.Touch({2, 0});
    game.Touch({0, 0});
    EXPECT_EQ(game.Tray(), "dots ") << "it is still coming out";
    game->Settle();
    game.Take({0, 0});
    EXPECT_EQ(game.Tray(), "dots dots ");
    EXPECT_EQ(game.At({0, 1}).Data.TileState, TileState::Popped) << "it was the last one";

    game->gameController.Undo();  // the drawer takes it back, the earlier cloth stays out
    game->Settle();
    EXPECT_EQ(game.At({0, 1}).Data.TileState, TileState::OnMap);
    EXPECT_EQ(game.At({0, 0}).Data.TileImgName, "dots");
    for (const Vector2 place :
         {Vector2{0, 0}, Vector2{3, 0}, Vector2{0, 0}, Vector2{4, 0}, Vector2{5, 0}})
        game.Take(place);
    EXPECT_EQ(game->gameManager.CurrentState, State::Win);
}

TEST(TileRules, NothingLeftToTakeLosesUnlessADrawerIsOpen) {
    const std::string locked =
        "[1, 0, \"fish\", { lock: [3, [2, 3]] }], [3, 3, \"fish\", { key: [[-2, -3]], frozen: 3 }]";
    const TileGame stuck("{ layers: [[[5, 0, \"fish\"], " + locked + "]] }");
    stuck.Take({5, 0});
    EXPECT_EQ(stuck->gameManager.CurrentState, State::Lose);
    const TileGame open(
        "{ layers: [[[5, 0, \"dots\"], [5, 2, \"drawer\", { drawer: [\"fish\", \"dots\", \"dots\"] "
        "}], " +
        locked + "]] }");
    open.Take({5, 0});
    EXPECT_EQ(open->gameManager.CurrentState, State::Running);

    const TileGame closing(
        "{ layers: [[[5, 2, \"drawer\", { drawer: [\"fish\", \"dots\"] }], [0, 3, \"fish\"],"
        " [5, 0, \"fish\"], [0, 0, \"dots\", { lock: [3, [3, 3]], key: [[3, 3]] }],"
        " [3, 3, \"dots\", { lock: [3, [-3, -3]], key: [[-3, -3]] }]]] }");
    closing.Take({0, 3});
    closing.Take({5, 0});
    closing.Touch({5, 1});
    closing.Pass(0.6f);
    EXPECT_EQ(closing->gameManager.CurrentState, State::Running);
    closing.Touch({5, 1});
    EXPECT_EQ(closing->gameManager.CurrentState, State::Lose) << "nothing is left in it";
}

// ---------------------------------------------------------------- boosters
TEST(TileBoosters, UnusableBoostersShowAMessage) {
    const TileGame game(Row("dots dots dots fish fish fish"));
    std::string told;
    const Connection heard = game->signalContainer.ErrorBoosterSignal.Connect(
        [&told](const std::string& message) { told += message + "\n"; });
    game->gameController.Undo();
    game->gameController.ReturnTile();
    for (int x = 0; x < 3; ++x) game.Take({float(x), 0});
    game->gameController.Undo();
    EXPECT_FALSE(game->gameManager.IsUsingBooster());
    EXPECT_EQ(told, "Can not use undo\nCan not use revert Tile\nCan not use undo\n");
}

TEST(TileBoosters, UndoPutsAClothBackOnTop) {
    const TileGame game(
        "{ layers: [[[0, 0, \"dots\"]], [[0.5, 0, \"dots\"]], [[0, 0.5, \"dots\"]]] }");
    game.Take({0, 0});
    game.Take({0.5f, 0});
    game->gameController.Undo();
    game.Touch({0, 0.5f});
    game->Settle();
    EXPECT_EQ(game.Tray(), "dots ");
    game->gameController.Undo();
    game->Settle();
    EXPECT_EQ(game.Tray(), "");
    EXPECT_TRUE(game.At({0.5f, 0}).Data.IsCovered);
    EXPECT_EQ(game->gameManager.TopLayerTiles.size(), 1u);
}

TEST(TileBoosters, ReturnLaysThreeAsideInColumns) {
    const TileGame game(
        Row("dots fish stars gulls waves dots fish stars gulls waves dots fish stars gulls waves"));
    const TileController &first = game.At({2, 0}), &third = game.At({4, 0});
    for (int x = 0; x < 5; ++x) game.Take({float(x), 0});
    game->gameController.ReturnTile();
    game->Settle();
    EXPECT_EQ(game.Tray(), "dots fish ");
    EXPECT_EQ(first.Data.MapPos, Vector3(game.config.ReturnTileGroupFirstPos));
    EXPECT_EQ(third.Data.MapPos.y, first.Data.MapPos.y - 3);
    game->gameController.ReturnTile();
    game->Settle();
    EXPECT_TRUE(first.Data.IsCovered);
    EXPECT_FALSE(third.Data.IsCovered) << "only two came after it";
    EXPECT_EQ(game.Tray(), "");
}

TEST(TileBoosters, MagicTakesThePatternWhoseThirdClothComesFirst) {
    const TileGame game(Row("dots fish fish dots fish dots"));
    game.Take({1, 0});
    game->gameController.Magic();
    game.Touch({0, 0});
    game->Settle();
    EXPECT_EQ(game.Tray(), "");
    EXPECT_EQ(game->gameManager.TopLayerTiles.size(), 3u) << "nothing can be taken meanwhile";
    game->gameController.Magic();
    game->Settle();
    EXPECT_EQ(game->gameManager.CurrentState, State::Win);
}

TEST(TileBoosters, MagicThatLeavesNothingToTakeLoses) {
    const TileGame game(
        "{ layers: [[[1, 0.5, \"fish\"], [3, 2, \"fish\"], [5, 2, \"fish\"],"
        " [4, 0, \"dots\", { key: [[-3, 0]] }], [6, 0, \"dots\"]],"
        " [[1, 0, \"dots\", { lock: [2, [3, 0]] }]]] }");
    game.Take({4, 0});
    game.Take({6, 0});
    EXPECT_EQ(game->gameManager.CurrentState, State::Running);
    game->gameController.Magic();
    game->Settle();
    EXPECT_EQ(game->gameManager.CurrentState, State::Lose);
}

TEST(TileBoosters, ShuffleKeepsPlacesAndPatterns) {
    const TileGame game(Row("dots fish stars dots fish stars dots fish stars"));
    const auto patterns = [&game] {
        std::vector<std::string> all;
        for (const TileController& tile : game->gameManager.TotalTileControllerOnMap)
            all.push_back(tile.Data.TileImgName);
        std::ranges::sort(all);
        return all;
    };
    const auto before = patterns();
    game->gameController.Shuffle();
    game->Settle();
    EXPECT_EQ(patterns(), before);
    for (const TileController& tile : game->gameManager.TotalTileControllerOnMap)
        EXPECT_EQ(tile.Pose.position.now, tile.Data.MapPos);
}

TEST(TileBoosters, AnEighthPlaceHoldsOneMore) {
    const TileGame game(
        Row("dots fish stars gulls waves checks moon lemons dots fish stars gulls waves checks"
            " moon lemons dots fish stars gulls waves checks moon lemons"));
    game->gameController.ActiveAdditionalSlot();
    game->gameController.ActiveAdditionalSlot();
    for (int x = 0; x < 7; ++x) game.Take({float(x), 0});
    EXPECT_EQ(game->gameManager.CurrentState, State::Running);
    game.Take({0, 1});
    EXPECT_EQ(game->gameManager.CurrentState, State::Lose);
}

// ---------------------------------------------------------------- movements
TEST(TileAnimation, CurvesAreFoundByName) {
    const struct {
        const char* name;
        float middle;
    } cases[] = {{"Linear", 0.5f},
                 {"InQuad", 0.25f},
                 {"inquad", 0.75f},
                 {"", 0.75f},
                 {"InOutCubic", 0.5f},
                 {"OutQuart", 0.9375f},
                 {"InBack", -0.0876975f},
                 {"OutBounce", 0.765625f},
                 {"OutElastic", 1.015625f},
                 {"OutCirc", 0.8660254f},
                 {"Quad", 0.75f}};
    for (const auto& [name, middle] : cases) {
        const auto curve = TileMatchAnimationCurve::GetAnimationWithName(name);
        EXPECT_NEAR(curve(0.5f), middle, 0.0001f) << name;
        EXPECT_NEAR(curve(0), 0, 0.001f) << name;
        EXPECT_NEAR(curve(1), 1, 0.001f) << name;
    }
}

TEST(TileAnimation, AWayThroughPointsTakesLongerThanItsTask) {
    TaskRunner tasks;
    TileMatchViewAnimationHelper animation(tasks);
    AnimatedValue<Vector3> place;
    const Task task = animation.DoPath(place, {{0, 0}, {1, 0}, {1, 1}}, 1);
    const FixedStepScope frame(0.125f);
    for (int i = 0; i < 9; ++i) tasks.Step();
    EXPECT_TRUE(task.IsDone());
    EXPECT_EQ(place.now.x, 1);
    EXPECT_LT(place.now.y, 1);
    animation.StartAnimation(place, Vector3(5, 5), 0.25f);
    for (int i = 0; i < 20; ++i) tasks.Step();
    EXPECT_EQ(place.now, Vector3(5, 5)) << "the last animation wins";
}
