// The states of pieces that are being cleared or merged. Views use them for animations.
#pragma once
#include "board/definitions/RuntimeState.h"
#include "board/model/PieceBusyness.h"

// The piece shrinks until it is hit.
struct SimpleMatchBusyState final : IBusyState {
    float progress = 0;  // from 0 to 1

    void Members(MemberList& m) override { m("progress", progress); }
};

// The piece moves to where a power piece will be.
struct MergeBusyState final : IBusyState {
    Coord from, to;
    float progress = 0;  // from 0 to 1

    void Members(MemberList& m) override {
        m("from", from);
        m("to", to);
        m("progress", progress);
    }
};

// A power piece that has just been created by a merge, until the next step.
struct MergeSpawnBusyState final : IBusyState {};

// Marks a piece that is removed by a merge, and not destroyed.
struct RemovedByPowerPieceMerge final : StateBase<RemovedByPowerPieceMerge> {
    int mergeClusterSize = 0;

    void Members(MemberList& m) override { m("size", mergeClusterSize); }
};
