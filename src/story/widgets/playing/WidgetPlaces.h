// Where what widgets show stands: far from the place of the story and from each other.
#pragma once
#include "foundation/values/vector.h"

#include <map>
#include <vector>

class CharacterWidget;

// Scenes stand side by side.
class OriginCalculator {
public:
    OriginCalculator(Vector3 origin, Vector3 delta)
        : origin_(origin), delta_(delta), nextOrigin_(origin) {}

    Vector3 GetNewOrigin() {
        const Vector3 taken = nextOrigin_;
        nextOrigin_ = taken + delta_;
        return taken;
    }
    void Reset() { nextOrigin_ = origin_; }

private:
    const Vector3 origin_, delta_;
    Vector3 nextOrigin_;
};

// People stand below each other, each in the highest place that is free.
class CharacterWidgetOriginCalculater {
public:
    Vector3 RegisterAndGetOrigin(const CharacterWidget& widget);
    void Unregister(const CharacterWidget& widget) { slots_.erase(&widget); }

private:
    std::map<const CharacterWidget*, int> slots_;  // from 1
};

// The layers of a range, each for one widget as long as there are enough. The last one is shared.
class LayerIndexProvider {
public:
    LayerIndexProvider(int first, int last)
        : firstLayer_(first), users_(std::size_t(last - first + 1)) {}

    int GetNextLayerIndex();
    void GiveBack(int layer) { --users_[std::size_t(layer - firstLayer_)]; }

private:
    const int firstLayer_;
    std::vector<int> users_;  // of each layer
};
