#include "StateHash.h"

#include "board/goals/IGoalsTracker.h"
#include "board/matching/MovesTracker.h"
#include "board/model/Pieces.h"
#include "board/systems/IGameBoard.h"
#include "foundation/files/hash.h"
#include "foundation/records/json_serializer.h"

namespace {
class HashedText {
public:
    HashedText& operator<<(std::string_view text) {
        text_ += text;
        text_ += ' ';
        return *this;
    }

    HashedText& operator<<(int number) { return *this << std::to_string(number); }
    HashedText& operator<<(Coord at) { return *this << at.x << at.y; }

    // Numbers are written with full precision.
    template <class Record> void Add(const Record& record) {
        *this << JsonSerializer::Write(memberType<Record>, &record);
    }

    const std::string& Text() const { return text_; }

private:
    std::string text_;
};

void AddPiece(HashedText& notes, const Piece& piece) {
    notes << piece.Definition().id;
    if (const Cell* const cell = piece.Cell()) notes << cell->coord;
    for (const auto& held : piece.States().IterateStates()) {
        const RuntimeState& state = *held;
        if (const auto id = state.StoredId(); !id.empty()) (notes << id).Add(state);
        if (const std::string text = state.TransientMembersAsJson(); !text.empty())
            notes << ShortNameOf(typeid(state)) << text;
    }
    notes << piece.Busyness().GetBusyReason();
    if (const auto& busy = piece.Busyness().Get()) notes.Add(*busy);
}
}  // namespace

std::string StateHash(IGameBoard& board) {
    HashedText notes;
    notes << board.FrameCount() << board.RandomNumberCount() << board.MovesTracker().CurrentMoves();
    if (const auto* const goals = board.GetSystem<IGoalsTracker>())
        for (const auto& goal : goals->CollectGoals()) notes << goal->GoalAmountLeft();
    for (auto* const system : board.FindSystemsImplementing<IHashedSystem>()) notes.Add(*system);
    for (const Cell& cell : board.Cells().Iterate(CellsFilter::AllCells))
        notes << cell.coord << cell.IsDisabled();
    for (const Piece& piece : board.Pieces().IteratePieces(CellsFilter::AllCells))
        AddPiece(notes, piece);
    return ToHex(ComputeHash(HashKind::Sha256, notes.Text())).substr(0, 12);
}
