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

// On the main layer, it stops the heads of rockets.
struct RocketBlocker final : PieceComponent {};
