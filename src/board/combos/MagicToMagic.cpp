/*
 * Hits the enabled cells of the board from the origin outwards, in one wave or, with
 * doubleMagicEnabled, in two. Run takes both magics off the board, waits for them to combine and
 * leaves each wave to RunWave, which gets its order from GetRings. All logics of one factory share
 * a SpawningPause, whose Begin and End must be called in pairs.
 */
#include "MagicToMagic.h"

#include "ComboLogicFactories.h"
#include "board/attacks/IAttackSystem.h"
#include "board/magic/MagicSystem.h"
#include "board/model/PieceLocks.h"
#include "board/model/Pieces.h"
#include "board/spawning/ISpawnerSystem.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"

#include <cstdlib>

void SpawningPause::Begin() {
    // Two overlapping combos count 1, 2, 1, 0. If the second Begin also saved the flag, it would
    // save the pause itself, and spawning would stay disabled after the last End.
    if (activeCombos_++ > 0) return;
    wasDisabled_ = spawnerSystem_.SpawningDisabled();
    spawnerSystem_.SetSpawningDisabled(true);
}

void SpawningPause::End() {
    if (--activeCombos_ == 0) spawnerSystem_.SetSpawningDisabled(wasDisabled_);
}

// The number of waves is fixed here, so a later change of doubleMagicEnabled doesn't affect this
// combo.
MagicToMagic::MagicToMagic(IGameBoard& gameBoard, const MagicToMagicComboSettings& settings,
                           const MagicSystem& magicSystem,
                           std::shared_ptr<SpawningPause> spawningPause)
    : gameBoard_(gameBoard),
      settings_(settings),
      magicSystem_(magicSystem),
      spawningPause_(std::move(spawningPause)),
      numAttacks_(magicSystem.doubleMagicEnabled ? 2 : 1) {}

// pieceA is the attacker of all hits, so it's removed last.
Routine MagicToMagic::Run() {
    input_.pieceA->SetCell(nullptr);
    gameBoard_.Pieces().Remove(*input_.pieceB);
    state_ = MagicToMagicState::Combining;
    co_yield BoardTime::Wait(settings_.magicToMagicSetupDuration);

    spawningPause_->Begin();
    co_yield RunWave();
    if (numAttacks_ > 1) {  // lets new pieces in for the second wave
        spawningPause_->End();
        co_yield BoardTime::Wait(settings_.magicToMagicMultipleAttackInterval);
        co_yield RunWave();
    }
    co_yield BoardTime::Wait(settings_.magicToMagicBlockSpawningDuration);
    // With two waves, End was already called after the first. Another call would upset the count
    // that other combos rely on.
    if (numAttacks_ == 1) spawningPause_->End();
    state_ = MagicToMagicState::Done;
    gameBoard_.Pieces().Remove(*input_.pieceA);
}

// All enabled cells, grouped by their distance from the origin, which is the larger of the
// differences in column and row. Some rings may be empty.
RecycledList<RecycledList<Coord>> MagicToMagic::GetRings() const {
    RecycledList<RecycledList<Coord>> rings;
    const Cells& cells = gameBoard_.Cells();
    for (const Coord at : cells.IterateLocations(CellsFilter::OnlyEnabledCells)) {
        if (!cells.GetAll(at)) continue;
        const Coord offset = at - input_.origin;
        // From the origin (4, 4), the cell (6, 3) has the offset (2, -1) and belongs to ring 2, so
        // the list needs at least three rings.
        const auto ring = std::size_t(std::max(std::abs(offset.x), std::abs(offset.y)));
        if (ring >= rings.size()) rings.resize(ring + 1);
        rings[ring].push_back(at);
    }
    return rings;
}

// Locks each piece until its ring is hit.
Routine MagicToMagic::RunWave() {
    const AttackScope attacks = gameBoard_.Attacking().CreateAttackScope();
    state_ = MagicToMagicState::Executing;
    OnBlast.Raise();
    const auto rings = GetRings();
    PieceLocks locks;
    for (const auto& ring : rings)
        for (const Coord at : ring)
            locks.LockPiece(gameBoard_.Pieces().GetMainPieceAt(at, CellsFilter::OnlyEnabledCells));
    for (const auto& ring : rings) {
        for (const Coord at : ring) {
            magicSystem_.InvokeOnMagicAttack(input_.origin, 1);
            // The piece has to be free before the hit reaches it.
            locks.UnlockPiecesAt(at, gameBoard_.Cells());
            attacks.DirectHitCell(at, HitType::Power, input_.pieceA);
        }
        // An empty ring takes as long as a full one. With an interval of 0, the whole wave happens
        // in one tick.
        for (float left = settings_.magicToMagicAttackInterval; left > 0;
             left -= BoardTime::DeltaTime())
            co_yield NextStep;
    }
}

ComboLogicFactory MagicToMagicFactory(IGameBoard& board) {
    const auto& settings = board.Setup().GetRequired<MagicToMagicComboSettings>();
    const auto& magicSystem = *board.GetSystem<MagicSystem>();
    const auto spawningPause = std::make_shared<SpawningPause>(*board.GetSystem<ISpawnerSystem>());
    return [&board, &settings, &magicSystem, spawningPause] {
        return std::make_unique<MagicToMagic>(board, settings, magicSystem, spawningPause);
    };
}
