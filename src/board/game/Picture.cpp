#include "Picture.h"

#include "PictureSymbols.h"
#include "board/attacks/Health.h"
#include "board/model/ColorableState.h"
#include "board/model/Pieces.h"
#include "board/systems/IGameBoard.h"
#include "foundation/records/json_text.h"
#include "foundation/records/kinds.h"

#include <algorithm>

namespace {
constexpr std::string_view freeSymbols =
    "123456789acdefgijklnopqrtuwxyzACDEFHIJKLMNOQSTUVWXZ0!$%&*+,-/:;<=>@^_|~";
constexpr char overflowSymbol = '`';
static_assert(freeSymbols.find_first_of(PictureSymbols::predefined) == std::string_view::npos,
              "A sign with a fixed meaning can't be free");

// "CTPTL{…}", or "CTPTL" if the braces would be empty.
template <class Record> std::string RecordText(std::string_view id, const Record& record) {
    const std::string members = JsonSerializer::Write(memberType<Record>, &record);
    return std::string(id) + (members == "{}" ? "" : members);
}

// ---------------------------------------------------------------- what lies in a cell
bool IsInInitialState(const Piece& piece, const RuntimeState& state) {
    const auto initial = piece.Definition().MakeInitialState(state.Class());
    return initial && initial->CompareValues(state);
}

std::string OtherStates(const Piece& piece) {
    std::string text;
    for (const auto& state : piece.States().IterateStates()) {
        const bool hasItsOwnSign =
            state->StoredId() == "HealthState" || state->StoredId() == "ColorableState";
        if (!state->StoredId().empty() && !hasItsOwnSign && !IsInInitialState(piece, *state))
            text += " " + RecordText(state->StoredId(), *state);
    }
    return text;
}

std::string PieceText(const Piece& piece) {
    std::string text = piece.Definition().id;
    const auto* const colour = piece.GetState<ColorableState>();
    const std::string letters = colour ? PictureSymbols::ColourLetters(colour->Colors()) : "";
    if (text == PictureSymbols::ordinaryPiece && letters.size() < 2)
        text = letters.empty() ? std::string(1, PictureSymbols::undecidedColour) : letters;
    else if (!letters.empty())
        text += ":" + letters;
    const auto* const health = piece.GetState<HealthState>();
    if (health && !IsInInitialState(piece, *health))
        text += "*" + std::to_string(health->HitPoints());
    return text + OtherStates(piece);
}

std::string CellText(const Cell& cell) {
    std::string text;
    for (const Piece& piece : cell.IteratePieces()) {
        if (!text.empty()) text += " + ";
        text += piece.Cell() == &cell ? PieceText(piece) : "(" + piece.Definition().id + ")";
    }
    std::string traits;
    for (const CellTrait* const trait : cell.Traits().Iterate())
        traits += (traits.empty() ? "" : ", ") + RecordText(Kinds<CellTrait>::IdOf(*trait), *trait);
    if (traits.empty()) return text;
    return text + (text.empty() ? "[" : " [") + traits + "]";
}

// The symbols of one picture and their meanings, in the order in which they're first needed.
class SymbolLegend {
public:
    char GetSymbol(const std::string& text) {
        if (text.empty()) return PictureSymbols::emptyCell;
        if (text.size() == 1 && PictureSymbols::predefined.contains(text[0])) return text[0];
        const auto place = std::size_t(std::ranges::find(texts_, text) - texts_.begin());
        if (place == freeSymbols.size()) return overflowSymbol;
        if (place == texts_.size()) texts_.push_back(text);
        return freeSymbols[place];
    }

    std::string ListExplanations() const {
        std::string lines;
        for (std::size_t i = 0; i < texts_.size(); ++i)
            lines += std::string("\n") + freeSymbols[i] + " = " + texts_[i];
        return lines.empty() ? lines : "\n" + lines;
    }

private:
    std::vector<std::string> texts_;
};
}  // namespace

std::string PictureOf(IGameBoard& board) {
    const Cells& cells = board.Cells();
    SymbolLegend legend;
    std::string rows;
    for (int y = cells.Rows() - 1; y >= 0; --y) {
        for (int x = 0; x < cells.Columns(); ++x) {
            const Cell* const cell = cells.GetAll({x, y});
            rows += cell ? legend.GetSymbol(CellText(*cell)) : PictureSymbols::noCell;
        }
        if (y > 0) rows += '\n';
    }
    return rows + legend.ListExplanations();
}
