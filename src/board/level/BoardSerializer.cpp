/*
 * Turns a level's layout into a running board and back. On the way in, text becomes a BoardData,
 * which sets the board's size, then its cells with their traits, and last the pieces with their
 * states. On the way out, traits and states are copied into a layout of their own. The same state
 * copying also carries states from one piece to another.
 */
#include "BoardSerializer.h"

#include "foundation/log/log.h"
#include "foundation/records/json_serializer.h"
#include "foundation/records/member_copier.h"

#include <stdexcept>

namespace {
constexpr LogCategory levels{"Levels"};

void SetCell(Cells& cells, const CellData& data) {
    // If the position already has a cell, that cell is used again, so two entries for one position
    // add their traits to the same cell.
    Cell* cell = cells.GetAll(data.pos);
    if (!cell) cell = cells.CreateCell(data.pos);
    if (!cell) return;
    // Each trait is dereferenced, so a layout built in code must not contain nulls either.
    for (const auto& trait : data.traits) cell->Traits().Add(*trait);
}

// Leaves out states of components that the piece doesn't have, because nothing would use them.
void SetStates(Piece& piece, const PieceStates& states) {
    for (const auto& state : states) {
        const int component = PieceComponentRegistry::TryGetComponent(*state);
        // A negative number names no component to look for, so such a state is kept.
        if (component < 0 || piece.Definition().HasComponentWithID(component))
            piece.States().OverwriteState(state->CreateCopy());
    }
}

PieceStates CopyStoredStates(const Piece& piece) {
    PieceStates copies;
    for (const auto& state : piece.States().IterateStates())
        if (!state->StoredId().empty()) copies.push_back(state->CreateCopy());
    return copies;
}

std::unique_ptr<CellTrait> CopyTrait(const CellTrait& trait) {
    // Made by the trait's actual class, so that the members of derived traits have somewhere to
    // go.
    auto copy = Kinds<CellTrait>::MakeSameClass(trait);
    MemberCopier().Copy(memberType<CellTrait>, &trait, copy.get());
    return copy;
}
}  // namespace

void BoardSerializer::SetBoardData(Pieces& pieces, const BoardData& boardData,
                                   const InitialiseNewPieceHandler& customInitialization) {
    // Checked before the board is touched, so the board is unchanged if this throws.
    if (!boardData.cells)
        throw std::runtime_error("Cannot Deserialize Game Board. BoardData invalid");
    pieces.Cells().Resize(boardData.width, boardData.height);
    for (const CellData& cell : *boardData.cells) SetCell(pieces.Cells(), cell);
    if (!boardData.pieces) return;
    for (const PieceData& data : *boardData.pieces) {
        // An empty id passes without a warning and goes on to CreatePieceAt.
        if (!data.id.empty() && !pieces.Definitions().Get(data.id)) {
            Log::Warning(levels, "There is no piece \"{0}\", so nothing is placed at {1}", data.id,
                         data.pos.ToString());
            continue;
        }
        pieces.CreatePieceAt(data.id, data.pos, [&](Piece& piece) {
            // The states come first, so the handler finds them in place and can still change them.
            SetStates(piece, data.states);
            if (customInitialization) customInitialization(piece);
        });
    }
}

BoardData BoardSerializer::GenerateBoardData(const Pieces& pieces) {
    BoardData board;
    board.width = pieces.Cells().Columns();
    board.height = pieces.Cells().Rows();
    auto& cells = board.cells.emplace();
    for (const Cell& cell : pieces.Cells().Iterate(CellsFilter::AllCells)) {
        CellData& data = cells.emplace_back(cell.coord);
        for (const CellTrait* const trait : cell.Traits().Iterate())
            data.traits.push_back(CopyTrait(*trait));
    }
    auto& onBoard = board.pieces.emplace();
    // A piece without a cell has no position to store, so it's left out.
    for (const Piece& piece : pieces.IteratePieces(CellsFilter::AllCells))
        if (const Cell* const cell = piece.Cell())
            onBoard.emplace_back(cell->coord, piece.Definition().id, CopyStoredStates(piece));
    return board;
}

std::string BoardSerializer::Serialize(const Pieces& pieces) {
    return JsonSerializer::Encode(GenerateBoardData(pieces));
}

std::expected<BoardData, std::string> BoardSerializer::DeserializeBoardData(std::string_view json) {
    return JsonSerializer::Decode<BoardData>(json, JsonSerializer::Strict);
}

// Unreadable text leaves the board alone and comes back as an error, but SetBoardData can still
// throw. Moving the returned layout is fine for the cells, because unique_ptrs hold the traits and
// their addresses don't change.
std::expected<BoardData, std::string> BoardSerializer::DeserializeIntoBoard(
    Pieces& pieces, std::string_view json, const InitialiseNewPieceHandler& customInitialization) {
    auto board = DeserializeBoardData(json);
    if (board) SetBoardData(pieces, *board, customInitialization);
    return board;
}

void BoardSerializer::CopyStateData(const Piece& from, Piece& to) {
    for (auto& state : CopyStoredStates(from)) to.States().OverwriteState(std::move(state));
}
