// Pieces come in at the top of each column, and below cells that nothing falls out of.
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
