// What pieces carry while they are cleared or merge: views animate by it.
#pragma once
#include "board/definitions/RuntimeState.h"
#include "board/model/PieceBusyness.h"

// The piece shrinks until it is hit.
struct SimpleMatchBusyState final : IBusyState {
    float progress = 0;  // towards 1

    void Members(MemberList& m) override { m("progress", progress); }
};

// The piece moves to where a power piece will be.
struct MergeBusyState final : IBusyState {
    Coord from, to;
    float progress = 0;  // towards 1

    void Members(MemberList& m) override {
        m("from", from);
        m("to", to);
        m("progress", progress);
    }
};

// A power piece that has just been merged, until the next step.
struct MergeSpawnBusyState final : IBusyState {};

// Tells a merged piece from a destroyed one.
struct RemovedByPowerPieceMerge final : StateOf<RemovedByPowerPieceMerge> {
    int mergeClusterSize = 0;

    void Members(MemberList& m) override { m("size", mergeClusterSize); }
};
