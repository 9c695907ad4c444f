// A dying piece lingers for a while, and its cell stays closed to falling pieces.
#pragma once
#include "board/definitions/PieceComponent.h"
#include "board/model/PieceBusyness.h"

struct DelayedDeath final : PieceComponent {
    struct BusyState final : IBusyState {
        float progress = 0;  // never quite 1

        void Members(MemberList& m) override { m("progress", progress); }
    };

    float deathDelay = 0, blockGravity = 0;  // seconds

    void Members(MemberList& m) override {
        m("deathDelay", deathDelay);
        m("blockGravity", blockGravity);
    }

    void PieceInitialized(Piece& piece) const override;
};
