// The layout of a level's board: its cells with their traits, its pieces with their states.
#pragma once
#include "board/definitions/RuntimeState.h"
#include "board/model/CellTraits.h"
#include "board/model/Coord.h"
#include "foundation/records/kinds.h"

#include <optional>

// The states of a piece in a level file. The piece on the board gets copies. Nulls in such lists
// are dropped when the file is read.
using PieceStates = std::vector<std::unique_ptr<RuntimeState>>;

struct CellData {
    Coord pos;
    std::vector<std::unique_ptr<CellTrait>> traits;

    void Members(MemberList& m) {
        pos.Members(m);
        m("trts", traits);
    }

    void OnMembersRead() { std::erase(traits, nullptr); }
};

struct PieceData {
    Coord pos;
    std::string id;
    PieceStates states;

    void Members(MemberList& m) {
        pos.Members(m);
        m("id", id);
        m("sd", states);
    }

    void OnMembersRead() { std::erase(states, nullptr); }
};

struct BoardData {
    int width = 0, height = 0;
    std::optional<std::vector<CellData>> cells{std::in_place};  // null is an error
    std::optional<std::vector<PieceData>> pieces{std::in_place};

    void Members(MemberList& m) {
        m("width", width);
        m("height", height);
        m("cells", cells);
        m("pcs", pieces);
    }
};
