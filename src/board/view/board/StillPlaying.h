// Keeps track of everything that is still playing on a board and in its panels. A level shouldn't
// end or give a reward before the player has seen it: see
// IVisualGameboardFacade::IsAnythingPlaying.
#pragma once
#include "engine/node/object.h"

#include <algorithm>
#include <vector>

// A component with something that the player should see to its end. Those on the visual board's
// node are found automatically, others must be added.
struct IPlayingAnimation {
    virtual ~IPlayingAnimation() = default;
    virtual bool IsPlaying() const = 0;
};

class StillPlaying {
public:
    void Add(IPlayingAnimation& one) {
        std::erase_if(all_, [](const auto& known) { return !known; });
        all_.emplace_back(one);
    }

    bool Any() const {
        return std::ranges::any_of(all_, [](const auto& one) { return one && one->IsPlaying(); });
    }

private:
    std::vector<Ref<IPlayingAnimation>> all_;
};
