/*
 * Gives a newly spawned piece its colour. While the level still has moves, or once its goals are
 * complete, a piece may keep its colour or draw one from those its spawners allow. When the moves
 * are gone and goals are open, colours are chosen to keep matches coming, and the choice is
 * remembered in forcedColor_ from piece to piece. The spawn counters decide when that choice is
 * renewed.
 */
#include "SpawnedPieceColourAssignment.h"

#include "SpawnCounters.h"
#include "SpawningSettings.h"
#include "board/level/Traits.h"
#include "board/matching/FormationChecking.h"
#include "board/model/ColorableState.h"
#include "board/systems/IGameBoard.h"
#include "foundation/collections/contains.h"

SpawnedPieceColourAssignment::SpawnedPieceColourAssignment(
    IGameBoard& gameBoard, const SpawningConfiguration& configuration,
    const SpawningSettings& spawningSettings, const SpawnCounters& spawnCounters,
    IGoalsTracker& goalsTracker)
    : colours_(*gameBoard.GetSystem<RandomMatchColorsAssignmentSystem>()),
      spawningConfiguration_(configuration),
      spawningSettings_(spawningSettings),
      forcedMatchRules_(gameBoard.MovesTracker(), goalsTracker),
      spawnCounters_(spawnCounters),
      formationSettings_(FormationSettings::Get(gameBoard)),
      neighborCache_(gameBoard, CellsFilter::AllCells) {}

void SpawnedPieceColourAssignment::InitSpawnedPieceColours(const Spawner& fromSpawner, Piece& piece,
                                                           bool allowSpawningPieceIntoFormation) {
    // Pieces that can't have a colour are left alone. The functions below rely on this check and
    // use the state without testing it.
    if (!piece.GetState<ColorableState>()) return;
    if (forcedMatchRules_.WantForcedMatches())
        ForcedMatchColorAssignment(fromSpawner, piece);
    else
        NormalColorAssignment(piece, allowSpawningPieceIntoFormation);
}

// ---------------------------------------------------------------- without moves
static std::vector<MatchColors> ColoursAround(const Piece& piece) {
    // Colours aren't made unique: two red neighbours and a blue one give three entries, two of
    // them red.
    std::vector<MatchColors> colours;
    for (const Cell* const cell : piece.Cell()->GetNeighbors(CellsFilter::OnlyEnabledCells)) {
        const MatchColors colour = ColorableState::TryGetColour(cell->GetPiece());
        if (colour != MatchColors::None) colours.push_back(colour);
    }
    return colours;
}

// The first pieces of a turn share a colour. Each later piece gets a new one.
void SpawnedPieceColourAssignment::ForcedMatchColorAssignment(const Spawner& spawner,
                                                              Piece& piece) {
    // With a limit of 3, counts up to 3 reuse the colour, and from 4 on each piece gets a new
    // draw. The test for None covers the first use, when there is nothing to reuse.
    if (spawnCounters_.PiecesSpawnedThisTurn() > spawningSettings_.forcedColorsPieceLimit ||
        forcedColor_ == MatchColors::None) {
        Colours pool = ColoursAround(piece);
        // A neighbour's colour is preferred only while this spawner's count for the turn is at
        // most 1. After that, or with no coloured neighbours, all available colours take part.
        if (spawnCounters_.GetSpawnCountThisTurn(spawner) > 1 || pool.empty())
            pool = colours_.AvailableColors();
        forcedColor_ = colours_.GetRandomColour(pool);
    }
    piece.GetState<ColorableState>()->SetColors(forcedColor_);
}

// ---------------------------------------------------------------- in play
void SpawnedPieceColourAssignment::NormalColorAssignment(Piece& piece, bool allowFormation) {
    const Cell* const cell = piece.Cell();
    if (!cell) return;
    auto& colour = *piece.GetState<ColorableState>();
    const auto* const overrides = cell->Traits().Get<CellTraitSpawningOverrides>();
    // Either the caller or the cell's own trait is enough to allow a match.
    allowFormation |= overrides && overrides->allowSpawningToMakeMatches;
    // Clearing the colour makes the piece count as uncoloured, so the code below draws a new one.
    // Any other colour that was already set is kept.
    if (!allowFormation && IsPartOfFormation(piece)) colour.SetColors(MatchColors::None);
    if (colour.Colors() != MatchColors::None) return;
    const auto pool = GetColorPool(piece);
    // A null pool means no restriction. If drawing from the level's pool fails, a second draw
    // without it is made.
    if (!colours_.AssignRandomColour(piece, pool ? &*pool : nullptr))
        colours_.AssignRandomColour(piece);
}

bool SpawnedPieceColourAssignment::IsPartOfFormation(Piece& piece) const {
    return FormationChecking::IsPiecePartOfFormation(piece, formationSettings_.formations,
                                                     neighborCache_);
}

// The colours in which the level spawns such pieces here. std::nullopt if any colour is allowed.
std::optional<SpawnedPieceColourAssignment::Colours> SpawnedPieceColourAssignment::GetColorPool(
    const Piece& piece) const {
    Colours pool;
    for (const Spawner& spawner : spawningConfiguration_.spawners) {
        const auto* const state = spawner.GetState<ColorableState>();
        if (!state || spawner.pieceId != piece.Definition().id ||
            Contains(spawner.disabledSpawnLocations, piece.Cell()->coord))
            continue;
        // One matching spawner without a fixed colour lifts the restriction, even if others named
        // colours: red followed by None gives std::nullopt, not a pool with red.
        if (state->Colors() == MatchColors::None) return {};
        if (!Contains(pool, state->Colors())) pool.push_back(state->Colors());
    }
    // Empty if no spawner matched, which isn't the same as std::nullopt: the caller then passes on
    // an empty pool.
    return pool;
}
