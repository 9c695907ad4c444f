// The puzzles of a board. A region can only be left when its puzzles are solved.
#pragma once
#include "GameBoardPhysicsPuzzle.h"
#include "board/physics/ReplayableInput.h"
#include "board/regions/IRegionProgressionLogic.h"
#include "board/systems/IGameBoard.h"

class PhysicsPuzzleSystem final : public ISystem,
                                  public ITickableSystem,
                                  public IWorkingSystem,
                                  public IHashedSystem,
                                  public IRegionProgressionLogic {
public:
    PhysicsPuzzleSystem(IGameBoard& gameBoard, PhysicsSystem& physicsSystem);

    void Start() override;
    void Tick() override;
    bool IsBusy() const override;
    void Members(MemberList& m) override;
    bool CanAdvanceRegion(const LevelRegion& currentRegion) const override;

    // Where the player presses, in cells.
    ReplayableInput<std::optional<Vector2>> finger;

    bool HasAny() const { return !puzzles_.empty(); }
    // Null if there is no puzzle in this cell, or if the cell is closed.
    GameBoardPhysicsPuzzle* TryFindPuzzle(Coord at) const;
    GameBoardPhysicsPuzzle* TryFindPuzzle(const Piece& piece) const;

    struct Report {
        Coord at;
        const char* state;  // "loading", "open" or "solved"
    };
    std::vector<Report> States() const;

private:
    struct PuzzlePiece {
        Piece* piece;
        std::unique_ptr<GameBoardPhysicsPuzzle> puzzle = nullptr;
        bool isMissing = false;  // there is no such template; its region can be left without it
    };

    void Load();

    IGameBoard& gameBoard_;
    PhysicsSystem& physicsSystem_;
    std::vector<PuzzlePiece> puzzles_;  // in the order of adding; none is ever removed
    Connection pieceAdded_, loaded_;
};
