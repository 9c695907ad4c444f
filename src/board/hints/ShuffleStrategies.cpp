/*
 * Changes a board so that a single swap can complete a formation. ShufflePowers only moves power
 * pieces; the other strategies re-place coloured pieces, recolour them or replace one piece, and
 * report whether they found a way. Moving and recolouring both aim for near-formations, which the
 * constructor derives from the board's formations. While pieces are lifted, positions_ holds the
 * free cells, one for each piece that still has to be placed.
 */
#include "ShuffleStrategies.h"

#include "GlidingPieces.h"
#include "ShuffleSettings.h"
#include "board/attacks/Health.h"
#include "board/attacks/Power.h"
#include "board/gravity/Gravity.h"
#include "board/matching/ClusterUtility.h"
#include "board/matching/FormationChecking.h"
#include "board/matching/Matchable.h"
#include "board/matching/RandomMatchColorsAssignmentSystem.h"
#include "board/model/Pieces.h"
#include "board/model/ShuffleUtility.h"
#include "board/spawning/ReplacePiece.h"
#include "board/systems/IGameBoard.h"
#include "foundation/collections/contains.h"

#include <algorithm>

// ---------------------------------------------------------------- near-formations
static void AddNearFormations(const MergeFormation& source, const MergeFormations& formations,
                              std::vector<MergeFormation>& found) {
    std::vector<Coord> cells = source.coords;
    cells.push_back(Coord::Zero);
    // Moves one cell at a time by one step. A row of three at (0,0), (1,0) and (2,0) gives 12
    // tries: four land on another cell of the row and are skipped, and the other eight, such as
    // (0,0), (1,0), (3,0), need one step back to be complete.
    for (std::size_t i = 0; i < cells.size(); ++i)
        for (const Coord side : {Coord::Down, Coord::Left, Coord::Right, Coord::Up}) {
            const Coord moved = cells[i] + side;
            if (Contains(cells, moved)) continue;
            std::vector<Coord> shape = cells;
            shape[i] = moved;
            // Such a shape would match without a swap. Moving the end cell of a row of four away
            // leaves a row of three, so the shape is dropped if that is a formation.
            if (FormationChecking::ClusterContainsFormation(shape, formations)) continue;
            found.push_back(
                {.coords = std::move(shape), .angles = {CoordAngle::Angle0, CoordAngle::Angle90}});
        }
}

static MergeFormations BuildNearFormations(const MergeFormations& formations) {
    std::vector<MergeFormation> found;
    for (const MergeFormation& formation : formations)
        AddNearFormations(formation, formations, found);
    return MergeFormations(std::move(found));
}

// ---------------------------------------------------------------- which pieces can be used
namespace {
// True if the cell has an uncovered main piece, and nothing in it blocks matches.
bool CanShuffleCell(const Cell* cell) {
    return cell && cell->HasPieceInMainLayer() && !cell->HasPieceAboveMainLayer() &&
           !cell->HasComponentInAnyLayer<MatchBlocker>();
}

// A recoloured piece stays in its cell, so unlike in CanMove it needn't be swappable, but it has
// to accept a random colour.
bool CanRecolour(const Piece& piece) {
    return !piece.Has<Power>() && piece.Has<Matchable>() && piece.Has<Colorable>() &&
           Colorable::CanTakeRandomColour(piece) && CanShuffleCell(piece.Cell());
}

bool CanMove(const Piece& piece) {
    return !piece.Has<Power>() && piece.Has<Matchable>() && piece.GetState<ColorableState>() &&
           FormationChecking::IsSwappable(&piece) && CanShuffleCell(piece.Cell());
}

Piece& TakeFirst(std::vector<Piece*>& pieces) {
    Piece& first = *pieces.front();
    pieces.erase(pieces.begin());
    return first;
}
}  // namespace

