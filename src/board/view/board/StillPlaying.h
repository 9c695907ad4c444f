// Knows all that still plays on a board and in its panels. Who ends a level or gives a reward waits
// until the player has seen it, see IVisualGameboardFacade::IsAnythingPlaying.
#pragma once
#include "engine/node/object.h"

#include <algorithm>
#include <vector>

// A component that shows what the player should see to its end. Beside the visual board it is
// found; others say that they are there.
struct IPlaying {
    virtual ~IPlaying() = default;
    virtual bool IsPlaying() const = 0;
};

class StillPlaying {
public:
    void Add(IPlaying& one) {
        std::erase_if(all_, [](const auto& known) { return !known; });
        all_.emplace_back(one);
    }

    bool Any() const {
        return std::ranges::any_of(all_, [](const auto& one) { return one && one->IsPlaying(); });
    }

private:
    std::vector<Ref<IPlaying>> all_;
};
