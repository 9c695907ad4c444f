// Keeps new carpets off the layer blockLayer of its cell, because nothing could reach them there.
#pragma once
#include "board/definitions/BoardLayer.h"
#include "board/definitions/PieceComponent.h"

struct LayerBlocker final : PieceComponent {
    BoardLayer blockLayer = BoardLayer::Bottom;

    void Members(MemberList& m) override { m("blockLayer", blockLayer); }
};
