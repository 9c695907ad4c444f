// Rockets: two heads fly from their cell, one each way.
#pragma once
#include "board/definitions/PieceComponent.h"
#include "board/model/Coord.h"

struct Rocket final : PieceComponent {
    float unitsPerSec = 10;  // cells
    Coord dir = Coord::Left;

    void Members(MemberList& m) override {
        m("unitsPerSec", unitsPerSec);
        m("dir", dir);
    }

    void PieceInitialized(Piece& piece) const override;
};

// Stops the heads of rockets, if the piece is on the main layer.
struct RocketBlocker final : PieceComponent {};
