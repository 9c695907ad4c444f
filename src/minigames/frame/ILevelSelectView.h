// The view for choosing a level. Each minigame has its own.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "ui/views/stack/GenericView.h"

#include <optional>

struct IMinigame;

class ILevelSelectView : public GenericView {
public:
    // Sets the result to the chosen level, counted from 0, or to -1 if the player goes back.
    // `progress` is the next level that the player hasn't won.
    virtual void Initialize(const IMinigame& minigame, int progress,
                            EnumeratorResult<std::optional<int>> result) = 0;
};
