/*
 * Sends pieces from source portals to destinations by cloning them. During a fall, the search for
 * the next cell calls TryFindDestination, which starts the copy at a free destination and marks
 * the original. The marked original gets no cell, falls one more cell length and lands, and
 * OnPieceLanded then removes it. The shuffled lists and the turn index in portals_ decide which
 * portal comes next.
 */
#include "PortalSystem.h"

#include "Gravity.h"
#include "GravityFallLogic.h"
#include "GravityUtility.h"
#include "PortalStates.h"
#include "board/model/Pieces.h"
#include "board/model/ShuffleUtility.h"
#include "board/systems/IGameBoard.h"

#include <algorithm>

PortalSystem::PortalSystem(IGameBoard& gameBoard, IGravitySystem& gravitySystem)
    : gameBoard_(gameBoard), gravitySystem_(gravitySystem), random_(gameBoard.CreateRandom()) {}

// Only registers as a modifier if the board has portals. That saves time on all other boards.
void PortalSystem::LoadLevelData(const LevelData&) {
    if (!HasAny()) return;
    pieceLanded_ =
        gravitySystem_.PieceLanded.Connect([this](Piece& piece) { OnPieceLanded(piece); });
    enabledCellsChanged_ =
        gameBoard_.Cells().EnabledCellsChanged.Connect([this] { FindPortals(); });
    FindPortals();
    gravitySystem_.AddGravityModifier(*this);
}

// ---------------------------------------------------------------- finding portals
bool PortalSystem::IsPortal(const Cell& cell) const { return cell.Traits().Has<CellTraitPortal>(); }

bool PortalSystem::HasAny() const {
    // Includes disabled cells, because a portal there may open later and the modifier is only
    // registered at loading.
    for (const Cell& cell : gameBoard_.Cells().Iterate(CellsFilter::AllCells))
        if (IsPortal(cell)) return true;
    return false;
}

void PortalSystem::FindPortals() {
    // Starts over, so the turn of each id goes back to its first source.
    portals_.clear();
    for (Cell& cell : gameBoard_.Cells().Iterate(CellsFilter::OnlyEnabledCells))
        if (const auto* const trait = cell.Traits().Get<CellTraitPortal>()) {
            // Only valid until the next GetPortals call, which may add an entry and move the
            // others.
            Portals& portals = GetPortals(trait->portalId);
            (trait->portalType == PortalType::Source ? portals.sources : portals.destinations)
                .push_back(&cell);
        }
    // Both loops draw from the same random generator, so swapping them would change the results.
    for (Portals& portals : portals_) ShuffleUtility::Shuffle(portals.destinations, *random_);
    for (Portals& portals : portals_) ShuffleUtility::Shuffle(portals.sources, *random_);
}

// Adds an empty entry if the id is new, unlike TryGetDestinations.
auto PortalSystem::GetPortals(int id) -> Portals& {
    const auto found = std::ranges::find(portals_, id, &Portals::id);
    return found == portals_.end() ? portals_.emplace_back(Portals{id, {}, {}}) : *found;
}

// The pointer leads into portals_, so don't keep it after cells open or close.
const std::vector<Cell*>* PortalSystem::TryGetDestinations(int id) const {
    const auto found = std::ranges::find(portals_, id, &Portals::id);
    return found == portals_.end() || found->destinations.empty() ? nullptr : &found->destinations;
}

void PortalSystem::ShuffleDestinations(int id) {
    ShuffleUtility::Shuffle(GetPortals(id).destinations, *random_);
}

const std::vector<Cell*>* PortalSystem::TryFindNextCells(const Cell& from) const {
    const auto* const trait = from.Traits().Get<CellTraitPortal>();
    return trait && trait->portalType == PortalType::Source ? TryGetDestinations(trait->portalId)
                                                            : nullptr;
}

void PortalSystem::Members(MemberList& m) {
    // The order of the lists matters for later turns, so it is included. Id 3 with turn 1 becomes
    // the pair 3, 1, followed by the coordinates of its sources and then its destinations.
    std::vector<Coord> turns;
    for (const Portals& portals : portals_) {
        turns.push_back({portals.id, portals.next});
        for (const auto* const cells : {&portals.sources, &portals.destinations})
            for (const Cell* const cell : *cells) turns.push_back(cell->coord);
    }
    m("turns", turns);
}

// ---------------------------------------------------------------- falling through portals
bool PortalSystem::TryFindDestination(Piece& piece, Coord& target) {
    const Cell* const from = piece.Cell();
    // An original that is already falling out has no cell, so it can't be sent again.
    if (!from || !TryFindNextCells(*from)) return false;
    Portals& portals = GetPortals(from->Traits().Get<CellTraitPortal>()->portalId);
    const auto free = std::ranges::find_if(portals.destinations, [this](const Cell* cell) {
        return GravityUtility::CanFallIntoCell(cell, gravitySystem_.GravityCellsFilter());
    });
    // The destination is checked first, because CanSourceBeUsed uses up the turn. A source keeps
    // its turn while all destinations are taken.
    if (free == portals.destinations.end() || !CanSourceBeUsed(*from, portals)) return false;
    SendCopy(piece, **free);
    piece.States().AddState<PortalEntryState>();  // after copying, because the copy mustn't have it
    // The original seems to fall on below the portal. PortalEntryState keeps it from being put
    // into the cell there.
    target = from->coord + Coord::Down;
    ShuffleUtility::Shuffle(portals.destinations, *random_);
    return true;
}

// Sources take turns. If the next one has no piece to send, the others may go first.
bool PortalSystem::CanSourceBeUsed(const Cell& from, Portals& portals) {
    if (from.IsDisabled()) return false;
    if (portals.sources.size() < 2) return true;
    const Cell& next = *portals.sources[std::size_t(portals.next)];
    // A source that goes out of turn doesn't move the index, so the skipped one is still next.
    if (&from != &next) return !next.HasPieceInMainLayer();
    // With three sources, the index goes 0, 1, 2. After the last one, they are shuffled and it
    // returns to 0.
    if (++portals.next == int(portals.sources.size())) {
        ShuffleUtility::Shuffle(portals.sources, *random_);
        portals.next = 0;
    }
    return true;
}

void PortalSystem::SendCopy(const Piece& piece, const Cell& destination) {
    const Coord at = destination.coord;
    Piece* const copy = gameBoard_.Pieces().ClonePieceAt(&piece, at, [&](Piece& made) {
        made.States().AddState<PortalExitState>();
        PortalUsed.Raise(at, PortalType::Destination);
    });
    // The copy takes over the current speed. If the original wasn't falling yet, the copy gets the
    // start speed from the settings.
    const auto* const fall = piece.Busyness().Get<GravityBusyState>();
    // Starts one cell above, so the copy drops into the destination from the top.
    gravitySystem_.GravityFallLogic()->StartFallLogic(
        *copy, at + Coord::Up, at, fall ? std::optional(fall->currentSpeed) : std::nullopt);
}

void PortalSystem::OnPieceLanded(Piece& piece) {
    // Runs for every landed piece, whether or not it has been through a portal.
    piece.States().RemoveState<PortalExitState>();
    if (!piece.States().HasState<PortalEntryState>()) return;
    // Works because the event is raised before the busy state is cleared. The original came from
    // the source cell.
    PortalUsed.Raise(piece.Busyness().Get<GravityBusyState>()->comingFrom, PortalType::Source);
    gameBoard_.Pieces().Remove(piece);
}
