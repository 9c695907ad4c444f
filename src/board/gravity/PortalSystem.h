// Pieces that reach a source portal come out of a destination with the same id, as fast as they
// went in. What comes out is a copy. The original falls out of the grid and is removed.
#pragma once
#include "IGravitySystem.h"
#include "board/elements/IPortalSystem.h"
#include "board/level/Traits.h"
#include "board/systems/ISystem.h"
#include "board/systems/fwd.h"
#include "foundation/random/random.h"

class PortalSystem final : public ISystem,
                           public ILevelDataLoadingSystem,
                           public IHashedSystem,
                           public IPortalSystem,
                           public IGravityModifier {
public:
    PortalSystem(IGameBoard& gameBoard, IGravitySystem& gravitySystem);

    void LoadLevelData(const LevelData& levelData) override;
    void Members(MemberList& m) override;

    bool IsPortal(const Cell& cell) const override;
    const std::vector<Cell*>* TryGetDestinations(int id) const;  // null if there are none
    // Call this each time you send something to a destination yourself.
    void ShuffleDestinations(int id);

    // If a destination is free, and this source may send a piece now, sends it there.
    bool TryFindDestination(Piece& piece, Coord& target) override;
    const std::vector<Cell*>* TryFindNextCells(const Cell& from) const override;

    // Source: a piece has disappeared through that cell. Destination: a copy comes out there.
    Event<Coord, PortalType> PortalUsed;

private:
    struct Portals {
        int id;
        std::vector<Cell*> sources, destinations;  // in the order in which they're used
        int next = 0;                              // index of the source whose turn it is
    };

    bool HasAny() const;
    void FindPortals();
    Portals& GetPortals(int id);
    bool CanSourceBeUsed(const Cell& from, Portals& portals);
    void SendCopy(const Piece& piece, const Cell& destination);
    void OnPieceLanded(Piece& piece);

    IGameBoard& gameBoard_;
    IGravitySystem& gravitySystem_;
    std::unique_ptr<IRandom> random_;
    std::vector<Portals> portals_;  // in the order of the cells
    Connection pieceLanded_, enabledCellsChanged_;
};
