/*
 * Counts hits on collectors towards their goal. An endless collector does so through a connection
 * of its own and isn't removed here. The limited ones share a base system, in which a hit sets a
 * flag and the next Tick checks the goal and, once it's reached, kills all of them. The two
 * derived systems only choose the component that marks a collector.
 */
#include "Collectors.h"

#include "board/goals/IGoalsTracker.h"
#include "board/model/Pieces.h"
#include "board/systems/IGameBoard.h"

#include <algorithm>

// The handler takes the piece from the hit and captures nothing, so it holds no pointer that could
// become stale.
void EndlessCollector::PieceInitialized(Piece& piece) const {
    piece.KeepConnection(piece.WasHit.Connect(
        [](const HitInfo& hit) { hit.piece->GameBoard().Pieces().CollectForGoal(*hit.piece); }));
}

// ---------------------------------------------------------------- collectors that disappear
static const PieceDefinition* FindCollector(const PieceDefinitions& definitions,
                                            bool (*isCollector)(const PieceDefinition&)) {
    // The first match wins, and its id is the one whose goal Tick checks.
    for (const auto& definition : definitions.IterateDefinitions())
        if (isCollector(*definition)) return definition.get();
    // Without such a definition, no hit piece counts as a collector, so the flag stays off and
    // Tick doesn't use the null.
    return nullptr;
}

template <class Component> static bool HasComponent(const PieceDefinition& definition) {
    return definition.HasComponent<Component>();
}

LimitedCollectorBaseSystem::LimitedCollectorBaseSystem(Pieces& pieces, IGoalsTracker& goalsTracker,
                                                       IAttackSystem& attackSystem,
                                                       IsCollector isCollector)
    : pieces_(pieces),
      goalsTracker_(goalsTracker),
      isCollector_(isCollector),
      definition_(FindCollector(pieces.Definitions(), isCollector)),
      pieceHit_(attackSystem.PieceHit.Connect([this](const HitInfo& hit) { OnPieceHit(hit); })) {}

void LimitedCollectorBaseSystem::OnPieceHit(const HitInfo& hit) {
    if (!isCollector_(hit.piece->Definition())) return;
    pieces_.CollectForGoal(*hit.piece);
    // Several hits before the next Tick lead to a single check.
    shouldCheckOnSystemTick_ = true;
}

void LimitedCollectorBaseSystem::Tick() {
    if (std::exchange(shouldCheckOnSystemTick_, false) &&
        goalsTracker_.IsGoalReached(definition_->id, MatchColors::None))
        DestroyAllLimitedCollectorPieces();
}

// Gathers the pieces first, because a dying piece may change the collection that the loop goes
// through.
void LimitedCollectorBaseSystem::DestroyAllLimitedCollectorPieces() {
    RecycledList<Piece*> collectors;
    for (Piece& piece : pieces_.IteratePieces(CellsFilter::OnlyEnabledCells))
        if (isCollector_(piece.Definition())) collectors.push_back(&piece);
    for (Piece* const piece : collectors) piece->Die();
}

LimitedCollectorSystem::LimitedCollectorSystem(Pieces& pieces, IGoalsTracker& goalsTracker,
                                               IAttackSystem& attackSystem)
    : LimitedCollectorBaseSystem(pieces, goalsTracker, attackSystem,
                                 HasComponent<LimitedCollector>) {}

HardLimitedCollectorSystem::HardLimitedCollectorSystem(Pieces& pieces, IGoalsTracker& goalsTracker,
                                                       IAttackSystem& attackSystem)
    : LimitedCollectorBaseSystem(pieces, goalsTracker, attackSystem,
                                 HasComponent<HardLimitedCollector>) {}
