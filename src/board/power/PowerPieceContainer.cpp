/*
 * Turns a destroyed container into a power piece, in stages. A lethal hit marks the container's
 * state, the death sequence keeps the container busy for its delay, and its removal from the board
 * makes the system create the content. The new piece is then busy until its drop is over.
 */
#include "PowerPieceContainer.h"

#include "board/attacks/DelayedDeath.h"
#include "board/attacks/IAttackSystem.h"
#include "board/model/Pieces.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"
#include "foundation/collections/contains.h"
#include "foundation/random/random.h"

#include <algorithm>

// ---------------------------------------------------------------- the container
std::string PowerPieceContainer::FindMissingRequirement(const PieceDefinition&,
                                                        const PieceDefinitions& all) const {
    // Stops at the first id without a definition, so only one missing piece is named at a time.
    for (const std::string& id : spawnablePieces)
        if (!all.Get(id)) return "the piece \"" + id + "\" for its PowerPieceContainer";
    return {};
}

static Routine StayBusy(Piece* piece, float seconds) {
    piece->Busyness().Set<DelayedDeath::BusyState>();
    co_yield BoardTime::Wait(seconds);
    piece->Busyness().Clear<DelayedDeath::BusyState>();
}

void PowerPieceContainer::PieceInitialized(Piece& piece) const {
    piece.InstallDeathSequence(
        [this](Piece& dying) { return StayBusy(&dying, delayBeforeRemovingPiece); });
}

// ---------------------------------------------------------------- what comes out
PowerPieceContainerSystem::PowerPieceContainerSystem(IGameBoard& gameBoard)
    : gameBoard_(gameBoard),
      random_(gameBoard.CreateAttemptRandom()),
      lethalHit_(gameBoard.Attacking().PieceLethalHit.Connect([](const HitInfo& hit) {
          // Pieces without this state are ignored. The mark is what PieceRemoved checks later: a
          // container that is removed without a lethal hit leaves nothing behind.
          if (auto* const state = hit.piece->GetState<PowerPieceContainerState>())
              state->isDeadByLethalHit = true;
      })),
      removed_(gameBoard.Pieces().PieceRemoved.Connect([this](Piece& piece) {
          const auto* const container = piece.Definition().GetComponent<PowerPieceContainer>();
          if (container && piece.GetState<PowerPieceContainerState>()->isDeadByLethalHit)
              SpawnPowerPiece(piece, *container);
      })) {}

// Defined here because the header only declares IRandom, and deleting the random source needs the
// complete type.
PowerPieceContainerSystem::~PowerPieceContainerSystem() = default;

static Routine RunDropAnimation(Piece* piece, std::shared_ptr<SpawnDropAnimationBusyState> state) {
    while (state->progress < 1) {
        co_yield NextStep;
        // At 4 per second the drop takes about 0.25 seconds. With ticks of 0.1 seconds, progress
        // goes 0.4, 0.8 and then 1, where the limit cuts off the excess.
        const float way = BoardTime::DeltaTime() * SpawnDropAnimationBusyState::logicSpeed;
        state->progress = std::min(state->progress + way, 1.f);
    }
    // Leaves the piece busy at full progress for one more tick.
    co_yield NextStep;
    piece->Busyness().Clear<SpawnDropAnimationBusyState>();
}

// The container is being removed, but is still in its cell. It must leave the cell to make room.
void PowerPieceContainerSystem::SpawnPowerPiece(Piece& piece,
                                                const PowerPieceContainer& container) {
    // Read before the next line, which detaches the piece from its cell.
    const Cell* const cell = piece.Cell();
    piece.SetCell(nullptr);
    const std::string id = GetPowerPieceToSpawn(piece, container);
    // The container has left its cell by now, even if nothing comes out.
    if (!cell || id.empty()) return;
    Piece& created = *gameBoard_.Pieces().CreatePieceAt(id, cell->coord);
    // Set only now, so that the piece's view is notified.
    const auto state = created.Busyness().Set<SpawnDropAnimationBusyState>();
    gameBoard_.RunLogic(RunDropAnimation(&created, state));
    OnPieceSpawn.Raise(piece, created);
}

std::string PowerPieceContainerSystem::GetPowerPieceToSpawn(const Piece& piece,
                                                            const PowerPieceContainer& container) {
    const auto& ids = container.spawnablePieces;
    if (ids.empty()) return {};
    const auto wanted =
        GetPowerPieceId(piece.GetState<PowerPieceContainerState>()->powerPieceToSpawn);
    // A wish only counts if the container may hold that piece. If a seeker is wanted but the list
    // has just "h" and "b", one of those two is drawn instead.
    if (Contains(ids, wanted)) return wanted;
    // With 3 ids the index has to be 0, 1 or 2, so this relies on Range leaving out its upper
    // bound.
    return ids[std::size_t(random_->Range(0, int(ids.size())))];
}

// Empty if any piece will do.
std::string PowerPieceContainerSystem::GetPowerPieceId(
    PowerPieceContainerStates powerPieceToSpawn) {
    switch (powerPieceToSpawn) {
        case PowerPieceContainerStates::Seeker: return "s";
        case PowerPieceContainerStates::RandomRocket:
            // This uses up one random number, and the caller draws another if its list lacks the
            // chosen rocket. Changing the number of draws changes what later containers get.
            return random_->GetNextFloat() > 0.5f ? "h" : "v";
        case PowerPieceContainerStates::HorizontalRocket: return "h";
        case PowerPieceContainerStates::VerticalRocket: return "v";
        case PowerPieceContainerStates::Bomb: return "b";
        case PowerPieceContainerStates::Magic: return "m";
        case PowerPieceContainerStates::Random: break;
    }
    return {};
}
