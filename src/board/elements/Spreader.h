// Tiles under the pieces that spread with every match that touches them, and with power pieces.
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
    std::string spreadingPieceDefinition;  // the id of the tiles

    void Members(MemberList& m) override {
        m("spreadingPieceDefinition", spreadingPieceDefinition);
    }

    std::string FindMissing(const PieceDefinitions& definitions) const override;
};

// The piece carries some along, and leaves it on cells that it strikes.
struct SpreadPayload final : UnstoredMark<SpreadPayload> {};

class SpreaderSystem final : public ISystem {
public:
    // Stays idle where the settings name no tile.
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
