// The traits that a level can give to its cells.
#pragma once
#include "SpawningConfiguration.h"

// No new pieces come in at cells with such a trait, except on scrolling boards.
struct ICellTraitBlockSpawning {
    virtual ~ICellTraitBlockSpawning() = default;
};

// Drops aren't collected in cells with such a trait.
struct ICellTraitCollectorBlocker {
    virtual ~ICellTraitCollectorBlocker() = default;
};

// Nothing slides diagonally into a cell with such a trait, or into the empty cells right below it,
// unless the trait allows it.
struct ICellTraitBlockDiagonalFallsBelow {
    virtual ~ICellTraitBlockDiagonalFallsBelow() = default;
    virtual bool AllowDiagonalFallsUnderThis() const = 0;
};

struct CellTraitBlockSpawning final : CellTrait, ICellTraitBlockSpawning {};

// Nothing falls down out of the cell.
struct CellTraitBlockDownwardsGravity final : CellTrait {};

struct CellTraitSpawningOverrides final : CellTrait {
    std::vector<Spawner> additionalSpawners;
    std::vector<std::string> blockPieceTypesFromSpawning;
    bool allowSpawningToMakeMatches = false;

    void Members(MemberList& m) override {
        m("sp", additionalSpawners);
        m("ex", blockPieceTypesFromSpawning);
        m("match", allowSpawningToMakeMatches);
    }
};

NAMED_ENUM(PortalType, Source, Destination)

struct CellTraitPortal final : CellTrait,
                               ICellTraitBlockSpawning,
                               ICellTraitCollectorBlocker,
                               ICellTraitBlockDiagonalFallsBelow {
    PortalType portalType = PortalType::Source;
    int portalId = 1;
    bool allowDiagonalFallsUnderThis = false;

    bool AllowDiagonalFallsUnderThis() const override { return allowDiagonalFallsUnderThis; }

    void Members(MemberList& m) override {
        m("t", portalType);
        m("id", portalId);
        m("allowDiag", allowDiagonalFallsUnderThis);
    }
};

struct CellTraitPhysicsCollider final : CellTrait {};

NAMED_ENUM(PusherDirection, Left, Right)

struct CellTraitPhysicsPusher final : CellTrait {
    PusherDirection dir = PusherDirection::Right;

    void Members(MemberList& m) override { m("d", dir); }
};
