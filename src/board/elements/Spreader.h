// Tiles under the pieces. They spread with every match that touches them, and with power pieces.
#pragma once
#include "board/attacks/IAttackSystem.h"
#include "board/definitions/GameBoardSettings.h"
#include "board/definitions/RuntimeState.h"
#include "board/systems/ISystem.h"

class Cell;
class IGameBoard;
class PieceDefinition;
struct ComboEventInfo;
struct IMatchingSystem;
struct IPowerComboSystem;
struct SwapInputInfo;

struct SpreaderSystemSetup final : SettingsBlock {
    std::string spreadingPieceDefinition;  // the piece id of the tiles

    void Members(MemberList& m) override {
        m("spreadingPieceDefinition", spreadingPieceDefinition);
    }

    std::string FindUndefinedPiece(const PieceDefinitions& definitions) const override;
};

// Marks a piece that carries tiles along, and leaves them on cells that it hits.
struct SpreadPayload final : TransientFlag<SpreadPayload> {};

class SpreaderSystem final : public ISystem {
public:
    // Does nothing if the settings don't name a tile.
    SpreaderSystem(IGameBoard& gameBoard, IPowerComboSystem& powerComboSystem,
                   IMatchingSystem& matchingSystem);

    const PieceDefinition* SpreadingPieceDefinition() const { return tile_; }
    bool HasSpreadInACell(const Cell* cell) const;

private:
    void AddSpreadToCell(const Cell* cell) const;
    void TransferBetweenAttackerAndCell(Piece& attacker, const Cell* cell) const;
    const Cell* EnabledCell(Coord at) const;

    void OnWillClearCluster(const RecycledList<Coord>& coords) const;
    void OnMadeMove(const SwapInputInfo& info) const;
    void OnPieceAdded(Piece& piece) const;
    void OnCellAttacked(const CellAttackInfo& info) const;
    void OnPieceLethalHit(const HitInfo& hit) const;
    void OnComboStarted(const ComboEventInfo& info) const;

    IGameBoard& gameBoard_;
    const PieceDefinition* tile_ = nullptr;
    std::vector<Connection> connections_;
};