ShuffleStrategies::ShuffleStrategies(IGameBoard& gameBoard, const ShuffleSettings& settings,
                                     GlidingPieces& gliding)
    : gameBoard_(gameBoard),
      pieces_(gameBoard.Pieces()),
      settings_(settings),
      gliding_(gliding),
      formations_(FormationSettings::Get(gameBoard).formations),
      nearFormations_(BuildNearFormations(formations_)),
      neighborCache_(gameBoard, CellsFilter::OnlyEnabledCells),
      colours_(*gameBoard.GetSystem<RandomMatchColorsAssignmentSystem>()),
      random_(gameBoard.CreateRandom()) {}

ShuffleStrategies::~ShuffleStrategies() = default;

// ---------------------------------------------------------------- power pieces
void ShuffleStrategies::ShufflePowers() {
    Cells& cells = gameBoard_.Cells();
    std::vector<Coord> targets;
    for (const Cell& cell : cells.Iterate(CellsFilter::OnlyEnabledCells))
        if (CanShuffleCell(&cell) && !cell.GetPiece()->IsBusy() &&
            (cell.GetPiece()->Has<Matchable>() || cell.GetPiece()->Has<Power>()))
            targets.push_back(cell.coord);
    for (Piece& piece : pieces_.IteratePieces(CellsFilter::OnlyEnabledCells)) {
        if (piece.IsBusy() || !piece.Has<Power>() || !CanShuffleCell(piece.Cell())) continue;
        // The piece's own cell leaves the list for good, so the piece can't be swapped with
        // itself, and later ones can't choose this cell either.
        std::erase(targets, piece.Cell()->coord);
        if (targets.empty()) return;
        const Coord target = targets[std::size_t(random_->Range(0, int(targets.size())))];
        // Add records the current cell as the start of the glide, so it has to come before the
        // swap.
        gliding_.Add(piece);
        FormationChecking::SwapPieces(*piece.Cell(), *cells.GetAll(target));
    }
}

// ---------------------------------------------------------------- moving pieces
bool ShuffleStrategies::ShuffleMoveColouredPieces() {
    // Places the pieces in three rounds, from strict to lenient. First each colour tries a
    // near-formation and spreads its other pieces where they complete nothing. Leftovers are tried
    // again when all colours have had their turn, and the last round takes any free cell, so that
    // no piece stays off the board.
    std::vector<RemovedPieces> lifted = RemoveColouredPieces();
    bool hasNearFormation = false;
    for (RemovedPieces& colour : lifted) {
        // The |= doesn't short-circuit, so each colour gets its try even after another has
        // succeeded.
        hasNearFormation |= PlaceNearFormation(colour);
        PlaceApart(colour);
    }
    for (RemovedPieces& colour : lifted) PlaceWhereItFits(colour);
    for (RemovedPieces& colour : lifted) PlaceAnywhere(colour);
    return hasNearFormation;
}

// Groups the pieces by colour while lifting them. Each adds its cell to positions_, so there are
// as many free cells as lifted pieces, and each placement has to remove one of both.
std::vector<ShuffleStrategies::RemovedPieces> ShuffleStrategies::RemoveColouredPieces() {
    std::vector<RemovedPieces> lifted;
    positions_.clear();
    for (Piece& piece : pieces_.IteratePieces(CellsFilter::OnlyEnabledCells)) {
        if (!CanMove(piece)) continue;
        const MatchColors colour = ColorableState::TryGetColour(&piece);
        auto known = std::ranges::find(lifted, colour, &RemovedPieces::colour);
        if (known == lifted.end()) known = lifted.insert(known, {colour, {}});
        known->pieces.push_back(&piece);
        positions_.push_back(piece.Cell()->coord);
        gliding_.Add(piece);
        piece.SetCell(nullptr);
    }
    return lifted;
}

void ShuffleStrategies::Place(Piece& piece, Coord at) {
    piece.SetCell(gameBoard_.Cells().GetAll(at));
}

// Fails if the piece would complete a formation there.
bool ShuffleStrategies::TryPlace(Piece& piece, Coord at) {
    // The check needs the piece on the board among its neighbours, so it is placed first and
    // lifted again if it doesn't fit.
    Place(piece, at);
    if (!FormationChecking::IsPiecePartOfFormation(piece, formations_, neighborCache_)) return true;
    piece.SetCell(nullptr);
    return false;
}

