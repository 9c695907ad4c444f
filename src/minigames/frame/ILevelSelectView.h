// Where the player chooses a level of a minigame. Each minigame has its own.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "ui/views/stack/GenericView.h"

#include <optional>

struct IMinigame;

class ILevelSelectView : public GenericView {
public:
    // The result is the level, counted from 0, and -1 for the way back. Progress is the next level.
    virtual void Initialize(const IMinigame& minigame, int progress,
                            EnumeratorResult<std::optional<int>> result) = 0;
};
