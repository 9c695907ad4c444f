// Pieces come in at the top of each column, and below a gap if nothing falls out of the cell above
// the gap. Cells that block spawning, or that are right below a locked area, are left out.
#pragma once
#include "SpawnPoints.h"

struct IUnlockableAreas;

class TopCellSpawnPointDetector final : public ISpawnPointDetector {
public:
    explicit TopCellSpawnPointDetector(IGameBoard& gameBoard);
    bool CanCellBeSpawnPoint(const Cell& cell,
                             const SpawningConfiguration& configuration) const override;

private:
    const Cells& cells_;
    const IUnlockableAreas* const unlockableAreas_;
};
