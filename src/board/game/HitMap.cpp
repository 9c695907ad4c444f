#include "HitMap.h"

#include "PictureSymbols.h"
#include "board/attacks/IPowerComboSystem.h"
#include "board/matching/BoardInput.h"
#include "board/systems/IGameBoard.h"

HitMap::HitMap(IGameBoard& board) : board_(board), hits_(board.Cells()) {
    const auto keep = [this](Connection connection) {
        connections_.push_back(std::move(connection));
    };
    keep(board.Attacking().CellAttacked.Connect([this](const CellAttackInfo& attack) {
        CountHit(attack);
        lastScope_ = attack.attackScope.Number();
        lastCoord_ = attack.at;
    }));
    // An attack on a cell raises CellAttacked and then, if it hits a piece, PieceHit. Count it only
    // once.
    keep(board.Attacking().PieceHit.Connect([this](const HitInfo& hit) {
        const CellAttackInfo& attack = hit.attackInfo;
        if (attack.attackScope.Number() != lastScope_ || attack.at != lastCoord_) CountHit(attack);
    }));
    // Combos may hit something before MadeMove is raised.
    if (auto* const combos = board.GetSystem<IPowerComboSystem>())
        keep(combos->ComboStarted.Connect([this](const ComboEventInfo&) {
            Clear();
            isCombo_ = true;
        }));
    keep(board.Input().MadeMove.Connect([this](const SwapInputInfo&) {
        if (!std::exchange(isCombo_, false)) Clear();
    }));
}

void HitMap::Clear() {
    hits_ = PerCell<Hits>(board_.Cells());
    ticks_.clear();
}

void HitMap::CountHit(const CellAttackInfo& attack) {
    if ((attack.hitType & HitType::Power) != HitType::Power) return;
    if (!board_.Cells().GetAll(attack.at)) return;  // rockets fly beyond the board
    Hits hits = hits_.Get(attack.at);
    if (hits.count++ == 0) {
        if (ticks_.empty() || ticks_.back() != board_.FrameCount())
            ticks_.push_back(board_.FrameCount());
        hits.letterIndex = int(ticks_.size()) - 1;
    }
    hits_.Set(attack.at, hits);
}

template <class Sign> std::string HitMap::Rows(Sign sign) const {
    const Cells& cells = board_.Cells();
    std::string rows;
    for (int y = cells.Rows() - 1; y >= 0; --y) {
        for (int x = 0; x < cells.Columns(); ++x) {
            const Hits hits = hits_.Get({x, y});
            const char none =
                cells.GetAll({x, y}) ? PictureSymbols::emptyCell : PictureSymbols::noCell;
            rows += hits.count > 0 ? sign(hits) : none;
        }
        if (y > 0) rows += '\n';
    }
    return rows;
}

std::string HitMap::Order() const {
    constexpr std::string_view letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
    return Rows([&](const Hits& hits) {
        return hits.letterIndex < int(letters.size()) ? letters[std::size_t(hits.letterIndex)]
                                                      : '+';
    });
}

std::string HitMap::CountsAsText() const {
    return Rows([](const Hits& hits) { return hits.count < 10 ? char('0' + hits.count) : '+'; });
}
