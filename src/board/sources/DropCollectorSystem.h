// Collects pieces that have reached the lowest cells, see DropCollectible.
#pragma once
#include "board/model/Cells.h"
#include "board/systems/ISystem.h"

class BoardInput;
class Pieces;

class DropCollectorSystem final : public ISystem {
public:
    DropCollectorSystem(Cells& cells, Pieces& pieces, BoardInput& input);
    void Start() override;

private:
    void CheckAfterFall(Piece& piece);
    void CheckForCollection() const;
    void BuildCollectingCellsList();
    bool ShouldCellBeCollectionPoint(const Cell& cell) const;

    Cells& cells_;
    Pieces& pieces_;
    std::vector<const Cell*> collectingCells_;  // found again when cells open or close
    std::vector<Connection> connections_;
};
