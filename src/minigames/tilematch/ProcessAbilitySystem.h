// Runs the abilities of cloths each time that some are taken. Each ability runs up to its first
// wait before the next one starts, so their order in the list matters.
#pragma once
#include "TileHelper.h"

namespace tiles {
class ProcessAbilitySystem {
public:
    ProcessAbilitySystem(TaskRunner& tasks, GameManager& gameManager, TileHelper& tileHelper,
                         SignalContainer& signalContainer, LevelResult& levelResult)
        : tasks_(tasks),
          gameManager_(gameManager),
          tileHelper_(tileHelper),
          signalContainer_(signalContainer),
          levelResult_(levelResult) {}

    // Returns the abilities that have started. The cloth stays BeingExecuted until the caller
    // changes its state.
    Tasks ProcessAbility(TileController& tile, const TileList& selected,
                         const std::vector<TileAbility>& ignoreAbility = {});

private:
    using Execute = Routine (ProcessAbilitySystem::*)(TileController* tile, TileList selected);
    static Execute Find(TileAbility ability);

    Routine CheckCondition(TileController* tile, TileList selected);
    Routine Frozen(TileController* tile, TileList selected);
    Routine Glued(TileController* tile, TileList selected);
    Routine Gold(TileController* tile, TileList selected);
    Routine Lock(TileController* tile, TileList selected);
    Routine Generator(TileController* tile, TileList selected);
    Routine Unlock(TileController* tile, TileList selected);
    Routine Undo(TileController* tile, TileList selected);
    Routine TriggerGenerate(TileController* tile, TileList selected);

    Routine RemoveGenerator(TileController* generator);
    int CountNeighbours(const TileController& lock) const;

    TaskRunner& tasks_;
    GameManager& gameManager_;
    TileHelper& tileHelper_;
    SignalContainer& signalContainer_;
    LevelResult& levelResult_;
};

void Append(Tasks& all, Tasks more);
}  // namespace tiles
