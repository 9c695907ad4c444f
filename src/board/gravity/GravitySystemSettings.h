// How fast pieces fall, in cells and seconds of the board's time.
#pragma once
#include "board/definitions/GameBoardSettings.h"

struct GravitySystemSettings final : SettingsBlock {
    float acceleration = 1;
    float startSpeed = 0;
    float maxSpeed = 1;
    // A new piece that only moves into its cell starts at this fraction of the speed of the next
    // piece below, if that one is falling.
    float newPieceSpeedInheritance = 1;
    float newPieceFallGap = 0.5f;        // how far a piece must get before its old cell is free
    float stackedPieceFallDelay = 0.1f;  // how long a cell stays closed after a fall starts there

    void Members(MemberList& m) override {
        m("acceleration", acceleration);
        m("startSpeed", startSpeed);
        m("maxSpeed", maxSpeed);
        m("newPieceSpeedInheritance", newPieceSpeedInheritance);
        m("newPieceFallGap", newPieceFallGap);
        m("stackedPieceFallDelay", stackedPieceFallDelay);
    }
};