bool ShuffleStrategies::PlaceNearFormation(RemovedPieces& lifted) {
    // The number of pieces goes into the search because each returned cell takes one piece from
    // the list.
    const std::vector<Coord> cells = FormationChecking::TryFindAnyFormationInCluster(
        positions_, nearFormations_, lifted.pieces.size());
    for (const Coord at : cells) {
        Place(TakeFirst(lifted.pieces), at);
        std::erase(positions_, at);
    }
    return !cells.empty();
}

// Offers each free cell, in random order, to the first remaining piece. The predicate does the
// placing itself: true means that the cell is taken and leaves the list, while a refused cell
// stays for the next colours.
void ShuffleStrategies::PlaceApart(RemovedPieces& lifted) {
    ShuffleUtility::Shuffle(positions_, *random_);
    std::erase_if(positions_, [&](Coord at) {
        if (lifted.pieces.empty() || !TryPlace(*lifted.pieces.front(), at)) return false;
        TakeFirst(lifted.pieces);
        return true;
    });
}

// Tries the pieces from last to first, each against the last free cell only. With pieces A, B and
// cells P, Q, B is tried at Q; if it fits, A is tried at P, otherwise at Q. Going backwards keeps
// the index valid after an erase.
void ShuffleStrategies::PlaceWhereItFits(RemovedPieces& lifted) {
    for (std::size_t i = lifted.pieces.size(); i-- > 0 && !positions_.empty();) {
        if (!TryPlace(*lifted.pieces[i], positions_.back())) continue;
        positions_.pop_back();
        lifted.pieces.erase(lifted.pieces.begin() + std::ptrdiff_t(i));
    }
}

// Nothing is checked here, so a formation may come about. There is a cell for each piece, because
// positions_ and the lifted pieces have shrunk together.
void ShuffleStrategies::PlaceAnywhere(RemovedPieces& lifted) {
    while (!lifted.pieces.empty()) {
        Place(TakeFirst(lifted.pieces), positions_.front());
        positions_.erase(positions_.begin());
    }
}

// ---------------------------------------------------------------- changing colours
std::vector<Coord> ShuffleStrategies::FindNearFormationToRecolour() const {
    // Starts from each recolourable piece in turn and returns the first shape found in its
    // cluster, whatever the present colours. Other pieces are filtered out, because the whole
    // shape has to take one colour.
    for (Piece& piece : pieces_.IteratePieces(CellsFilter::OnlyEnabledCells)) {
        if (!CanRecolour(piece)) continue;
        std::vector<Coord> region;
        for (const Piece* const near :
             ClusterUtility::FindColourableClusterAnyColour(piece, neighborCache_))
            if (CanRecolour(*near)) region.push_back(near->Cell()->coord);
        auto found =
            FormationChecking::TryFindAnyFormationInCluster(region, nearFormations_, region.size());
        if (!found.empty()) return found;
    }
    return {};
}

namespace {
// Counts the pieces of each colour, so that there are about as many of each after recolouring.
class ColourCounts {
public:
    explicit ColourCounts(const Pieces& pieces) {
        for (const Piece& piece : pieces.IteratePieces(CellsFilter::OnlyEnabledCells)) {
            if (!CanRecolour(piece)) continue;
            const MatchColors colour = ColorableState::TryGetColour(&piece);
            const auto known = std::ranges::find(colours_, colour);
            if (known == colours_.end()) counts_.push_back(0), colours_.push_back(colour);
            ++counts_[IndexOf(colour)];
        }
    }

    // The last colour with at least this many pieces left, or None.
    MatchColors FindLastColourWith(std::size_t pieces) const {
        // With red 5, blue 3 and green 2, counted in this order, asking for 3 gives blue.
        for (std::size_t i = colours_.size(); i-- > 0;)
            if (counts_[i] >= int(pieces)) return colours_[i];
        return MatchColors::None;
    }

    // Each colour is in the pool once, whatever its count; the counts only decide when it drops
    // out.
    const std::vector<MatchColors>* Pool() const { return colours_.empty() ? nullptr : &colours_; }

