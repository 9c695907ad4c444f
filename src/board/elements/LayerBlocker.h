// Nothing is laid on that layer below such a piece: it couldn't be reached.
#pragma once
#include "board/definitions/BoardLayer.h"
#include "board/definitions/PieceComponent.h"

struct LayerBlocker final : PieceComponent {
    BoardLayer blockLayer = BoardLayer::Bottom;

    void Members(MemberList& m) override { m("blockLayer", blockLayer); }
};
