#include "PhysicsPuzzleSystem.h"

#include "board/level/LevelRegions.h"
#include "board/matching/BoardInput.h"
#include "board/physics/PhysicsSystem.h"
#include "board/regions/LevelRegionSystem.h"
#include "foundation/log/log.h"

#include <algorithm>

PhysicsPuzzleSystem::PhysicsPuzzleSystem(IGameBoard& gameBoard, PhysicsSystem& physicsSystem)
    : gameBoard_(gameBoard),
      physicsSystem_(physicsSystem),
      pieceAdded_(gameBoard.Pieces().PieceAdded.Connect([this](Piece& piece) {
          if (piece.GetState<PhysicsPuzzleState>()) puzzles_.push_back({&piece});
      })),
      loaded_(gameBoard.OnBoardLoaded.Connect([this](IGameBoard&) { Load(); })) {}

void PhysicsPuzzleSystem::Start() {
    if (auto* const regions = gameBoard_.GetSystem<LevelRegionSystem>())
        regions->RegisterProgressionLogic(*this);
}

void PhysicsPuzzleSystem::Load() {
    if (!physicsSystem_.IsActive()) return;
    const auto* const templates = gameBoard_.Setup().Get<PhysicsPuzzleTemplates>();
    for (PuzzlePiece& one : puzzles_) {
        if (one.puzzle || one.isMissing || !one.piece->Cell()) continue;
        auto& state = *one.piece->GetState<PhysicsPuzzleState>();
        const std::string id = state.puzzleId.value_or("");
        const auto* const kind = templates ? templates->Find(id) : nullptr;
        one.isMissing = !kind;
        state.puzzleLoaded = kind;
        if (kind)
            one.puzzle = kind->Start(*one.piece, physicsSystem_);
        else
            Log::Error(LogCategory{"Levels"}, "Unknown puzzle \"{0}\" at {1}", id,
                       one.piece->Cell()->coord.ToString());
    }
}

void PhysicsPuzzleSystem::Tick() {
    if (puzzles_.empty() || !physicsSystem_.IsActive()) return;
    Load();
    const bool counts = gameBoard_.Input().IsBoardInteractable();
    const std::optional<Vector2> pressed = counts ? finger.Get() : std::nullopt;
    for (const PuzzlePiece& one : puzzles_) {
        if (!one.puzzle) continue;
        const Cell* const cell = one.piece->Cell();
        if (cell && !cell->IsDisabled()) one.puzzle->Tick(pressed);
        one.puzzle->Move();
    }
}

bool PhysicsPuzzleSystem::CanAdvanceRegion(const LevelRegion& currentRegion) const {
    return std::ranges::none_of(puzzles_, [&](const PuzzlePiece& one) {
        const Cell* const cell = one.piece->Cell();
        return !one.isMissing && cell && currentRegion.Contains(cell->coord) &&
               !one.piece->GetState<PhysicsPuzzleState>()->puzzleComplete;
    });
}

bool PhysicsPuzzleSystem::IsBusy() const {
    return std::ranges::any_of(
        puzzles_, [](const PuzzlePiece& one) { return one.puzzle && one.puzzle->IsBusy(); });
}

void PhysicsPuzzleSystem::Members(MemberList& m) {
    std::vector<float> numbers;
    for (const PuzzlePiece& one : puzzles_) {
        numbers.push_back(one.piece->GetState<PhysicsPuzzleState>()->puzzleComplete);
        if (one.puzzle) one.puzzle->AppendState(numbers);
    }
    m("puzzles", numbers);
}

GameBoardPhysicsPuzzle* PhysicsPuzzleSystem::TryFindPuzzle(Coord at) const {
    for (const PuzzlePiece& one : puzzles_)
        if (one.puzzle && one.piece->Cell() && one.puzzle->Covers(at)) return one.puzzle.get();
    return nullptr;
}

GameBoardPhysicsPuzzle* PhysicsPuzzleSystem::TryFindPuzzle(const Piece& piece) const {
    const auto found = std::ranges::find(puzzles_, &piece, &PuzzlePiece::piece);
    return found == puzzles_.end() ? nullptr : found->puzzle.get();
}

auto PhysicsPuzzleSystem::States() const -> std::vector<Report> {
    std::vector<Report> states;
    for (const PuzzlePiece& one : puzzles_) {
        const auto& state = *one.piece->GetState<PhysicsPuzzleState>();
        if (const Cell* const cell = one.piece->Cell())
            states.push_back({cell->coord, state.puzzleComplete ? "solved"
                                           : state.puzzleLoaded ? "open"
                                                                : "loading"});
    }
    return states;
}