    // Removes a colour when its count reaches 0: from red 2 and blue 1, taking blue leaves only
    // red. A colour that isn't listed is ignored.
    void Take(MatchColors colour) {
        const std::size_t i = IndexOf(colour);
        if (i == colours_.size() || --counts_[i] > 0) return;
        colours_.erase(colours_.begin() + std::ptrdiff_t(i));
        counts_.erase(counts_.begin() + std::ptrdiff_t(i));
    }

private:
    std::size_t IndexOf(MatchColors colour) const {
        return std::size_t(std::ranges::find(colours_, colour) - colours_.begin());
    }

    std::vector<MatchColors> colours_;
    std::vector<int> counts_;
};
}  // namespace

bool ShuffleStrategies::ShuffleColourChange() {
    const std::vector<Coord> formation = FindNearFormationToRecolour();
    if (formation.empty()) return false;
    ColourCounts supply(pieces_);
    MatchColors chosen = supply.FindLastColourWith(formation.size());
    // This colour may have too few pieces in the supply, or none; Take copes with both.
    if (chosen == MatchColors::None) chosen = colours_.GetRandomColour();
    std::vector<const Piece*> done;
    for (const Coord at : formation) {
        const Piece* const piece = gameBoard_.Cells().GetAll(at)->GetPiece();
        piece->GetState<ColorableState>()->SetColors(chosen);
        supply.Take(chosen);
        done.push_back(piece);
    }
    for (Piece& piece : pieces_.IteratePieces(CellsFilter::OnlyEnabledCells)) {
        if (!piece.GetState<ColorableState>() || !Colorable::CanTakeRandomColour(piece) ||
            Contains(done, &piece))
            continue;
        // The condition above is wider than CanRecolour, which also rejects covered cells, so more
        // pieces may come up than were counted. If the pool can't serve one, it is coloured
        // without a pool.
        if (!colours_.AssignRandomColour(piece, supply.Pool())) colours_.AssignRandomColour(piece);
        supply.Take(ColorableState::TryGetColour(&piece));
    }
    return true;
}

// ---------------------------------------------------------------- replacing a piece
// Only a free piece in the main layer can be replaced, and only if nothing else in its cell would
// block the new piece.
static bool CanReplace(const Piece& piece) {
    const Cell* const cell = piece.Cell();
    if (!cell || cell->GetPiece() != &piece || cell->HasPieceAboveMainLayer()) return false;
    // An earlier strategy may just have sent pieces gliding, so a shuffle glide doesn't rule a
    // piece out.
    if (piece.IsBusy() && !piece.Busyness().Get<ShuffleBusyState>()) return false;
    const Piece* const below = cell->GetPiece(BoardLayer::Bottom);
    return !below || (!below->Has<MatchBlocker>() && !below->Has<GravityBlocker>());
}

// Returns the first replaceable piece that has Gravity and blocks nothing. Failing that, it takes
// the first one with Health in a single cell, or null if there is none.
Piece* ShuffleStrategies::FindPieceToReplace() const {
    Piece* blocker = nullptr;
    for (Piece& piece : pieces_.IteratePieces(CellsFilter::OnlyEnabledCells)) {
        if (!CanReplace(piece)) continue;
        if (piece.Has<Gravity>() && !piece.Has<GravityBlocker>() && !piece.Has<MatchBlocker>())
            return &piece;
        const bool isSingle = dynamic_cast<SingleCellOccupancy*>(piece.CellOccupancy());
        if (!blocker && piece.Has<Health>() && isSingle) blocker = &piece;
    }
    return blocker;
}

bool ShuffleStrategies::InjectFallbackPiece() {
    const std::vector<std::string>& pool = settings_.fallbackPiecePool;
    const Piece* const target = pool.empty() ? nullptr : FindPieceToReplace();
    if (!target) return false;
    ReplacePiece(pieces_, pool[std::size_t(random_->Range(0, int(pool.size())))],
                 target->Cell()->coord);
    return true;
}
