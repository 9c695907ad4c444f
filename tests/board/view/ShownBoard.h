// A board with its view. The test runs it frame by frame, and nothing is drawn.
#pragma once
#include "board/matching/PlayMove.h"
#include "board/view/board/VisualPiece.h"
#include "board/view/goals/ColorableAnimatingGoalPiece.h"
#include "board/view/highlights/VisualCellHighlightSystem.h"
#include "board/view/pieces/VisualTapeMeasureWidget.h"
#include "board/view/power/MagicRayMesh.h"
#include "board/view/surfaces/TileMesh.h"
#include "board/view/surfaces/VisualBoardSpawnMask.h"
#include "engine/canvas/image.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/host/frame_pace.h"
#include "engine/motion/figure.h"
#include "engine/motion/register.h"
#include "engine/physics/decorative_world.h"

// Must come after the includes above, because its function Picture hides the class Picture.
#include "board/GameFrom.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>

struct ShownBoard : testing::Test, TestGames {
    std::unique_ptr<GameboardFacade> facade;
    VisualBoard* shown = nullptr;
    std::vector<LevelGoal> goals;  // without goals, the level is won at once

    ShownBoard() {
        static const bool registered =
            (RegisterComponent<Sprite>("Sprite"), RegisterMotion(), true);
        static_cast<void>(registered);
        FiberCtrl::Begin();
    }

    // Called before the board is shown, for example to add systems.
    std::function<void(GameBoard&)> prepare = [](GameBoard&) {};

    // systems: components of the board, as in its template.
    void Show(std::string_view picture, const std::string& systems, const std::string& piece = "",
              std::string_view newPieces = "") {
        looks["GameBoard/VisualBoard"] = "{ world: true, VisualBoard: {}, " + systems + " }";
        looks["GameBoard/Pieces/n"] = "{ world: true, VisualPiece: {}, " + piece + " }";
        auto level = LevelFromPicture(picture).value();
        level->Edit<LevelGoals>().goals = goals;
        if (!newPieces.empty())
            level->Edit<SpawningConfiguration>().spawners.emplace_back().pieceId = newPieces;
        facade = access.Start({.level = std::move(level), .seed = 1, .params = {.attemptSeed = 1}});
        prepare(facade->GameBoard());
        shown = facade->InitializeVisuals().VisualBoard()->Find<VisualBoard>();
    }

    void SetCamera() {
        screenSize = {800, 800};
        Node& place = tree.CurrentScene().AddChild("Camera");
        place.position = {0, 0, -100};
        auto& camera = place.Add<Camera>();
        camera.height = 16;
        shown->SetCamera(camera);
    }

    template <class T> T& System() { return *shown->Owner().Find<T>(); }
    GameBoard& Rules() { return shown->GetGameBoard(); }
    Node& Look(Coord at) {
        return shown->GetVisualPiece(*Rules().Pieces().GetMainPieceAt(at, CellsFilter::AllCells))
            ->Owner();
    }

    void Play(Coord from, Coord to) { PlayMove(Rules().Input(), {from, to}, MoveSource::Player); }

    void Frames(int count) {
        for (; count > 0; --count) {
            frameClock.step = frameClock.fixedStep;
            frameClock.stepFraction = 1;
            frameClock.time += frameClock.step;
            frameClock.unscaledTime += frameClock.step;
            ++frameClock.frame;
            Frame([this] { FixedStep(); });
        }
    }

    // As in the program, ticks run when they are due, not once per frame.
    void Frame(FramePace& pace) {
        pace.NextFrame(0);
        Frame([&] { pace.RunFixedSteps([this] { FixedStep(); }); });
    }
    void FrameWithoutTick() {
        Frame([] {});
    }

private:
    void FixedStep() {
        tree.FixedStep();
        physics::DecorativeWorld::StepAll(frameClock.fixedStep);
    }

    template <class Steps> void Frame(const Steps& fixedSteps) {
        tree.CallFirstRuns();
        fixedSteps();
        FiberCtrl::Step();
        tree.Update();
        tree.EndOfFrame();
        tree.DeleteDestroyed();
    }
};
